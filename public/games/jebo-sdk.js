/**
 * JEBO game kit 1.0: the link between a hosted game and the platform's page around it.
 *
 *   <script src="https://…/games/jebo-sdk.js"></script>
 *   JEBO.init({ onReady: (player) => startGame(player) })
 *
 * The player: { id, username, balance, language, avatarUrl }, all texts.
 * Events for JEBO.on: "ready", "pause", "resume", "close", "balanceUpdate", "languageChange" and "error".
 */
window.JEBO = (() => {
  'use strict'

  const SDK_VERSION = '1.0'
  const PING_AFTER = 500
  const SAFE_EVENT_NAME_PATTERN = /^[A-Za-z0-9:_-]{1,64}$/
  const SAFE_CALLBACK_ID_PATTERN = /^[0-9]{1,12}$/
  const REPLIES = [
    'debit_response',
    'credit_response',
    'session_end_response',
    'score_response',
    'get_platform_info_response',
    'set_data_response',
    'get_data_response',
  ]
  /** Events that the platform's page names otherwise than games do. */
  const EVENT_NAMES = new Map([['language_change', 'languageChange']])

  let _config = {}
  let _player = null
  let _sessionToken = null
  let _ready = false
  let _callbackId = 0
  let _parentOrigin = null
  const _callbacks = new Map()
  const _eventListeners = new Map()

  function normalizeOrigin(value) {
    if (typeof value !== 'string' || value === '') return null
    try {
      const { origin, protocol } = new URL(value, window.location.href)
      return protocol === 'https:' || protocol === 'http:' ? origin : null
    } catch {
      return null
    }
  }

  const resolveReferrerOrigin = () => normalizeOrigin(document.referrer)

  function getCallbackKey(id) {
    if (Number.isInteger(id) && id > 0) return String(id)
    return typeof id === 'string' && SAFE_CALLBACK_ID_PATTERN.test(id) ? id : null
  }

  /** Taken out before it is called, so that a callback runs at most once. */
  function consumeCallback(id) {
    const key = getCallbackKey(id)
    const callback = _callbacks.get(key)
    _callbacks.delete(key)
    return callback
  }

  const isSafeEventName = (name) => typeof name === 'string' && SAFE_EVENT_NAME_PATTERN.test(name)

  function _emit(name, data) {
    if (!isSafeEventName(name)) return
    for (const handler of [...(_eventListeners.get(name) || [])]) {
      try {
        handler(data)
      } catch (error) {
        console.error('[JEBO SDK] Event handler error:', error)
      }
    }
  }

  function sendMessage(type, payload, callback) {
    _callbackId += 1
    const message = { source: 'jebo-game-sdk', type, payload: payload || {}, id: _callbackId }
    if (typeof callback === 'function') _callbacks.set(String(_callbackId), callback)
    if (_parentOrigin === null) {
      console.error('[JEBO SDK] Missing trusted parent origin. Set parentOrigin in JEBO.init(config).')
      return
    }
    try {
      window.parent.postMessage(JSON.stringify(message), _parentOrigin)
    } catch (error) {
      console.error('[JEBO SDK] PostMessage failed:', error)
    }
  }

  function readData(data) {
    if (typeof data !== 'string') return data
    try {
      return JSON.parse(data)
    } catch {
      return null
    }
  }

  function handleMessage(event) {
    const data = readData(event.data)
    if (_parentOrigin === null || normalizeOrigin(event.origin) !== _parentOrigin) return
    if (data && data.source === 'jebo-platform') dispatch(data.type, data.payload, data.id)
  }

  function dispatch(type, payload, id) {
    const fields = Object(payload)
    if (type === 'init_response') {
      _player = fields.player || null
      _sessionToken = fields.sessionToken || null
      _ready = true
      if (typeof _config.onReady === 'function') _config.onReady(_player)
      _emit('ready', _player)
    } else if (type === 'balance_update') {
      if (_player) _player.balance = fields.balance
      _emit('balanceUpdate', payload)
    } else if (type === 'error') {
      console.error('[JEBO SDK] Error from platform:', fields.message)
      _emit('error', payload)
      const callback = consumeCallback(id)
      if (callback) callback({ error: true, message: fields.message })
    } else if (REPLIES.includes(type)) {
      const callback = consumeCallback(id)
      if (callback) callback(payload)
    } else {
      _emit(EVENT_NAMES.get(type) || type, payload)
    }
  }

  /** "debit" and "credit": the reason may be left out before the callback. */
  function moveMoney(type, amount, reason, callback, otherwise) {
    if (typeof reason === 'function') return moveMoney(type, amount, '', reason, otherwise)
    sendMessage(type, { amount: Number(amount), reason: reason || otherwise, sessionToken: _sessionToken }, callback)
  }

  return {
    /**
     * Announces the game. `config.onReady(player)` runs when the platform has answered, `config.language` is the
     * game's own language, `config.parentOrigin` the platform's address where the page has no referrer.
     */
    init(config) {
      _config = config || {}
      _parentOrigin = normalizeOrigin(_config.parentOrigin) || resolveReferrerOrigin()
      if (_parentOrigin === null) {
        console.error('[JEBO SDK] Unable to resolve trusted parent origin. Pass parentOrigin in JEBO.init(config).')
        return
      }
      window.addEventListener('message', handleMessage)
      sendMessage('game_init', { sdkVersion: SDK_VERSION, language: _config.language || navigator.language || 'en' })
      setTimeout(() => {
        if (!_ready) sendMessage('game_ping')
      }, PING_AFTER)
    },

    /** The player, or null before "ready". */
    getPlayer: () => _player,

    getSessionToken: () => _sessionToken,

    isReady: () => _ready,

    /** Takes a bet: JEBO.debit(10, 'game_bet', ({ success, newBalance, error }) => …) */
    debit(amount, reason, callback) {
      moveMoney('debit', amount, reason, callback, 'game_bet')
    },

    /** Pays a win, as `debit` takes a bet. */
    credit(amount, reason, callback) {
      moveMoney('credit', amount, reason, callback, 'game_win')
    },

    reportScore(score, extra, callback) {
      const [record, done] = typeof extra === 'function' ? [{}, extra] : [extra, callback]
      sendMessage('report_score', { score: Number(score), extra: record || {}, sessionToken: _sessionToken }, done)
    },

    /** Every game says when it is over: { result: 'win' | 'loss' | 'draw' | 'none', score, winAmount, metadata } */
    endSession(data, callback) {
      const { result, score, winAmount, metadata } = data || {}
      const payload = { result: result || 'none', score: score || 0, winAmount: winAmount || 0, metadata: metadata || {} }
      sendMessage('end_session', { ...payload, sessionToken: _sessionToken }, callback)
    },

    /** Leaves the game for the platform's list of games. */
    close() {
      sendMessage('close_request')
    },

    /** `type`: "success", "error", "info" or "warning". */
    showToast(message, type) {
      sendMessage('show_toast', { message, type: type || 'info' })
    },

    on(name, handler) {
      if (!isSafeEventName(name) || typeof handler !== 'function') return
      _eventListeners.set(name, [...(_eventListeners.get(name) || []), handler])
    },

    off(name, handler) {
      if (!isSafeEventName(name) || typeof handler !== 'function') return
      const handlers = _eventListeners.get(name) || []
      _eventListeners.set(name, handlers.filter((other) => other !== handler))
    },

    /** callback({ platform, version, language, deviceType }) */
    getPlatformInfo(callback) {
      sendMessage('get_platform_info', {}, callback)
    },

    /** Keeps a value for this player on this device. */
    setData(key, value, callback) {
      sendMessage('set_data', { key, value }, callback)
    },

    /** callback({ success, value }), with null for what was never kept. */
    getData(key, callback) {
      sendMessage('get_data', { key }, callback)
    },
  }
})()
