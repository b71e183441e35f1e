import { recordOf } from '@/core/records/read-values'

const ERROR_TYPES = ['error', 'challenge_error', 'chat_error']

/** Frames that carry a refusal. A refused login ("auth_error") is none of them: it ends the connection. */
export function isErrorFrame(type: unknown): boolean {
  return typeof type === 'string' && ERROR_TYPES.includes(type)
}

/** The message and the code of a refusal, which stand at the top of a frame or under `payload`. */
export function extractError(frame: unknown): { message: string; code: string | null } {
  const top = recordOf(frame)
  const payload = recordOf(top.payload)
  const text = (name: string) => [top[name], payload[name]].find((value) => typeof value === 'string' && value !== '')
  return { message: String(text('message') ?? ''), code: (text('code') as string | undefined) ?? null }
}
