import { App } from '@capacitor/app'
import { Browser } from '@capacitor/browser'
import { Capacitor } from '@capacitor/core'
import type { NativeBridge } from '@/core/native/native-bridge'
import { readList, recordOf } from '@/core/records/read-values'

/** Some shells add an operation to the app plugin that its own types don't know. */
const app: typeof App & { openSettings?: () => Promise<void> } = App

/** Plugin objects answer to every name, so what a plugin really offers stands in its header alone. */
function offers(pluginName: string, method: string): boolean {
  const header = readList(Reflect.get(Capacitor, 'PluginHeaders'), recordOf).find(({ name }) => name === pluginName)
  return readList(header?.methods, recordOf).some(({ name }) => name === method)
}

function createRegistry() {
  const plugins = new Map<string, object>()
  return <Plugin extends object>(name: string): Plugin => {
    const plugin = plugins.get(name) ?? Capacitor.registerPlugin<Plugin>(name)
    plugins.set(name, plugin)
    return plugin as Plugin
  }
}

/** The bridge of the Android or iOS shell, or null outside of them. */
export function connectShell(): NativeBridge | null {
  if (!Capacitor.isNativePlatform()) return null
  const registerPlugin = createRegistry()
  return {
    isNative: true,
    platform: Capacitor.getPlatform(),
    isPluginAvailable: (name) => Capacitor.isPluginAvailable(name),
    app: {
      installedVersion: async () => (await app.getInfo()).version,
      addUrlListener: (listener) => void app.addListener('appUrlOpen', listener),
      openSettings: offers('App', 'openSettings') ? (app.openSettings ?? null) : null,
    },
    browser: {
      open: (address) => Browser.open(address),
      close: () => Browser.close(),
    },
    registerPlugin,
  }
}
