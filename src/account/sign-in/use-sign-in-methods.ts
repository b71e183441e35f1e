import { useEffect, useState } from 'react'
import { type AuthSettings, readSocialPlatforms, type SocialPlatform } from '@/account/sign-in/auth-settings'
import { earlyContent } from '@/core/api/early-answers'
import { fetchFromPlatform } from '@/core/api/fetch-from-platform'
import { isRecord } from '@/core/records/read-values'

const POLL = 10_000

/** Hands over the answer; a failed read changes nothing and says nothing. */
async function read(path: string, signal: AbortSignal, take: (answer: unknown) => void): Promise<void> {
  // Without a token: an expired one would be refused.
  const response = await fetchFromPlatform(path, { signal }).catch(() => null)
  const answer: unknown = response?.ok ? await response.json().catch(() => undefined) : undefined
  if (answer !== undefined && !signal.aborted) take(answer)
}

function knownSettings(): AuthSettings | null {
  const settings = earlyContent('/api/auth/settings')
  return isRecord(settings) ? settings : null
}

/** The sign-in methods that the operator offers right now. */
export function useSignInMethods() {
  const [settings, setSettings] = useState(knownSettings)
  const [platforms, setPlatforms] = useState<SocialPlatform[]>(() => readSocialPlatforms(earlyContent('/api/social-platforms')))

  useEffect(() => {
    const unmounted = new AbortController()
    const readBoth = () => {
      void read('/api/auth/settings', unmounted.signal, (answer) => {
        if (isRecord(answer)) setSettings(answer)
      })
      void read('/api/social-platforms', unmounted.signal, (answer) => setPlatforms(readSocialPlatforms(answer)))
    }
    readBoth()
    const timer = setInterval(readBoth, POLL)
    return () => {
      clearInterval(timer)
      unmounted.abort()
    }
  }, [])

  return { settings, platforms }
}
