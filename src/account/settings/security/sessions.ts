import { isRecord, readText } from '@/core/records/read-values'

export interface UserSession {
  id: string
  deviceInfo: string
  ipAddress: string
  lastActiveAt: string
  isCurrent: boolean
}

export function readSession(entry: unknown): UserSession | undefined {
  const id = isRecord(entry) ? readText(entry.id) : undefined
  if (!isRecord(entry) || !id) return undefined
  return {
    id,
    deviceInfo: readText(entry.deviceInfo) ?? '',
    ipAddress: readText(entry.ipAddress) ?? '',
    lastActiveAt: readText(entry.lastActiveAt) ?? '',
    isCurrent: entry.isCurrent === true,
  }
}

export interface LoginHistoryEntry {
  id: string
  ipAddress: string
  userAgent: string
  isSuccess: boolean
  createdAt: string
}

export function readLoginHistoryEntry(entry: unknown): LoginHistoryEntry | undefined {
  const id = isRecord(entry) ? readText(entry.id) : undefined
  if (!isRecord(entry) || !id) return undefined
  return {
    id,
    ipAddress: readText(entry.ipAddress) ?? '',
    userAgent: readText(entry.userAgent) ?? '',
    isSuccess: entry.status === 'success',
    createdAt: readText(entry.createdAt) ?? '',
  }
}

/** A text that names both Android and Linux is a phone. */
export function deviceKind(deviceInfo: string): 'phone' | 'computer' | 'unknown' {
  if (/mobile|android|iphone/i.test(deviceInfo)) return 'phone'
  return /mac|windows|linux/i.test(deviceInfo) ? 'computer' : 'unknown'
}
