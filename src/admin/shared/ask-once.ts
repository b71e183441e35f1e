import { withOperationToken } from '@/core/api/payment-operation-request'
import { readJson } from '@/core/api/read-json'
import { type ApiMethod, sendApiRequest } from '@/core/api/send-api-request'
import { recordOf } from '@/core/records/read-values'
import { ADMIN_USER_KEY } from '@/core/access/staff-token'
import { safeStorage } from '@/core/storage/safe-storage'

/**
 * A request of staff that creates, sends or books something, in place of `askApi`:
 *
 *     useApiAction((message: string) => askOnce('POST', apiPath`/api/admin/tickets/${id}/reply`, { message }))
 *
 * The same request after a lost answer carries the same token, also after a reload. The server then does nothing a
 * second time and gives its first answer again, which `wasDoneBefore` tells apart.
 */
export const askOnce = (method: ApiMethod, path: string, body: unknown, { asBearer = false } = {}): Promise<unknown> =>
  withOperationToken(['staff', safeStorage.local.get(ADMIN_USER_KEY), method, path, body], async (token) =>
    readJson(await sendApiRequest(method, path, body, { asBearer, headers: { 'x-operation-token': token } })),
  )

/** Whether an answer is that of an earlier press: for sums, where the same one may be meant twice. */
export const wasDoneBefore = (answer: unknown): boolean => recordOf(answer).isRepeated === true
