/*
 * Checks which text a failed chat action shows, depending on the kind of failure and on what the
 * answer's body says.
 */
import { expect, test } from 'vitest'
import { NotSent, RequestFailure } from '@/core/api/request-failure'
import { chatAction } from '@/messaging/chat/chat-action-result'

// A reason in the JSON body wins over the stand-by texts. An HTML page from a gateway isn't a
// reason, so it must not reach the dialog.
test.each([
  [new RequestFailure(403, ''), 'refused'],
  [new RequestFailure(403, '{"message":"Wrong PIN"}'), 'Wrong PIN'],
  [new RequestFailure(500, '{"error":"Too little money"}'), 'Too little money'],
  [new RequestFailure(502, '<html>Bad gateway</html>'), 'unreachable'],
  [new TypeError('Failed to fetch'), 'unreachable'],
  [new NotSent('The price has changed'), 'The price has changed'],
])('%s reads "%s"', async (failure, error) => {
  const result = await chatAction(() => Promise.reject(failure), { refused: 'refused', unreachable: 'unreachable' })
  expect(result).toEqual({ success: false, error })
})
