import { expect } from 'vitest'
import { WebSocket } from 'ws'
import type { Platform } from '../start'

export type Heard = Record<string, unknown> & { type: string }

/** A signed-in request to the platform, as the client sends it. */
export function callerOf(platform: Platform, userId: string) {
  const token = platform.world.sessions.start(userId)
  return async (method: string, path: string, body?: object) => {
    const response = await fetch(`${platform.url}/api${path}`, {
      method,
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
      body: body && JSON.stringify(body),
    })
    return { status: response.status, body: await response.json() }
  }
}

/** Somebody's window at a challenge, which keeps what it hears; a guest's without a user. */
export async function openRoom(platform: Platform, challengeId: string, userId?: string, isSpectator?: true) {
  const frames: Heard[] = []
  const socket = new WebSocket(`${platform.url.replace('http', 'ws')}/ws`)
  const send = (type: string, fields: object = {}) => socket.send(JSON.stringify({ type, challengeId, ...fields }))
  /** The next frame of that type; what came before it is forgotten. */
  const hears = async (type: string): Promise<Heard> => {
    await expect.poll(() => frames.some((frame) => frame.type === type), { timeout: 4000 }).toBe(true)
    const index = frames.findIndex((frame) => frame.type === type)
    return frames.splice(0, index + 1)[index] ?? { type }
  }
  const closed = new Promise<number>((resolve) => socket.once('close', resolve))
  socket.on('message', (data) => frames.push(JSON.parse(data.toString())))
  await new Promise((resolve) => socket.once('open', resolve))
  if (userId !== undefined) send('auth', { token: platform.world.sessions.start(userId) })
  send('join_challenge_game', { isSpectator })
  return { send, hears, frames, socket, closed }
}
