import type { PublicSettings } from '@/core/shell/app-settings'

const PUBLIC_SERVERS = ['stun:stun.l.google.com:19302', 'stun:stun1.l.google.com:19302']

function cleanUrls(urls: unknown): string | string[] {
  if (Array.isArray(urls)) return urls.map((url) => String(url).trim()).filter((url) => url !== '')
  return typeof urls === 'string' ? urls.trim() : ''
}

/** How two people's devices find each other, from the operator's settings. */
export function iceConfiguration(rtc: PublicSettings['rtc']): RTCConfiguration {
  const listed = Array.isArray(rtc?.iceServers) ? rtc.iceServers : []
  const iceServers = listed.flatMap((server) => {
    const urls = cleanUrls(server?.urls)
    if (urls.length === 0) return []
    const { username, credential } = server
    return [{ urls, ...(username && { username }), ...(credential && { credential }) }]
  })
  const policy = rtc?.iceTransportPolicy
  return {
    iceServers: iceServers.length > 0 ? iceServers : [{ urls: PUBLIC_SERVERS }],
    ...((policy === 'relay' || policy === 'all') && { iceTransportPolicy: policy }),
  }
}
