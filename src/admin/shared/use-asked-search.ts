import { useState } from 'react'
import { useLocation, useSearch } from 'wouter'

/** The text of a page's search, which a link can bring along as "?q=". Once somebody types, it leaves the address. */
export function useAskedSearch(): [text: string, change: (text: string) => void] {
  const asked = new URLSearchParams(useSearch()).get('q')
  const [path, navigate] = useLocation()
  const [held, hold] = useState({ asked, text: asked ?? '' })
  if (held.asked !== asked) hold({ asked, text: asked ?? '' })
  const change = (text: string) => {
    hold({ asked: null, text })
    if (asked !== null) navigate(path, { replace: true, state: history.state })
  }
  return [held.text, change]
}
