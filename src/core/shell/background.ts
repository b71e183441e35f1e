import { handleAppUrlOpen } from '@/core/native/deep-links'
import { nativeBridge } from '@/core/native/native-bridge'
import { ignoreHeldEnter } from '@/core/helpers/keyboard'
import { registerServiceWorker, reloadOnNewController } from '@/core/releases/register-service-worker'
import { watchReleases } from '@/core/releases/release-watcher'

/** What runs beside the pages for as long as the page lives. */
export function startBackground(): void {
  ignoreHeldEnter()
  if (import.meta.env.DEV) void import('@/core/shell/resting-presses')
  if ('serviceWorker' in navigator) {
    reloadOnNewController()
    registerServiceWorker()
  }
  void watchReleases()
  const bridge = nativeBridge()
  if (bridge.isNative) bridge.app.addUrlListener(handleAppUrlOpen)
}
