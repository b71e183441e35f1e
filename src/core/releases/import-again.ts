import { applyWebUpdate } from '@/core/releases/register-service-worker'
import { showUpdateBanner } from '@/core/releases/update-banner'

const failedAddress = /https?:\/\/\S+/
const addressIn = (error: unknown) => (error instanceof Error ? failedAddress.exec(error.message)?.[0] : undefined)

/** As opposed to a fault of the module itself. Safari doesn't say what it couldn't load. */
const isLoadFailure = (error: unknown) => error instanceof Error && /\b(import|preload)/i.test(error.message)

/** A file of the client that didn't arrive: `ErrorBoundary` says what helps against each reason. */
export class FileMissing extends Error {
  constructor(readonly reason: 'no answer' | 'failed before' | 'replaced') {
    super()
  }
}

/** Finds out why a module didn't load, and throws that. Where a new release has replaced it, the release is offered. */
export async function failToLoad(error: unknown): Promise<never> {
  if (!isLoadFailure(error)) throw error
  const address = addressIn(error) ?? location.href
  const answer = navigator.onLine ? await fetch(address, { method: 'HEAD', cache: 'no-store' }).catch(() => null) : null
  if (answer?.ok) throw new FileMissing('failed before')
  if (answer?.status !== 404) throw new FileMissing('no answer')
  showUpdateBanner(applyWebUpdate)
  throw new FileMissing('replaced')
}

/**
 * Loads a module on which no other one builds. Some browsers remember a module that failed to load,
 * so the last try asks for it under a fresh address.
 */
export async function importAgain<T>(load: () => Promise<T>): Promise<T> {
  try {
    return await load().catch(load)
  } catch (error) {
    const address = addressIn(error)
    if (address === undefined || !navigator.onLine) throw error
    const fresh = new URL(address)
    fresh.searchParams.set('again', String(Date.now()))
    const again: Promise<T> = import(/* @vite-ignore */ fresh.href)
    return again.catch(failToLoad)
  }
}
