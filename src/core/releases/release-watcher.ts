import { fetchFromPlatform } from '@/core/api/fetch-from-platform'
import { nativeBridge } from '@/core/native/native-bridge'
import { compareVersions } from '@/core/releases/compare-versions'
import { applyWebUpdate } from '@/core/releases/register-service-worker'
import { showForceUpdateGate, showUpdateBanner } from '@/core/releases/update-banner'
import { type Read, recordOf, shownText } from '@/core/records/read-values'

const CHECK_EVERY = 60_000

function readRelease(answer: unknown) {
  const release = recordOf(recordOf(answer).release)
  const info = {
    webVersion: shownText(release.webVersion),
    releasedAt: shownText(release.releasedAt),
    nativeLatestVersion: shownText(release.nativeLatestVersion) || null,
    nativeUpdateUrlAndroid: shownText(release.nativeUpdateUrlAndroid) || null,
    nativeUpdateUrlIos: shownText(release.nativeUpdateUrlIos) || null,
    forceNativeUpdate: release.forceNativeUpdate === true,
  }
  return info.webVersion === '' ? null : info
}

type ReleaseInfo = Read<typeof readRelease>

async function fetchReleaseInfo(): Promise<ReleaseInfo | null> {
  try {
    // Past every cache: a kept answer would hide the new release.
    const response = await fetchFromPlatform('/api/release', { cache: 'no-store', headers: { Pragma: 'no-cache' } })
    return response.ok ? readRelease(await response.json()) : null
  } catch {
    return null
  }
}

function storeAddress(release: ReleaseInfo): string | null {
  const { isNative, platform } = nativeBridge()
  if (!isNative) return null
  if (platform === 'android') return release.nativeUpdateUrlAndroid
  return platform === 'ios' ? release.nativeUpdateUrlIos : null
}

let announcedNativeVersion: string | null = null

async function checkNativeUpdate(release: ReleaseInfo): Promise<void> {
  const { nativeLatestVersion } = release
  const url = storeAddress(release)
  if (nativeLatestVersion === null || url === null) return
  try {
    const { app, browser } = nativeBridge()
    if (compareVersions(await app.installedVersion(), nativeLatestVersion) >= 0) return
    const openStore = () => void browser.open({ url }).catch(() => undefined)
    const isNews = nativeLatestVersion !== announcedNativeVersion
    announcedNativeVersion = nativeLatestVersion
    if (release.forceNativeUpdate) showForceUpdateGate(openStore)
    else if (isNews) showUpdateBanner(openStore)
  } catch {
    // The next reading of the release asks again.
  }
}

/** Tells of new releases of the client and of the app for as long as the page lives. */
export async function watchReleases(): Promise<void> {
  let running: string | undefined
  let announced: string | undefined

  async function look(): Promise<void> {
    const release = await fetchReleaseInfo()
    if (release === null) return
    running ??= release.webVersion
    if (release.webVersion !== running && release.webVersion !== announced) {
      announced = release.webVersion
      showUpdateBanner(applyWebUpdate)
    }
    await checkNativeUpdate(release)
  }

  await look()
  setInterval(look, CHECK_EVERY)
}
