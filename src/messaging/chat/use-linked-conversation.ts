import { useEffect, useEffectEvent } from 'react'

/** The player whom the address names: "/chat?user=<id>". Over another page the address speaks of something else. */
function linkedUser(): string | null {
  if (!location.pathname.startsWith('/chat')) return null
  return new URLSearchParams(location.search).get('user')?.trim() || null
}

/** Opens the conversation that a link leads to, also while the chat is already there. */
export function useLinkedConversation(onOpen: (otherUserId: string) => void): void {
  const open = useEffectEvent(onOpen)
  useEffect(() => {
    let followed: string | null = null
    const follow = () => {
      followed = linkedUser()
      if (followed !== null) open(followed)
    }
    // "Back" also closes what lies above the page, and the address stays.
    const followBack = () => linkedUser() !== followed && follow()
    follow()
    window.addEventListener('pushState', follow)
    window.addEventListener('popstate', followBack)
    return () => {
      window.removeEventListener('pushState', follow)
      window.removeEventListener('popstate', followBack)
    }
  }, [])
}
