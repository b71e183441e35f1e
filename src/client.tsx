import { startTransition } from 'react'
import { createRoot } from 'react-dom/client'
import { App } from '@/app'
import { guardUnlock } from '@/core/notifications/chat-lock'
import '@/fonts.css'
import '@/styles.css'

export function drawClient(): void {
  guardUnlock()
  const root = document.getElementById('root')
  if (root === null) throw new Error('The entry page has no root element')
  // Drawn in slices, between which the phone answers.
  startTransition(() => createRoot(root).render(<App />))
}
