import { expect, test } from 'vitest'
import { formatAgentValue, readReply, readResult } from '@/admin/agent/agent-reads'

test.each([
  [12345.5, '12,345.5'],
  [Number.NaN, '0'],
  [null, '-'],
  [true, 'true'],
  [{ one: 1 }, '{"one":1}'],
])('%j reads %j in a table', (value, text) => {
  expect(formatAgentValue(value)).toBe(text)
})

test('an empty reply says so, and only named actions are told', () => {
  const reply = readReply({ reply: '  ', intent: 'help', intentConfidence: 0.876, actions: [{ action: '' }, { action: 'tune' }] })
  expect(reply).toMatchObject({
    message: 'تم استلام الرد بدون محتوى.',
    about: 'intent=help (0.88) | actions=tune',
    isFallback: false,
  })
  expect(readReply({ reply: 'Hi', source: 'local' })).toMatchObject({ about: '', isFallback: true })
  expect(readResult({ data: { columns: 'day' } })).toMatchObject({ columns: [], rows: [] })
})
