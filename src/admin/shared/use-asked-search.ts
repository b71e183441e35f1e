import { useState } from 'react'
import { useLocation, useSearch } from 'wouter'

/** The text of a page's search. A link or the way back may bring one along, which whoever types has left behind. */
export function useAskedSearch(): [text: string, change: (text: string) => void] {
  const asked = new URLSearchParams(useSearch()).get('q')
  const [path, navigate] = useLocation()
  const [text, setText] = useState(asked ?? '')
  const change = (next: string) => {
    setText(next)
    if (asked !== null) navigate(path, { replace: true, state: history.state })
  }
  return [text, change]
}
