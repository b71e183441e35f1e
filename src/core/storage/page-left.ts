let isLeft = false
globalThis.addEventListener?.('pagehide', () => (isLeft = true))
globalThis.addEventListener?.('pageshow', () => (isLeft = false))

/** A page that is reloaded gives its payments up in its last moment: the next one has to find their forms and tokens. */
export const isPageLeft = (): boolean => isLeft
