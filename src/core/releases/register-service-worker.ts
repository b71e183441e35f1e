import { showUpdateBanner } from '@/core/releases/update-banner'

const CHECK_EVERY = 60_000
const HOUR = 3_600_000
const LONGEST_CHANGE = 5000
const FILES_SETTLE = 1000

interface PeriodicSync {
  register(tag: string, options: { minInterval: number }): Promise<void>
}

let registration: ServiceWorkerRegistration | null = null
/** Whether the next change of the controlling worker means a new release, and not the first installation. */
let reloadsOnChange = false

/** Brings in the new release: through its worker when that one waits, else by loading the page again. */
export function applyWebUpdate(): void {
  const waiting = registration?.waiting
  if (!waiting) return location.reload()
  reloadsOnChange = true
  waiting.postMessage({ type: 'SKIP_WAITING' })
  // The new worker may have to wait for a request that the old one still answers. The press is answered meanwhile.
  setTimeout(() => location.reload(), LONGEST_CHANGE)
}

function cameDirectly(entry: PerformanceEntry): boolean {
  // Requests made by hand are left out: the ones below would call for themselves.
  if (!(entry instanceof PerformanceResourceTiming) || entry.workerStart > 0 || entry.initiatorType === 'fetch') return false
  const { origin, pathname } = new URL(entry.name)
  return origin === location.origin && /^\/(assets|icons)\//.test(pathname)
}

/** A first visit loads its files past the worker. They go through it once, or the next visit would need a network. */
function keepLoadedFiles(): void {
  const observer = new PerformanceObserver(async (list) => {
    // One after the other: all at once, they would hold up the first press.
    for (const { name } of list.getEntries().filter(cameDirectly)) {
      await fetch(name, { cache: 'force-cache' }).catch(() => undefined)
    }
  })
  observer.observe({ type: 'resource', buffered: true })
}

/** A first visit goes on undisturbed while its worker takes over. */
export function reloadOnNewController(): void {
  const workers = navigator.serviceWorker
  reloadsOnChange = workers.controller !== null
  workers.addEventListener('controllerchange', function follow() {
    if (!reloadsOnChange) {
      reloadsOnChange = true
      // They come from the browser's own cache, and whoever leaves soon can start without a network the next time.
      return setTimeout(keepLoadedFiles, FILES_SETTLE)
    }
    workers.removeEventListener('controllerchange', follow)
    // Another window has asked for the new release: in this one a running match goes on, and the player reloads after it.
    if (document.documentElement.dataset.match === undefined) location.reload()
    else showUpdateBanner(applyWebUpdate)
  })
}

function announceInstalledWorker(worker: ServiceWorker): void {
  worker.addEventListener('statechange', () => {
    if (worker.state === 'installed' && navigator.serviceWorker.controller !== null) showUpdateBanner(applyWebUpdate)
  })
}

async function keepContentFresh(worker: ServiceWorkerRegistration & { periodicSync: PeriodicSync }): Promise<void> {
  // The browser's type declarations don't know this permission yet.
  const name = 'periodic-background-sync' as PermissionName
  const { state } = await navigator.permissions.query({ name })
  if (state !== 'granted') return
  await worker.periodicSync.register('jebo-content-sync', { minInterval: 12 * HOUR })
  await worker.periodicSync.register('jebo-cache-refresh', { minInterval: 24 * HOUR })
}

function syncsPeriodically(
  worker: ServiceWorkerRegistration,
): worker is ServiceWorkerRegistration & { periodicSync: PeriodicSync } {
  return 'periodicSync' in worker
}

async function register(): Promise<void> {
  const worker = await navigator.serviceWorker.register('/sw.js', { scope: '/' }).catch(() => undefined)
  if (worker === undefined) return
  registration = worker
  setInterval(() => worker.update().catch(() => undefined), CHECK_EVERY)
  worker.addEventListener('updatefound', () => {
    if (worker.installing) announceInstalledWorker(worker.installing)
  })
  if (syncsPeriodically(worker)) keepContentFresh(worker).catch(() => undefined)
}

export function registerServiceWorker(): void {
  if (import.meta.env.DEV) return
  if (document.readyState === 'complete') void register()
  else window.addEventListener('load', () => void register(), { once: true })
}
