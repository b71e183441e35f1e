/*
 * Hashes and checks passwords and makes random codes. hashPassword and isPassword must agree on
 * cost, key length and text format, as the stored text holds only salt and key.
 */
import { randomBytes, randomInt, scryptSync, timingSafeEqual } from 'node:crypto'

/** Cheap on purpose: every browser test starts a platform with a dozen accounts. */
const COST = { N: 256, r: 8, p: 1 }
/**
 * In bytes. Changing this or the cost makes existing hashes useless.
 */
const KEY_LENGTH = 32

/** Without letters and digits that look alike. */
const READABLE = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'

export const SHORTEST_PASSWORD = 6
export const TOO_SHORT = `The password needs at least ${SHORTEST_PASSWORD} characters.`

export function hashPassword(password: string): string {
  const salt = randomBytes(16)
  const key = scryptSync(password, salt, KEY_LENGTH, COST)
  // The dot cannot occur in base64url, so it splits the two parts cleanly.
  return `${salt.toString('base64url')}.${key.toString('base64url')}`
}

export function isPassword(password: string, hash: string): boolean {
  const [salt = '', key = ''] = hash.split('.')
  const typed = scryptSync(password, Buffer.from(salt, 'base64url'), KEY_LENGTH, COST)
  // Throws when the lengths differ, so the stored key must have 32 bytes.
  return timingSafeEqual(typed, Buffer.from(key, 'base64url'))
}

export function readableCode(length: number): string {
  return Array.from({ length }, () => READABLE[randomInt(READABLE.length)]).join('')
}

export function digits(length: number): string {
  // Stays text to keep leading zeros.
  return Array.from({ length }, () => randomInt(10)).join('')
}

export function makePassword(): string {
  return `${readableCode(4)}-${readableCode(4)}-${readableCode(4)}`.toLowerCase()
}
