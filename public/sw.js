const CACHE_VERSION = 'v9'
const STATIC_CACHE = `jebo-static-${CACHE_VERSION}`
const DYNAMIC_CACHE = `jebo-dynamic-${CACHE_VERSION}`
const RETRY_QUEUE = 'jebo-retry-queue'
const MAX_DYNAMIC = 150
const LOGO = '/icons/jebo-gaming-logo-192x192.png'

const PRECACHE = [
  '/',
  '/offline.html',
  '/offline.js',
  '/manifest.json',
  '/jebo-gaming-favicon.png',
  LOGO,
  '/icons/jebo-gaming-logo-512x512.png',
]
const ASSET_RE = /\.(js|css|png|jpg|jpeg|gif|svg|ico|woff|woff2|ttf|eot|webp|avif)$/i
const BYPASS = ['/api/', '/ws', '/socket.io', 'chrome-extension://', '/uploads/']
/** Stands before the visited addresses that the entry page may answer without a network. */
const VISITED = '/.visited'

const VIBRATE_PATTERNS = {
  urgent: [200, 80, 200, 80, 200, 80, 200],
  high: [200, 100, 200, 100, 200],
  normal: [150, 80, 150],
  low: [100],
}

self.addEventListener('install', (event) => event.waitUntil(precache()))
self.addEventListener('activate', (event) => event.waitUntil(takeOver()))

async function precache() {
  const cache = await caches.open(STATIC_CACHE)
  await cache.addAll(PRECACHE)
  await cache.addAll(await bundlesOf(await cache.match('/')))
}

/** The entry page opens offline only together with the bundles that it names: its own, and those that both frames start with. */
async function bundlesOf(entryPage) {
  const links = (await entryPage.text()).matchAll(/(?:src|href)="(\/assets\/[^"]+)"/g)
  return [...new Set(Array.from(links, ([, path]) => path))]
}

async function takeOver() {
  const names = await caches.keys()
  const outdated = names.filter((name) => name !== STATIC_CACHE && name !== DYNAMIC_CACHE)
  await Promise.all(outdated.map((name) => caches.delete(name)))
  // Firefox gives up the whole navigation when its preload fails, and the kept page never shows.
  const preload = self.registration.navigationPreload
  await (navigator.userAgent.includes('Firefox/') ? preload?.disable() : preload?.enable())
  await self.clients.claim()
  for (const client of await self.clients.matchAll({ type: 'window' })) {
    client.postMessage({ type: 'SW_UPDATED', version: CACHE_VERSION })
  }
}

self.addEventListener('fetch', (event) => {
  const { request } = event
  const url = new URL(request.url)
  if (request.method !== 'GET' || !url.protocol.startsWith('http')) return
  if (BYPASS.some((part) => url.href.includes(part))) return
  // Media players ask for ranges, which the cache can neither store nor cut out.
  if (request.headers.has('range')) return

  if (ASSET_RE.test(url.pathname)) event.respondWith(cacheFirstSWR(event, (response) => response.ok))
  else if (wantsPage(request)) event.respondWith(networkFirstNav(event))
  else event.respondWith(cacheFirstSWR(event, (response) => response.ok && response.type === 'basic'))
})

function wantsPage(request) {
  return request.mode === 'navigate' || (request.headers.get('accept') ?? '').includes('text/html')
}

async function cacheFirstSWR(event, mayStore) {
  const refreshed = fetchAndPut(event.request, mayStore)
  event.waitUntil(refreshed.then(({ stored }) => stored))
  const cached = await findCached(event.request)
  return cached ?? (await refreshed).response ?? new Response('Offline', { status: 503 })
}

async function fetchAndPut(request, mayStore) {
  const response = await fetch(request).catch(() => undefined)
  const stored = response && mayStore(response) && !isPrivate(response) ? store(request, response.clone()) : undefined
  return { response, stored }
}

const isPrivate = (response) => /private|no-store/i.test(response.headers.get('cache-control') ?? '')

async function store(request, response) {
  try {
    const cache = await caches.open(DYNAMIC_CACHE)
    await cache.put(request, response)
    await trimCache(cache, MAX_DYNAMIC)
  } catch {
    // A full or refused cache costs only the offline copy.
  }
}

async function trimCache(cache, maximum) {
  const oldestFirst = await cache.keys()
  const surplus = oldestFirst.slice(0, Math.max(0, oldestFirst.length - maximum))
  await Promise.all(surplus.map((request) => cache.delete(request)))
}

/** Refreshed copies lie in the dynamic cache, so it is asked before the copies made at installation. */
async function findCached(request, options) {
  const cache = await caches.open(DYNAMIC_CACHE)
  return (await cache.match(request, options)) ?? caches.match(request, options)
}

async function networkFirstNav(event) {
  const { request } = event
  try {
    const response = (await event.preloadResponse) ?? (await fetch(request))
    if (response.ok && !isPrivate(response)) event.waitUntil(keepEntryPage(request, response.clone()).catch(() => undefined))
    return response
  } catch {
    const { pathname } = new URL(request.url)
    const isKnown = pathname === '/' || (await caches.match(VISITED + pathname)) !== undefined
    return (
      (isKnown && (await caches.match('/'))) ||
      (await caches.match('/offline.html')) ||
      new Response('<h1>Offline</h1>', { headers: { 'Content-Type': 'text/html' } })
    )
  }
}

/**
 * Of all pages only the client's entry is kept, once, as the last visit brought it: with its bundles, and without the
 * query, which may carry a code. Other pages may have been written for one reader.
 */
async function keepEntryPage(request, response) {
  const text = await response.clone().text()
  if (!text.includes('id="root"')) return
  const { pathname } = new URL(request.url)
  const visits = await caches.open(DYNAMIC_CACHE)
  await visits.put(VISITED + pathname, new Response())
  const cache = await caches.open(STATIC_CACHE)
  const kept = await cache.match('/')
  if (kept === undefined || (await kept.text()) !== text) await putEntryPage(cache, response)
}

self.addEventListener('push', (event) => {
  const payload = readPush(event.data)
  const type = payload.notificationType || payload.type || 'system'
  const priority = payload.priority || 'normal'
  const now = Date.now()
  const shown = self.registration.showNotification(payload.title || 'JEBO', {
    body: payload.body || 'You have a new notification',
    icon: payload.icon || LOGO,
    badge: '/icons/jebo-gaming-logo-96x96.png',
    vibrate: VIBRATE_PATTERNS[priority] ?? VIBRATE_PATTERNS.normal,
    data: {
      url: payload.url || '/',
      dateOfArrival: now,
      primaryKey: payload.id || now,
      notificationType: type,
      priority,
      soundType: payload.soundType || type,
    },
    actions: payload.actions || [],
    tag: payload.tag || `jebo-${type}`,
    renotify: Boolean(payload.tag),
    requireInteraction: priority === 'urgent' || priority === 'high',
    silent: false,
    timestamp: now,
    dir: payload.dir || 'auto',
    lang: payload.lang || 'en',
  })
  event.waitUntil(shown)
})

function readPush(data) {
  if (!data) return {}
  try {
    return data.json() ?? {}
  } catch {
    return { body: data.text() }
  }
}

self.addEventListener('notificationclick', (event) => {
  event.notification.close()
  if (event.action !== 'dismiss') event.waitUntil(openTarget(event.notification.data ?? {}))
})

async function openTarget({ url, notificationType, soundType }) {
  const target = toOwnPath(url)
  const windows = await self.clients.matchAll({ type: 'window', includeUncontrolled: true })
  const open = windows.find((client) => 'focus' in client)
  if (!open) return self.clients.openWindow(target)

  open.postMessage({ type: 'NOTIFICATION_CLICK', url: target, notificationType, soundType })
  // A window that this worker doesn't control can't be navigated.
  const moved = await open.navigate(target).catch(() => null)
  return moved ? moved.focus() : self.clients.openWindow(target)
}

/** The address as a path of this site, or "/" when it leads anywhere else. */
function toOwnPath(address) {
  const text = typeof address === 'string' ? address.trim() : ''
  if (/^(\/\/|\\\\)/.test(text)) return '/'
  let url
  try {
    url = new URL(text, self.location.origin)
  } catch {
    return '/'
  }
  const path = url.pathname + url.search + url.hash
  return url.origin === self.location.origin && path.startsWith('/') && !path.startsWith('//') ? path : '/'
}

self.addEventListener('message', (event) => {
  const message = event.data
  switch (message?.type) {
    case 'SHOW_NOTIFICATION':
      event.waitUntil(self.registration.showNotification(message.title, message.options))
      break
    case 'SKIP_WAITING':
      self.skipWaiting()
      break
    case 'GET_VERSION':
      event.source.postMessage({ type: 'SW_VERSION', version: CACHE_VERSION })
      break
    case 'SIGNED_OUT':
      event.waitUntil(forgetPlayer())
      break
    case 'CLEAR_CACHE':
      event.waitUntil(caches.keys().then((names) => Promise.all(names.map((name) => caches.delete(name)))))
      break
  }
})

/** What the last player saw is nobody else's business: only the client's own files stay. */
async function forgetPlayer() {
  for (const notification of await self.registration.getNotifications()) notification.close()
  const cache = await caches.open(DYNAMIC_CACHE)
  const foreign = (await cache.keys()).filter(({ url }) => !/^\/(assets|icons)\//.test(new URL(url).pathname))
  await Promise.all(foreign.map((request) => cache.delete(request)))
}

self.addEventListener('periodicsync', (event) => {
  if (event.tag === 'jebo-content-sync') event.waitUntil(refreshEntryPage())
  if (event.tag === 'jebo-cache-refresh') event.waitUntil(refreshPrecache())
})

async function refreshEntryPage() {
  try {
    const health = await fetch('/api/health')
    if (!health.ok) return
    await putEntryPage(await caches.open(STATIC_CACHE), await fetch('/'))
  } catch {
    // Offline: the next round comes by itself.
  }
}

/** The bundles come first, so that a broken connection leaves the old page, which still has its own until then. */
async function putEntryPage(cache, response) {
  if (!response.ok) return
  const bundles = await bundlesOf(response.clone())
  await cache.addAll(bundles)
  await cache.put('/', response)
  const current = [...PRECACHE, ...bundles]
  const outdated = (await cache.keys()).filter(({ url }) => !current.includes(new URL(url).pathname))
  await Promise.all(outdated.map((request) => cache.delete(request)))
}

async function refreshPrecache() {
  const cache = await caches.open(STATIC_CACHE)
  const refresh = async (path) => {
    const response = await fetch(path, { cache: 'no-cache' })
    if (path === '/') await putEntryPage(cache, response)
    else if (response.ok) await cache.put(path, response)
  }
  await Promise.allSettled(PRECACHE.map(refresh))
}

self.addEventListener('sync', (event) => {
  if (event.tag === RETRY_QUEUE) event.waitUntil(resendQueued())
})

async function resendQueued() {
  const queue = await caches.open(RETRY_QUEUE)
  const resend = async (request) => {
    const response = await fetch(request)
    if (response.ok) await queue.delete(request)
  }
  await Promise.allSettled((await queue.keys()).map(resend))
}
