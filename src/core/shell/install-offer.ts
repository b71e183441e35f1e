import { useSyncExternalStore } from 'react'
import { createSignal } from '@/kit/create-signal'

/** The browser's offer to install the client, which the type declarations don't know yet. */
interface InstallOffer extends Event {
  prompt: () => Promise<unknown>
  userChoice: Promise<{ outcome: string }>
}

const isInstallOffer = (event: Event): event is InstallOffer => 'prompt' in event && 'userChoice' in event

const changed = createSignal()
let offer: InstallOffer | null = null
let isInstalled = false

function take(next: { offer: InstallOffer | null; isInstalled?: boolean }): void {
  offer = next.offer
  isInstalled ||= next.isInstalled === true
  changed.raise()
}

function runsInstalled(): boolean {
  const isOnHomeScreen = 'standalone' in navigator && navigator.standalone === true
  return matchMedia('(display-mode: standalone)').matches || isOnHomeScreen || document.referrer.includes('android-app://')
}

/** The offer comes once, early, and on whatever page is open: it waits here for the one that uses it. */
export function keepInstallOffer(): void {
  if (runsInstalled()) return take({ offer: null, isInstalled: true })
  window.addEventListener('beforeinstallprompt', (event) => {
    event.preventDefault()
    if (isInstallOffer(event)) take({ offer: event })
  })
  window.addEventListener('appinstalled', () => take({ offer: null, isInstalled: true }))
}

/** Answers whether the player accepted. An offer serves once. */
async function promptInstall(): Promise<boolean> {
  const held = offer
  if (held === null) return false
  try {
    await held.prompt()
    const { outcome } = await held.userChoice
    take({ offer: null, isInstalled: outcome === 'accepted' })
    return outcome === 'accepted'
  } catch {
    take({ offer: null })
    return false
  }
}

export function usePwaInstall() {
  const hasOffer = useSyncExternalStore(changed.listen, () => offer !== null)
  const installed = useSyncExternalStore(changed.listen, () => isInstalled)
  const browser = navigator.userAgent.toLowerCase()
  return {
    isInstallable: hasOffer && !installed,
    isInstalled: installed,
    isIOS: /iphone|ipad|ipod/.test(browser),
    isAndroid: browser.includes('android'),
    promptInstall,
  }
}
