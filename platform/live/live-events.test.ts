/*
 * Presses a button of the page "/live" by HTTP and compares what a signed-in player and a guest
 * hear on their sockets.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { type Platform, startPlatform } from '../start'

let platform: Platform
beforeEach(async () => {
  platform = await startPlatform()
})
afterEach(() => platform.close())

/**
 * The array returned goes on filling as frames arrive. With a token it is handed out only after
 * "auth_success", so the event can't overtake the sign-in.
 */
async function listen(token?: string): Promise<string[]> {
  const types: string[] = []
  const socket = new WebSocket(`${platform.url.replace('http', 'ws')}/ws`)
  socket.on('message', (data) => types.push(JSON.parse(data.toString()).type))
  await new Promise((resolve) => socket.once('open', resolve))
  if (token === undefined) return types
  socket.send(JSON.stringify({ type: 'auth', token }))
  await expect.poll(() => types).toEqual(['auth_success'])
  return types
}

test('changed game settings reach players as a system event, and everybody as a frame of its own', async () => {
  const guest = await listen()
  const player = await listen(platform.world.sessions.start('u-101'))
  const body = new URLSearchParams({ user: 'u-101', event: 'Game settings changed' })
  await fetch(`${platform.url}/live`, { method: 'POST', body })
  await expect.poll(() => player).toEqual(['auth_success', 'system_event', 'game_config_changed'])
  // The guest sent no token and gets the shared frame without the system event.
  expect(guest).toEqual(['game_config_changed'])
})
