import { afterEach, expect, test, vi } from 'vitest'
import { iceConfiguration } from '@/matches/voice/ice-configuration'
import { openVoiceChat } from '@/matches/voice/open-voice-chat'

const stun = expect.stringMatching(/^stun:.+:19302$/)
const publicServers = [{ urls: [stun, stun] }]

test.each([
  [undefined, { iceServers: publicServers }],
  [{ iceServers: [{ urls: ' ' }, { urls: ['', ' '] }], iceTransportPolicy: 'some' }, { iceServers: publicServers }],
  [
    { iceServers: [{ urls: [' turn:a ', ''], username: 'u', credential: '' }, { urls: ' stun:b ' }], iceTransportPolicy: 'relay' },
    { iceServers: [{ urls: ['turn:a'], username: 'u' }, { urls: 'stun:b' }], iceTransportPolicy: 'relay' },
  ],
])('the settings %o', (rtc, configuration) => {
  expect(iceConfiguration(rtc)).toEqual(configuration)
})

/** A server whose connections open at once; `answer` says what follows on the login. */
function serve(answer: (socket: FakeSocket) => void) {
  const opened: number[] = []
  vi.useFakeTimers()
  vi.stubGlobal('location', { protocol: 'http:', host: 'here' })
  vi.stubGlobal(
    'WebSocket',
    class extends FakeSocket {
      constructor() {
        super()
        opened.push(Date.now())
        setTimeout(() => this.dispatchEvent(new Event('open')))
      }
      send(text: string) {
        if (JSON.parse(text).type === 'auth') answer(this)
      }
    },
  )
  return { waits: () => opened.slice(1).map((at, index) => Math.round((at - (opened[index] ?? 0)) / 100) / 10) }
}

class FakeSocket extends EventTarget {
  static readonly OPEN = 1
  readyState = 1
  tell(frame: object) {
    this.dispatchEvent(Object.assign(new Event('message'), { data: JSON.stringify(frame) }))
  }
  close() {
    this.dispatchEvent(Object.assign(new Event('close'), { code: 1006 }))
  }
}

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const open = (troubles: string[]) =>
  openVoiceChat({
    challengeId: 'c',
    ownId: 'a',
    microphone: null,
    configuration: () => ({}),
    onMembers: () => undefined,
    onTrouble: (message) => troubles.push(message),
    onJoined: () => undefined,
  })

test.each([
  ['a server that hangs up', (socket: FakeSocket) => socket.close(), [1, 2, 4, 7, 7], []],
  // Each join is waited for 4 s.
  ['one that never lets in', (socket: FakeSocket) => socket.tell({ type: 'auth_success' }), [6, 11, 11], ['', '', '', '']],
  ['one that refuses', (socket: FakeSocket) => socket.tell({ type: 'auth_error', error: 'Who?' }), [2, 7, 7, 7], ['Who?', 'Who?', 'Who?', 'Who?']],
])('the waits after %s', async (_, answer, waits, told) => {
  const server = serve(answer)
  const troubles: string[] = []
  const chat = open(troubles)
  await vi.advanceTimersByTimeAsync(33_500)
  expect(server.waits().slice(0, waits.length)).toEqual(waits)
  expect(troubles.slice(0, told.length)).toEqual(told)
  chat.close()
  const tries = server.waits().length
  await vi.advanceTimersByTimeAsync(30_000)
  expect(server.waits()).toHaveLength(tries)
})
