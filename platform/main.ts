/*
 * Starts the platform from the command line: it insists on a built client, looks for a free port,
 * prints the address and the accounts, and closes on a signal.
 */
import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { introduction } from './introduction'
import { type Platform, startPlatform } from './start'

const client = fileURLToPath(new URL('../dist', import.meta.url))

function isTaken(error: unknown): boolean {
  return error instanceof Error && 'code' in error && error.code === 'EADDRINUSE'
}

/**
 * Goes up one port at a time, so 4400 taken means 4401 next; any other error ends the start.
 */
async function startFrom(port: number): Promise<Platform> {
  try {
    return await startPlatform({ port, client, seed: Date.now(), compresses: true })
  } catch (error) {
    if (!isTaken(error)) throw error
    console.log(`Port ${port} is taken, trying ${port + 1}.`)
    return startFrom(port + 1)
  }
}

if (!existsSync(client)) {
  console.error('The client is not built yet: run "npm run build" first.')
  process.exit(1)
}

/**
 * A PORT that is absent, no number or 0 gives 4400.
 */
const platform = await startFrom(Number(process.env.PORT) || 4400)
console.log(`\nJEBO is ready: ${platform.url}`)
console.log(introduction(platform.accounts))

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void platform.close().then(() => process.exit(0)))
}
