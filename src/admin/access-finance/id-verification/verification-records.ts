import { queryOptions } from '@tanstack/react-query'
import { readTextsById } from '@/admin/shared/read-texts'
import { type Read, readList } from '@/core/records/read-values'

const readVerification = readTextsById(
  'username',
  'nickname',
  'email',
  'phone',
  'idVerificationStatus',
  'idFrontImage',
  'idBackImage',
)

/** A player's identity document, waiting for or after its check; its id is the player's. */
export type IdVerificationRequest = Read<typeof readVerification>

export const verificationsQuery = queryOptions({
  queryKey: ['/api/admin/id-verifications'],
  select: (answer: unknown) => readList(answer, readVerification),
})

export function matchesFilter(request: IdVerificationRequest, search: string, status: string): boolean {
  const wanted = search.toLowerCase()
  const { username, nickname, email, idVerificationStatus } = request
  const isFound = [username, nickname, email].some((text) => text.toLowerCase().includes(wanted))
  return isFound && (status === 'all' || status === idVerificationStatus)
}
