import { queryOptions } from '@tanstack/react-query'
import { isRecord, readList, readNumber, readText, recordOf } from '@/core/records/read-values'

export interface TwoFactorStatus {
  isEnabled: boolean
  verifiedAt?: string
  backupCodesRemaining: number
}

function readTwoFactorStatus(answer: unknown): TwoFactorStatus {
  const status = recordOf(answer)
  return {
    isEnabled: status.enabled === true,
    verifiedAt: readText(status.verifiedAt) || undefined,
    backupCodesRemaining: readNumber(status.backupCodesRemaining) ?? 0,
  }
}

export const twoFactorStatusQuery = queryOptions({ queryKey: ['/api/auth/2fa/status'], select: readTwoFactorStatus })

export interface TwoFactorSetup {
  otpauthUri: string
  secret: string
}

export function readTwoFactorSetup(answer: unknown): TwoFactorSetup {
  const setup = recordOf(answer)
  return { otpauthUri: readText(setup.otpauthUri) ?? '', secret: readText(setup.secret) ?? '' }
}

export const readBackupCodes = (answer: unknown) => readList(isRecord(answer) ? answer.backupCodes : undefined, readText)

/** Backup codes are mailed to this service alone. */
export function isGmailAddress(email: string | null | undefined): boolean {
  return /@(gmail|googlemail)\.com$/.test((email ?? '').trim().toLowerCase())
}
