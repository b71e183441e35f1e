import type { Page } from '@playwright/test'

interface ShellCall {
  name: string
  options: { url?: string } | undefined
}

interface PlayedShell {
  calls: ShellCall[]
  openAddress(url: string): void
}

declare global {
  interface Window {
    playedShell: PlayedShell
  }
}

interface ShellOptions {
  platform?: 'android' | 'ios'
  version?: string
  /** What the plugins answer, by "Plugin.operation"; a plugin without an answer here isn't installed. */
  answers?: Record<string, unknown>
}

/** Opens the page's client inside the app: the shell's own object is there, with plugins that answer as told. */
export async function playShell(page: Page, { platform = 'android', version = '1.0.0', answers }: ShellOptions = {}) {
  // Answers given by the test come last and so replace the defaults. The keys also decide which
  // plugins exist: these three alone make App and Browser.
  const everyAnswer: Record<string, unknown> = {
    'App.getInfo': { version },
    'Browser.open': null,
    'Browser.close': null,
    ...answers,
  }
  // Has to be set before the page is opened. The function is sent to the page as text, so it sees
  // nothing but the values passed to it.
  await page.addInitScript(
    ({ platform, answers }) => {
      const calls: ShellCall[] = []
      const addressListeners: ((event: { url: string }) => void)[] = []
      const operations = Object.keys(answers).map((name) => name.split('.'))
      const plugins = [...new Set(operations.map(([plugin]) => plugin))]
      const bridge = { postMessage: () => undefined }
      const Capacitor = {
        PluginHeaders: plugins.map((plugin) => ({
          name: plugin,
          methods: [
            { name: 'addListener', rtype: 'callback' },
            ...operations.filter(([owner]) => owner === plugin).map(([, name]) => ({ name, rtype: 'promise' })),
          ],
        })),
        nativePromise: async (plugin: string, operation: string, options: ShellCall['options']) => {
          const name = `${plugin}.${operation}`
          // Recorded before it is answered, so calls count even where the answer is null.
          calls.push({ name, options })
          return answers[name]
        },
        nativeCallback: (
          _plugin: string,
          _operation: string,
          { eventName }: { eventName: string },
          listener: (event: { url: string }) => void,
        ) => {
          // Listeners for other events are accepted but not kept, and so never called.
          if (eventName === 'appUrlOpen') addressListeners.push(listener)
          return eventName
        },
      }
      // Capacitor tells the platform by these objects: androidBridge means Android, the webkit
      // handler iOS.
      const marks = platform === 'android' ? { androidBridge: bridge } : { webkit: { messageHandlers: { bridge } } }
      const openAddress = (url: string) => addressListeners.forEach((listener) => listener({ url }))
      Object.assign(window, marks, { Capacitor, playedShell: { calls, openAddress } })
    },
    { platform, answers: everyAnswer },
  )
  return {
    // The record lives in the page, so each load starts it empty.
    calls: (name: string) =>
      page.evaluate((wanted) => window.playedShell.calls.filter((call) => call.name === wanted), name),
    openAddress: (url: string) => page.evaluate((address) => window.playedShell.openAddress(address), url),
  }
}
