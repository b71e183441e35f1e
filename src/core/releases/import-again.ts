import { applyWebUpdate } from '@/core/releases/register-service-worker'
import { showUpdateBanner } from '@/core/releases/update-banner'

const failedAddress = /https?:\/\/\S+/
const addressIn = (error: unknown) => (error instanceof Error ? failedAddress.exec(error.message)?.[0] : undefined)

/** As opposed to a fault of the module itself. Safari doesn't say what it couldn't load. */
const isLoadFailure = (error: unknown) => error instanceof Error && /\b(import|preload)/i.test(error.message)

/** A part of the client that didn't arrive. */
export class PartMissing extends Error {}

/** Only loading the page again brings it. */
export class PartStuck extends PartMissing {}

/** A new release has replaced it. */
export class PartGone extends PartStuck {}

/**
 * Offers the new release when the module's file is missing on the server, as opposed to out of reach; always throws.
 * A file that is there all the same failed earlier, and the browser remembers it.
 */
export async function failToLoad(error: unknown): Promise<never> {
  if (!isLoadFailure(error)) throw error
  const address = addressIn(error) ?? location.href
  const answer = navigator.onLine ? await fetch(address, { method: 'HEAD', cache: 'no-store' }).catch(() => null) : null
  if (answer?.ok) throw new PartStuck()
  if (answer?.status !== 404) throw new PartMissing()
  showUpdateBanner(applyWebUpdate)
  throw new PartGone()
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
