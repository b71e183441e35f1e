import { readJsonRecord } from '@/core/api/read-json-record'
import { sendApiRequest } from '@/core/api/send-api-request'
import { readNumber, readText } from '@/core/records/read-values'
import type { ContactType } from '@/account/settings/profile/profile-values'

/** Has a one-time code sent to a contact on record. */
export async function sendContactCode(contactType: ContactType, contactValue: string) {
  const answer = await readJsonRecord(await sendApiRequest('POST', '/api/auth/otp/send', { contactType, contactValue }))
  return {
    message: readText(answer.message),
    /** Seconds until another one may be asked for. */
    wait: typeof answer.resendAfter === 'number' ? answer.resendAfter : 300,
    length: codeLength(answer.otpLength),
  }
}

export function codeLength(stated: unknown): number {
  return Math.min(12, Math.max(4, Math.round(readNumber(stated) ?? 6)))
}

/** "05:00" for 300 seconds; the minutes go on beyond the hour. */
export function countdownText(seconds: number): string {
  const parts = [Math.floor(seconds / 60), seconds % 60]
  return parts.map((part) => String(part).padStart(2, '0')).join(':')
}
