const failedAddress = /https?:\/\/\S+/

/**
 * Runs a dynamic import. Browsers remember a module that failed to load, so a repeated try
 * asks for it under a fresh address.
 */
export async function importAgain<T>(load: () => Promise<T>): Promise<T> {
  try {
    return await load()
  } catch (error) {
    const address = error instanceof Error ? failedAddress.exec(error.message)?.[0] : undefined
    if (address === undefined || !navigator.onLine) throw error
    const fresh = new URL(address)
    fresh.searchParams.set('again', String(Date.now()))
    const module: T = await import(/* @vite-ignore */ fresh.href)
    return module
  }
}
