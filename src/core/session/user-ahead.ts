declare global {
  interface Window {
    /** Set by the start script (tools/load-ahead.ts), which asks while the client is still on its way. */
    userAhead?: { token: string; answer: Promise<Response | null> } | null
  }
}

/** The answer to "whose token is this?" that the start script has asked for already; it serves once, and that token alone. */
export async function takeUserAhead(token: string): Promise<Response | null> {
  const ahead = globalThis.window?.userAhead
  if (!ahead) return null
  window.userAhead = null
  return ahead.token === token ? ahead.answer : null
}
