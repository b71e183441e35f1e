import { applyWebUpdate } from '@/core/loading/register-service-worker'
import { showUpdateBanner } from '@/core/loading/update-banner'

const failedAddress = /https?:\/\/\S+/
const addressIn = (error: unknown) => (error instanceof Error ? failedAddress.exec(error.message)?.[0] : undefined)

/** Only loading the page again brings this part of the client. */
export class PartStuck extends Error {}

/** A part that a new release has replaced. */
export class PartGone extends PartStuck {}

/**
 * Offers the new release when the module's file is missing on the server, as opposed to out of reach; always throws.
 * A file that is there all the same failed earlier, and the browser remembers it.
 */
export async function failToLoad(error: unknown): Promise<never> {
  const address = addressIn(error)
  const answer = address && navigator.onLine ? await fetch(address, { method: 'HEAD', cache: 'no-store' }).catch(() => null) : null
  if (answer?.ok) throw new PartStuck(String(error))
  if (answer?.status !== 404) throw error
  showUpdateBanner(applyWebUpdate)
  throw new PartGone('A new release has replaced this part.')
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
