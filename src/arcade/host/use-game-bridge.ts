/*
 * Answers the messages of the game in the frame and tells it of changes it didn't ask about. A
 * message is checked for its sender, read into a request and served by kind; bets and wins go
 * through the money hook, the end goes to the server. The status and the balance last told to the
 * game decide what is still served and what is sent unasked. The frame's load event starts the
 * bookkeeping anew, since a reloaded game has to be welcomed again.
 */
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useLocation } from 'wouter'
import {
  type BridgeForm,
  eventMessage,
  type GameRequest,
  type HostEvent,
  readGameRequest,
  replyMessage,
} from '@/arcade/host/bridge-messages'
import { type CallResult, callSession, type ExternalGameSession, refusedHere } from '@/arcade/host/external-game-session'
import { gameData } from '@/arcade/host/game-data'
import { useGameMoney } from '@/arcade/host/use-game-money'
import { useNextOpening } from '@/arcade/host/use-next-opening'
import { leaveUnasked } from '@/core/links/leave-question'
import { readNumber, shownText } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast } from '@/kit/toast-manager'

/** The server closes a session when the player opens the game anew, or was away for long. */
type Status = 'ready' | 'playing' | 'ended' | 'closed-by-server'

const deviceType = () => (/Mobi|Android/i.test(navigator.userAgent) ? 'mobile' : 'desktop')

/** Serves what the game in the frame asks for, as long as its session is on the page. */
export function useGameBridge(session: ExternalGameSession, title: string, element: RefObject<HTMLIFrameElement | null>) {
  const { sessionToken, game, frame } = session
  const { language } = useI18n()
  const { user, refreshUser } = useAuth()
  const [, navigate] = useLocation()
  const [status, setStatus] = useState<Status>('ready')
  const money = useGameMoney(session, title)
  const { balance } = money
  /** In the player's language, and with what they have now. */
  const player = { ...session.player, language, ...(balance !== undefined && { balance: balance.toFixed(2) }) }
  /** What the game knows of the balance; nothing before its start. */
  const toldBalance = useRef<number | undefined>(undefined)
  // Events answer no request, so they take the form of the game's latest one.
  const form = useRef<BridgeForm>('object')
  // Whether the game now in the frame has had its start, and whether a start was answered since
  // the last load event. noteLoad turns the second into the first.
  const starts = useRef({ isAnswered: false, sinceLoad: false })

  const post = (message: unknown) => {
    // A null message is dropped. Without a known origin the target is '*', because postMessage
    // can't name an opaque origin.
    if (message !== null) element.current?.contentWindow?.postMessage(message, frame.origin ?? '*')
  }
  const replyToGame = (request: GameRequest, fields: Record<string, unknown>) => post(replyMessage(request, fields))
  const emitToGame = (event: HostEvent, fields?: Record<string, unknown>) => post(eventMessage(form.current, event, fields))

  const leaveGame = () => {
    leaveUnasked(() => navigate('/games'))
    void refreshUser()
  }

  // A game closed by the server stays closed even if it asks for its start again. The balance is
  // noted as told because the reply carries it, and from then on changes are sent.
  const welcome = (request: GameRequest) => {
    starts.current = { isAnswered: true, sinceLoad: true }
    setStatus((before) => (before === 'closed-by-server' ? before : 'playing'))
    toldBalance.current = balance
    replyToGame(request, { success: true, player, sessionToken, config: { language, platform: 'jebo' } })
    emitToGame('ready', { player })
  }

  // A regular end is kept: another tab opening the game afterwards doesn't turn it into a closed
  // one.
  const noteClosed = () => setStatus((before) => (before === 'ended' ? before : 'closed-by-server'))

  // A failure passes on only its error text. If it also says that the session is over, the page
  // learns that after the game has its reply.
  const reply = (request: GameRequest, result: CallResult) => {
    if (result.success) return replyToGame(request, result)
    replyToGame(request, { success: false, error: result.error })
    if (result.isOver) noteClosed()
  }

  const tellBalance = (newBalance: unknown) => {
    // Noted before sending, so that followBalance finds nothing new when the same balance reaches
    // the page.
    toldBalance.current = readNumber(newBalance)
    emitToGame('balanceUpdate', { balance: newBalance })
  }

  // Takes a finished result or a promise, so a local refusal goes the same way as a server call.
  // The game gets its reply first and the balance after it.
  const transfer = async (request: GameRequest, transferred: CallResult | Promise<CallResult>) => {
    const result = await transferred
    reply(request, result)
    if (result.success && readNumber(result.newBalance) !== undefined) tellBalance(result.newBalance)
  }

  const end = async (request: GameRequest, fields: Record<string, unknown>) => {
    const result = await callSession('end', { sessionToken, ...fields })
    if (result.success) {
      // An unreadable balance in the answer leaves the earlier one standing.
      money.setBalance((before) => readNumber(result.newBalance) ?? before)
      setStatus('ended')
    }
    reply(request, result)
    // After a failed end nothing has changed for the player, so the record is fetched only on
    // success.
    if (result.success) void refreshUser()
  }

  const isOver = status === 'ended' || status === 'closed-by-server'

  const serve = (request: GameRequest) => {
    const { asks, payload = {} } = request
    const { amount, reason, result = 'none', score, winAmount, metadata } = payload
    const data = gameData(game.id, String(user?.id))
    switch (asks) {
      case 'init':
        return welcome(request)
      case 'ping':
        // A ping counts as a request for the start only while none was answered, so a game that
        // sends both isn't welcomed twice.
        return starts.current.isAnswered ? undefined : welcome(request)
      case 'get_player':
        return replyToGame(request, { player })
      case 'get_session_token':
        return replyToGame(request, { token: sessionToken })
      case 'debit':
        // After the end a bet is refused without asking the player or the server. A win below is
        // still sent on, and the server decides.
        return void transfer(request, isOver ? refusedHere('This game session has ended.') : money.bet({ amount, reason }))
      case 'credit':
        return void transfer(request, money.win({ amount, reason }))
      case 'end_session':
        return void end(request, { result, score, winAmount, metadata })
      case 'report_score':
        return replyToGame(request, { success: true })
      case 'close':
        return leaveGame()
      case 'show_toast':
        // Under the game's name, since its words could pass for the platform's.
        toast({ title, description: shownText(payload.message), variant: payload.type === 'error' ? 'destructive' : 'default' })
        return
      case 'get_platform_info':
        return replyToGame(request, { platform: 'jebo', version: '1.0', language, deviceType: deviceType() })
      case 'set_data':
        return replyToGame(request, data.set(request.payload))
      case 'get_data':
        return replyToGame(request, data.get(request.payload))
    }
  }

  const handleGameMessage = useEffectEvent((event: MessageEvent) => {
    const isGame = event.source !== null && event.source === element.current?.contentWindow
    // The window must be this frame's own, and the origin must match where one is known; other
    // frames and extensions post to the same page.
    if (!isGame || (frame.origin !== null && event.origin !== frame.origin)) return
    const request = readGameRequest(event.data)
    if (request === null) return
    // Set before serving, since serving may already send events.
    form.current = request.form
    serve(request)
  })
  const followBalance = useEffectEvent(() => {
    // Covers changes from outside the game: told 5 and now 7, the game hears '7.00'. Before its
    // start nothing was told, so nothing is sent.
    if (toldBalance.current !== undefined && balance !== undefined && balance !== toldBalance.current) tellBalance(balance.toFixed(2))
  })
  useEffect(() => followBalance(), [balance])
  // The name joins game and player, so only the same player opening the same game in another tab
  // closes this one.
  useNextOpening(`jebo_game_${game.id}_${String(user?.id)}`, noteClosed)
  const tellVisibility = useEffectEvent(() => emitToGame(document.hidden ? 'pause' : 'resume'))

  // One subscription lasts as long as the page; the effect events it calls see the latest render's
  // values.
  useEffect(() => {
    const onMessage = (event: MessageEvent) => handleGameMessage(event)
    const onVisibility = () => tellVisibility()
    window.addEventListener('message', onMessage)
    document.addEventListener('visibilitychange', onVisibility)
    return () => {
      window.removeEventListener('message', onMessage)
      document.removeEventListener('visibilitychange', onVisibility)
    }
  }, [])

  /** A game may ask for its start before its frame's load event: that answer belongs to the game that has just loaded. */
  const noteLoad = () => {
    // If the start was answered before this load event, it stays answered and later pings are
    // ignored. If the frame then loads again without a request in between, it becomes unanswered,
    // and the next ping is welcomed.
    starts.current = { isAnswered: starts.current.sinceLoad, sinceLoad: false }
    // The game takes the keys at once, unless the player has gone on to something else on the page.
    if (document.activeElement === document.body) element.current?.focus({ preventScroll: true })
  }

  return { status, money, noteLoad }
}
