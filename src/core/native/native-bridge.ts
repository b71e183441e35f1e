import { openExternal } from '@/core/links/external-links'

/** What the client uses of the native shell. In a browser only `browser` does something. */
export interface NativeBridge {
  isNative: boolean
  /** "android", "ios" or "web". */
  platform: string
  isPluginAvailable(name: string): boolean
  app: {
    installedVersion(): Promise<string>
    /** Tells of every app address that is opened, the one that started the app included. */
    addUrlListener(listener: (event: { url: string }) => void): void
    /** Null where the shell can't open the app's settings page. */
    openSettings: (() => Promise<void>) | null
  }
  browser: {
    open(address: { url: string }): Promise<void>
    close(): Promise<void>
  }
  /** A plugin answers every property with a function, `then` too: never return one from an async function. */
  registerPlugin<Plugin extends object>(name: string): Plugin
}

function onlyInTheApp(): never {
  throw new Error('Only available in the app')
}

const browserBridge: NativeBridge = {
  isNative: false,
  platform: 'web',
  isPluginAvailable: () => false,
  app: {
    installedVersion: async () => onlyInTheApp(),
    addUrlListener: () => undefined,
    openSettings: null,
  },
  browser: {
    open: async ({ url }) => openExternal(url),
    close: async () => undefined,
  },
  registerPlugin: onlyInTheApp,
}

let bridge = browserBridge

export const nativeBridge = (): NativeBridge => bridge

/** Connects to the shell that the page runs in; in a browser there is none, and nothing is loaded. */
export async function startNativeBridge(): Promise<void> {
  if (!('Capacitor' in window)) return
  try {
    const { connectShell } = await import('@/core/native/native-shell')
    bridge = connectShell() ?? browserBridge
  } catch {
    // The client works without the shell's extras.
  }
}
