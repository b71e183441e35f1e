import { createRoot } from 'react-dom/client'
import { App } from '@/app'
import { guardUnlock } from '@/core/notifications/chat-lock'
import '@/fonts.css'
import '@/styles.css'

export function drawClient(): void {
  guardUnlock()
  const root = document.getElementById('root')
  if (root === null) throw new Error('The entry page has no root element')
  createRoot(root).render(<App />)
}
