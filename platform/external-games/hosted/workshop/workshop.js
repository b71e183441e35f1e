/**
 * A page for trying out the JEBO interface by hand. It makes a button for each entry of the table
 * of calls, and writes answers and events to a log on the page. The player's line is read again
 * after each event, so a changed balance shows. At the end it subscribes to the events and only
 * then starts the interface.
 */
const byId = (id) => document.getElementById(id)

/** Newest first. */
function note(name, value) {
  const entry = document.createElement('li')
  const title = document.createElement('b')
  title.textContent = name
  // JSON.stringify gives undefined for undefined, which is logged as "nothing"; null is logged as
  // "null".
  entry.append(title, ` ${JSON.stringify(value) ?? 'nothing'}`)
  byId('log').prepend(entry)
}

function showPlayer() {
  const player = JEBO.getPlayer()
  if (player) byId('player').textContent = `${player.username} has $${player.balance}`
}

const events = ['ready', 'pause', 'resume', 'close', 'balanceUpdate', 'languageChange', 'error']
/**
 * Built once, so that "off" hands over the very functions that "on" registered.
 */
const handlers = events.map((name) => [
  name,
  (data) => {
    note(name, data)
    showPlayer()
  },
])

function readStorage() {
  try {
    // In a sandboxed frame, or one from another origin, the browser throws on such access; the log
    // then shows the error's name instead of the two counts.
    return { page: parent.localStorage.length, own: localStorage.length }
  } catch (error) {
    return error.name
  }
}

/**
 * Read at the click, as text, so each call takes what the field holds then.
 */
const amount = () => byId('amount').value
const answer = (name) => (result) => note(name, result)
const calls = {
  debit: () => JEBO.debit(amount(), 'game_bet', answer('debit')),
  credit: () => JEBO.credit(amount(), 'game_win', answer('credit')),
  reportScore: () => JEBO.reportScore(amount(), { level: 1 }, answer('reportScore')),
  endSession: () => JEBO.endSession({ result: 'win', score: 1500, winAmount: amount(), metadata: { level: 5 } }, answer('endSession')),
  showToast: () => JEBO.showToast('Hello from the game', 'success'),
  'showToast (error)': () => JEBO.showToast('Something went wrong in the game', 'error'),
  setData: () => JEBO.setData('amount', amount(), answer('setData')),
  getData: () => JEBO.getData('amount', answer('getData')),
  getPlatformInfo: () => JEBO.getPlatformInfo(answer('getPlatformInfo')),
  getPlayer: () => note('getPlayer', JEBO.getPlayer()),
  getSessionToken: () => note('getSessionToken', JEBO.getSessionToken()),
  isReady: () => note('isReady', JEBO.isReady()),
  on: () => handlers.forEach(([name, handler]) => JEBO.on(name, handler)),
  off: () => handlers.forEach(([name, handler]) => JEBO.off(name, handler)),
  init: () => JEBO.init({ onReady: showPlayer }),
  'read the page’s storage': () => note('storage', readStorage()),
  close: () => JEBO.close(),
}

for (const [name, run] of Object.entries(calls)) {
  const button = document.createElement('button')
  button.textContent = name
  button.addEventListener('click', run)
  byId('calls').append(button)
}
// Before init, so that an early "ready" finds its handler.
calls.on()
calls.init()
