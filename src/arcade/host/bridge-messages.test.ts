import { expect, test } from 'vitest'
import { eventMessage, readGameRequest, replyMessage } from '@/arcade/host/bridge-messages'

const source = 'jebo-game-sdk'

test.each([
  ['debit', 'debit', 'debit_response'],
  ['game_init', 'init', 'init_response'],
  ['game_ping', 'ping', 'init_response'],
  ['end_session', 'end_session', 'session_end_response'],
  ['get_data', 'get_data', 'get_data_response'],
])("the kit's %s asks for %s and is answered with %s", (type, asks, reply) => {
  const request = readGameRequest(JSON.stringify({ source, type, payload: { amount: 5 }, id: 7 }))
  expect(request).toMatchObject({ asks, payload: { amount: 5 } })
  const answer = { source: 'jebo-platform', type: reply, payload: { success: false, error: 'No' }, id: 7 }
  expect(JSON.parse(String(request && replyMessage(request, answer.payload)))).toEqual(answer)
})

test('an object is answered with the result beside its own id', () => {
  const request = readGameRequest({ source, type: 'get_player', id: 'a.1' })
  expect(request && replyMessage(request, { player: null })).toEqual({ source: 'jebo-platform', id: 'a.1', player: null })
})

test.each([
  ['an object with a type of the kit', { source, type: 'game_init', id: 1 }],
  ['a text with a type of the objects', JSON.stringify({ source, type: 'init', id: 1 })],
  ['another source', { source: 'jebo-platform', type: 'init', id: 1 }],
  ['no JSON', '{source'],
  ['a list', [source]],
  ['nothing', null],
  ['a name that every object has', JSON.stringify({ source, type: 'constructor' })],
])('%s is no request', (_case, data) => expect(readGameRequest(data)).toBeNull())

test('events carry the names of each form', () => {
  expect(eventMessage('object', 'balanceUpdate', { balance: 3 })).toEqual({
    source: 'jebo-platform',
    event: 'balanceUpdate',
    balance: 3,
  })
  expect(JSON.parse(String(eventMessage('kit', 'balanceUpdate', { balance: 3 })))).toEqual({
    source: 'jebo-platform',
    type: 'balance_update',
    payload: { balance: 3 },
  })
  expect(eventMessage('kit', 'ready', { player: {} })).toBeNull()
})
