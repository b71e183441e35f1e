import { expect, test } from 'vitest'
import { failureNotice } from '@/core/actions/failure-notice'
import { NotSent, RequestFailure } from '@/core/api/request-failure'

const refused = new RequestFailure(400, '{"error":"Too little money."}')
const silent = new RequestFailure(400, '')
const broken = new RequestFailure(500, '')
const lost = 'Look at your trades.'
const pair = { title: 'Not saved', description: 'Failed to save.' }

test.each([
  ['a reason goes before the page’s text', refused, { failed: 'Not sent.' }, 'common.error', 'Too little money.'],
  ['a refusal without one', silent, { failed: 'Not sent.', lost }, 'common.error', 'Not sent.'],
  ['a refusal without any words', silent, {}, 'common.error', 'common.didNotWork'],
  ['a title stands alone', silent, { failed: { title: 'Not saved' } }, 'Not saved', ''],
  ['a pair takes the place of a reason', refused, { failed: pair }, 'Not saved', 'Failed to save.'],
  ['a fault of the server’s says where to look', broken, { failed: 'Not sent.', lost }, 'common.error', lost],
  ['or what failed', broken, { failed: 'Not sent.' }, 'common.error', 'Not sent.'],
  ['no answer is never told as a failure', new TypeError('Failed to fetch'), { failed: pair }, 'Not saved', 'common.noAnswer'],
  ['no answer says where to look', new TypeError('Failed to fetch'), { failed: 'Not sent.', lost }, 'common.error', lost],
  ['what wasn’t sent says why', new NotSent('The rate has changed.'), { failed: pair, lost }, 'common.error', 'The rate has changed.'],
  ['or leaves it to the page, like a file that is too large', new NotSent(''), { failed: pair, lost }, 'Not saved', 'Failed to save.'],
])('%s', (_, error, words, title, description) =>
  expect(failureNotice(error, words, (key) => key)).toEqual({ variant: 'destructive', title, description }),
)
