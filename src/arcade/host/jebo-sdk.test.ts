/*
 * Runs the game kit's plain script against a fake page and checks what it sends to the platform
 * and how it takes the answers. Each test builds its own page, calls the kit's methods, reads the
 * recorded messages and plays the platform by handing events to the kit's listeners. Message
 * numbers matter throughout: init takes number 1, so the first request after it has number 2.
 * Timers are fake, so time passes only where a test moves it on.
 */
import { readFileSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'

/**
 * The path is relative to the working directory, so the tests have to be started from the
 * project's root.
 */
const kit = readFileSync('public/games/jebo-sdk.js', 'utf8')
const platform = 'https://play.example'

type Sending = 'debit' | 'credit' | 'reportScore' | 'endSession' | 'showToast' | 'getPlatformInfo' | 'setData' | 'getData'
type Method = Sending | 'init' | 'on' | 'off' | 'getPlayer' | 'getSessionToken'
/**
 * Arguments are unknown on purpose: the tests also hand over values of the wrong type, such as
 * text for an amount.
 */
type Kit = Record<Method, (...given: unknown[]) => unknown>
type Listener = (event: { data: unknown; origin: string }) => void

/** A game's page, with the kit loaded in it. */
function gamePage(referrer = `${platform}/`) {
  // Filled by the kit itself when it adds its listeners; without them an answer would reach
  // nobody.
  const listeners = new Set<Listener>()
  // Each message is parsed from its JSON text and kept with the origin it was addressed to, in the
  // order of sending.
  const sent: { type: string; payload: Record<string, unknown>; id: number; to: string }[] = []
  const window = {
    location: { href: 'https://games.example/blocks/' },
    parent: { postMessage: (text: string, to: string) => sent.push({ ...JSON.parse(text), to }) },
    // The event's name is dropped, so a listener for any kind of event gets the messages too.
    addEventListener: (_name: string, listener: Listener) => listeners.add(listener),
  }
  // The three parameters hide the real globals of the same names, so the kit reads the fake page
  // and puts its JEBO object on the fake window.
  new Function('window', 'document', 'navigator', kit)(window, { referrer }, { language: 'ar' })
  const { JEBO } = window as typeof window & { JEBO: Kit }
  // Delivers data as it stands, from any origin; answer wraps it in the platform's envelope as
  // JSON text first.
  const hear = (data: unknown, origin = platform) => listeners.forEach((listener) => listener({ data, origin }))
  const answer = (type: string, payload: unknown, id?: unknown) =>
    hear(JSON.stringify({ source: 'jebo-platform', type, payload, id }))
  return { JEBO, sent, hear, answer }
}

/**
 * Keeps the kit's expected complaints out of the test output and lets a test count them. The spy
 * is shared, hence the clearing before each test.
 */
const errors = vi.spyOn(console, 'error').mockImplementation(() => {})
beforeEach(() => {
  errors.mockClear()
  vi.useFakeTimers()
})

test('a game is announced, asked after once, and ready with the answer', () => {
  const { JEBO, sent, answer } = gamePage()
  const onReady = vi.fn()
  JEBO.init({ onReady })
  // Five seconds without an answer bring exactly one further message, the ping with number 2.
  vi.advanceTimersByTime(5000)
  expect(sent).toMatchObject([
    { type: 'game_init', payload: { sdkVersion: '1.0', language: 'ar' }, id: 1, to: platform },
    { type: 'game_ping', id: 2 },
  ])
  // The balance update changes the player already held. A second init answer replaces player and
  // token, and calls onReady again.
  answer('init_response', { player: { balance: '5.00' }, sessionToken: 'first' })
  answer('balance_update', { balance: '7.00' })
  expect(JEBO.getPlayer()).toEqual({ balance: '7.00' })
  answer('init_response', { player: { balance: '9.00' }, sessionToken: 'second' })
  expect(onReady).toHaveBeenCalledTimes(2)
  expect(JEBO.getSessionToken()).toBe('second')
})

// Only the listed fields are compared. The cases cover numbers given as text, an amount that is no
// number, and a callback standing where a reason or extra data could be.
test.each<[Sending, unknown[], object]>([
  ['debit', ['12.5'], { amount: 12.5, reason: 'game_bet', sessionToken: null }],
  ['debit', ['many', 'bet'], { amount: null, reason: 'bet' }],
  ['credit', [3, () => {}], { amount: 3, reason: 'game_win' }],
  ['reportScore', ['40', () => {}], { score: 40, extra: {} }],
  ['endSession', [], { result: 'none', score: 0, winAmount: 0, metadata: {} }],
  ['showToast', ['Hello'], { message: 'Hello', type: 'info' }],
])('%s with %j', (method, given, payload) => {
  const { JEBO, sent } = gamePage()
  JEBO.init()
  JEBO[method](...given)
  expect(sent[1]?.payload).toMatchObject(payload)
})

test.each<[string, Sending, unknown[]]>([
  ['get_platform_info', 'getPlatformInfo', []],
  ['set_data', 'setData', ['level', 3]],
  ['get_data', 'getData', ['level']],
  ['debit', 'debit', [1]],
])('the answer to %s runs its callback once', (type, method, given) => {
  // The request gets number 2. The fractional, zero, negative, zero-padded and foreign numbers
  // must all leave the callback alone; the text '2' is accepted and uses it up, so the same answer
  // with the number 2 does nothing.
  const { JEBO, sent, answer } = gamePage()
  const done = vi.fn()
  JEBO.init()
  JEBO[method](...given, done)
  expect(sent[1]?.type).toBe(type)
  for (const id of [2.5, 0, -2, '0000000000002', 3]) answer(`${type}_response`, {}, id)
  expect(done).not.toHaveBeenCalled()
  answer(`${type}_response`, { success: true }, '2')
  answer(`${type}_response`, { success: true }, 2)
  expect(done.mock.calls).toEqual([[{ success: true }]])
})

test('an error reaches the callback and every listener, whatever the first one does', () => {
  const { JEBO, answer } = gamePage()
  const [heard, done] = [vi.fn(), vi.fn()]
  JEBO.init()
  // Registered first, so that its exception would stop the second listener and the callback if the
  // kit let it through.
  JEBO.on('error', () => {
    throw new Error('Broken')
  })
  JEBO.on('error', heard)
  JEBO.debit(1, done)
  answer('error', { message: 'Closed' }, 2)
  expect(heard).toHaveBeenCalledWith({ message: 'Closed' })
  expect(done).toHaveBeenCalledWith({ error: true, message: 'Closed' })
})

test('events have safe names, and handlers count as often as they were added', () => {
  const { JEBO, answer, hear } = gamePage()
  const handler = vi.fn()
  JEBO.init()
  // The same handler is added twice under one name, so one event calls it twice. The name with a
  // space must not register at all.
  for (const name of ['shop:open_2', 'shop:open_2', 'languageChange', 'a b']) JEBO.on(name, handler)
  for (const type of ['shop:open_2', 'language_change', 'a b', 'a.b', 'x'.repeat(65)]) answer(type, type)
  // Two calls for the shop event and one for the language change, which was registered in camel
  // case, make three.
  expect(handler.mock.calls.flat()).toEqual(['shop:open_2', 'shop:open_2', 'language_change'])
  JEBO.off('shop:open_2', handler)
  answer('shop:open_2', null)
  hear({ source: 'jebo-platform', type: 'language_change' }, 'https://games.example')
  hear({ source: 'somebody', type: 'language_change' })
  // Still three: one off removed both entries, and messages from another origin or with another
  // source were dropped.
  expect(handler).toHaveBeenCalledTimes(3)
})

// A full address is cut to its origin, an ftp address gives way to the referrer, and a relative
// path is resolved against the game's own address.
test.each([
  ['https://host.example/play/blocks', 'https://host.example'],
  ['ftp://host.example', platform],
  ['/lobby', 'https://games.example'],
])('with the parent %s it speaks to %s', (parentOrigin, to) => {
  const { JEBO, sent } = gamePage()
  JEBO.init({ parentOrigin })
  expect(sent[0]?.to).toBe(to)
})

test('without a parent nothing is sent, and numbers go on', () => {
  // An empty referrer leaves the kit without a page to speak to until a second init names one.
  const { JEBO, sent } = gamePage('')
  JEBO.init()
  JEBO.debit(1)
  expect(errors).toHaveBeenCalledTimes(2)
  JEBO.init({ parentOrigin: platform })
  // The first message that really leaves has number 2: number 1 was used up before there was a
  // parent.
  expect(sent[0]?.id).toBe(2)
})
