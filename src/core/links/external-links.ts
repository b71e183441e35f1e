/** An address on the web, or null: nothing that runs script or reads the device. */
export function safeExternalUrl(address: unknown): string | null {
  if (typeof address !== 'string' || address.trim() === '') return null
  if (!URL.canParse(address, location.origin)) return null
  const url = new URL(address, location.origin)
  return url.protocol === 'https:' || url.protocol === 'http:' ? url.href : null
}

/** Opens an address in a new window that knows nothing of this one. */
export function openExternal(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer')
}
