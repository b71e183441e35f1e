/*
 * Holds the status query of two-factor sign-in and the readers that turn the server's answers into
 * named fields. The card reads the status through the query, and the forms use its key to have it
 * refreshed.
 */
import { queryOptions } from '@tanstack/react-query'
import { numberOf, type Read, readList, readText, recordOf, textOf } from '@/core/records/read-values'

export type TwoFactorStatus = Read<typeof readTwoFactorStatus>

/**
 * Enabled needs a real true. An empty verifiedAt becomes undefined, by which the status row knows
 * to leave the date out.
 */
function readTwoFactorStatus(answer: unknown) {
  const status = recordOf(answer)
  return {
    isEnabled: status.enabled === true,
    verifiedAt: readText(status.verifiedAt) || undefined,
    backupCodesRemaining: numberOf(status.backupCodesRemaining),
  }
}

export const twoFactorStatusQuery = queryOptions({ queryKey: ['/api/auth/2fa/status'], select: readTwoFactorStatus })

export type TwoFactorSetup = Read<typeof readTwoFactorSetup>

export function readTwoFactorSetup(answer: unknown) {
  const setup = recordOf(answer)
  return { otpauthUri: textOf(setup.otpauthUri), secret: textOf(setup.secret) }
}

export const readBackupCodes = (answer: unknown) => readList(recordOf(answer).backupCodes, readText)

/** Backup codes are mailed to this service alone. */
export function isGmailAddress(email: string | null | undefined): boolean {
  return /@(gmail|googlemail)\.com$/.test((email ?? '').trim().toLowerCase())
}
