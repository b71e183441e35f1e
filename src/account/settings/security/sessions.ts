/*
 * Turns raw records of sessions and login attempts into typed values and sorts devices into kinds.
 * The types are derived from the readers, so a field added to a reader reaches its type too.
 */
import { type Read, textOf, withId } from '@/core/records/read-values'

export type UserSession = Read<typeof readSession>

/**
 * isCurrent needs a real true; a missing value or the text 'true' gives false.
 */
export const readSession = withId((session, id) => ({
  id,
  deviceInfo: textOf(session.deviceInfo),
  ipAddress: textOf(session.ipAddress),
  lastActiveAt: textOf(session.lastActiveAt),
  isCurrent: session.isCurrent === true,
}))

export type LoginHistoryEntry = Read<typeof readLoginHistoryEntry>

/**
 * A status other than exactly 'success', or none, gives isSuccess false.
 */
export const readLoginHistoryEntry = withId((attempt, id) => ({
  id,
  ipAddress: textOf(attempt.ipAddress),
  userAgent: textOf(attempt.userAgent),
  isSuccess: attempt.status === 'success',
  createdAt: textOf(attempt.createdAt),
}))

/** A text that names both Android and Linux is a phone. */
export function deviceKind(deviceInfo: string): 'phone' | 'computer' | 'unknown' {
  if (/mobile|android|iphone/i.test(deviceInfo)) return 'phone'
  return /mac|windows|linux/i.test(deviceInfo) ? 'computer' : 'unknown'
}
