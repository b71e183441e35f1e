import { toast } from '@/kit/toast-manager'

const REPEATED_WITHIN = 2000

/** Shows a refusal, and the same one again only after two seconds: some servers repeat theirs many times. */
export function createErrorToast() {
  let last = { key: '', at: -Infinity }
  return function toastErrorOnce(title: string, text: string, code?: string | null): void {
    const description = text.trim()
    const key = `${code || 'unknown'}:${description}`
    const now = Date.now()
    if (description === '' || (key === last.key && now - last.at < REPEATED_WITHIN)) return
    last = { key, at: now }
    toast({ variant: 'destructive', title, description })
  }
}
