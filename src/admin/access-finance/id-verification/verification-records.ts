import { queryOptions } from '@tanstack/react-query'
import { isRecord, readList, readText, textOf } from '@/core/records/read-values'

/** A player's identity document, waiting for or after its check. Absent texts are empty. */
export interface IdVerificationRequest {
  /** The player's. */
  id: string
  username: string
  nickname: string
  email: string
  phone: string
  idVerificationStatus: string
  idFrontImage: string
  idBackImage: string
}

function readVerification(value: unknown): IdVerificationRequest | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    username: textOf(value.username),
    nickname: textOf(value.nickname),
    email: textOf(value.email),
    phone: textOf(value.phone),
    idVerificationStatus: textOf(value.idVerificationStatus),
    idFrontImage: textOf(value.idFrontImage),
    idBackImage: textOf(value.idBackImage),
  }
}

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
