const OPENS = 'open-support-chat'

/** Any page may lead into the support chat. */
export const openSupportChat = (): void => void window.dispatchEvent(new Event(OPENS))

/** While the chat is open, no notification card repeats its answers. */
export const supportChat = { isOpen: false }

/** For the chat itself. */
export function onSupportChatAsked(open: () => void): () => void {
  window.addEventListener(OPENS, open)
  return () => window.removeEventListener(OPENS, open)
}
