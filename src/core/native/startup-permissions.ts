import { openExternal } from '@/core/links/external-links'
import { nativeBridge } from '@/core/native/native-bridge'
import { site } from '@/core/site'
import { isRecord } from '@/core/records/read-values'
import { safeStorage } from '@/core/storage/safe-storage'
import { createSignal } from '@/kit/create-signal'

export type PermissionState = 'granted' | 'denied' | 'prompt' | 'unavailable'

export interface StartupPermissionSummary {
  notifications: PermissionState
  microphone: PermissionState
  nativePush: PermissionState
  nativeLocalNotifications: PermissionState
  checkedAt: string
}

interface NativePlugin {
  checkPermissions(): Promise<unknown>
  requestPermissions(): Promise<unknown>
  /** With the push service. */
  register(): Promise<void>
}

const ASKED_KEY = 'jebo_notifications_asked'
const SUMMARY_KEY = 'jebo_startup_permission_summary_v1'
const REFUSALS = ['NotAllowedError', 'PermissionDeniedError', 'SecurityError']

/** The state under `name` in a native plugin's answer. */
export function readNativeState(answer: unknown, name: string): PermissionState {
  const state = isRecord(answer) ? answer[name] : undefined
  return state === 'granted' || state === 'denied' || state === 'prompt' ? state : 'unavailable'
}

/** The browser's own pages on a kind of permission, the likeliest first. */
export function settingsPages(userAgent: string, section: string): string[] {
  const agent = userAgent.toLowerCase()
  const pages = {
    'edg/': `edge://settings/content/${section}`,
    'chrome/': `chrome://settings/content/${section}`,
    'firefox/': 'about:preferences#privacy',
  }
  return Object.entries(pages).flatMap(([mark, page]) => (agent.includes(mark) ? [page] : []))
}

function webState(permission: NotificationPermission): PermissionState {
  return permission === 'granted' || permission === 'denied' ? permission : 'prompt'
}

async function notifications(asks: boolean): Promise<PermissionState> {
  if (!('Notification' in window)) return 'unavailable'
  const known = webState(Notification.permission)
  if (!asks || known !== 'prompt') return known
  try {
    return webState(await Notification.requestPermission())
  } catch {
    return 'denied'
  }
}

async function checkMicrophone(): Promise<PermissionState> {
  try {
    const { state } = await navigator.permissions.query({ name: 'microphone' })
    return state
  } catch {
    return 'unavailable'
  }
}

async function microphone(asks: boolean): Promise<PermissionState> {
  if (!navigator.mediaDevices?.getUserMedia) return 'unavailable'
  const known = await checkMicrophone()
  if (!asks || known === 'granted' || known === 'denied') return known
  try {
    const capture = await navigator.mediaDevices.getUserMedia({ audio: true, video: false })
    for (const track of capture.getTracks()) track.stop()
    return 'granted'
  } catch (error) {
    return error instanceof Error && REFUSALS.includes(error.name) ? 'denied' : 'prompt'
  }
}

async function native(name: 'PushNotifications' | 'LocalNotifications', asks: boolean): Promise<PermissionState> {
  const bridge = nativeBridge()
  if (!bridge.isNative || !bridge.isPluginAvailable(name)) return 'unavailable'
  const isPush = name === 'PushNotifications'
  const read = (answer: unknown) => readNativeState(answer, isPush ? 'receive' : 'display')
  try {
    const plugin = bridge.registerPlugin<NativePlugin>(name)
    let state = read(await plugin.checkPermissions())
    if (!asks) return state
    if (state !== 'granted') state = read(await plugin.requestPermissions())
    if (isPush && state === 'granted') await plugin.register()
    return state
  } catch {
    return 'denied'
  }
}

async function requestStartupPermissions({
  requestNotificationPermission,
  requestMicrophonePermission,
}: {
  requestNotificationPermission?: boolean
  requestMicrophonePermission?: boolean
}): Promise<StartupPermissionSummary> {
  const asksToNotify = requestNotificationPermission === true
  const [web, voice, push, local] = await Promise.all([
    notifications(asksToNotify),
    microphone(requestMicrophonePermission === true),
    native('PushNotifications', asksToNotify),
    native('LocalNotifications', asksToNotify),
  ])
  const summary: StartupPermissionSummary = {
    notifications: web,
    microphone: voice,
    nativePush: push,
    nativeLocalNotifications: local,
    checkedAt: new Date().toISOString(),
  }
  safeStorage.local.writeJson(SUMMARY_KEY, summary)
  return summary
}

let running: Promise<StartupPermissionSummary> | null = null
const allowed = createSignal()

/** The player has just allowed notifications in this page. */
export const onNotificationsAllowed = allowed.listen

/** Asks once, however many callers ask at the same time. Call it from a press: browsers ignore or punish any other question. */
export function requestNotificationPermissions(): Promise<StartupPermissionSummary> {
  safeStorage.local.set(ASKED_KEY, 'true')
  running ??= requestStartupPermissions({ requestNotificationPermission: true })
    .then((summary) => {
      if (summary.notifications === 'granted') allowed.raise()
      return summary
    })
    .finally(() => {
      running = null
    })
  return running
}

/** The same, if this device was never asked. */
export function askForNotificationsOnce(): void {
  const mayAsk = 'Notification' in window && Notification.permission === 'default'
  if (mayAsk && safeStorage.local.get(ASKED_KEY) === null) void requestNotificationPermissions().catch(() => undefined)
}

async function openAppSettings(): Promise<void> {
  const bridge = nativeBridge()
  if (!bridge.isNative) return
  try {
    if (bridge.app.openSettings) await bridge.app.openSettings()
    else location.assign('app-settings:')
  } catch {
    // The person finds the settings by hand.
  }
}

/** Browsers hardly ever let a page open their settings: then the vendor's help shows the way. */
async function openSettings(section: 'notifications' | 'microphone', help: string): Promise<void> {
  if (nativeBridge().isNative) return openAppSettings()
  const opened = settingsPages(navigator.userAgent, section).some((page) => {
    try {
      return window.open(page, '_blank', 'noopener,noreferrer') !== null
    } catch {
      return false
    }
  })
  if (!opened) openExternal(help)
}

export const openNotificationSettings = () => openSettings('notifications', site.notificationHelp)
export const openMicrophoneSettings = () => openSettings('microphone', site.microphoneHelp)
