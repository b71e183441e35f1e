import { useQuery } from '@tanstack/react-query'
import { createContext, type ReactNode, useContext } from 'react'
import { earlyContent } from '@/core/api/early-answers'
import { fetchFromPlatform } from '@/core/api/fetch-from-platform'
import { isRecord } from '@/core/records/read-values'

export interface PublicSettings {
  sections?: Record<string, unknown>
  rtc?: {
    iceServers?: { urls: string | string[]; username?: string; credential?: string }[]
    iceTransportPolicy?: string
  }
}

interface AppSettings {
  settings: PublicSettings | null
  isLoading: boolean
  /** Only the boolean false switches a section off. */
  isSectionEnabled: (key: string) => boolean
}

const SETTINGS = '/api/settings/public'

const SettingsContext = createContext<AppSettings>({ settings: null, isLoading: true, isSectionEnabled: () => true })

async function readSettings(): Promise<PublicSettings> {
  // Refused settings hide nothing, and no page waits for another try.
  const response = await fetchFromPlatform(SETTINGS)
  return response.ok ? response.json() : { sections: {} }
}

function knownSettings(): PublicSettings | undefined {
  const known = earlyContent(SETTINGS)
  return isRecord(known) ? known : undefined
}

export function AppSettingsProvider({ children }: { children: ReactNode }) {
  const { data, isPending } = useQuery({
    queryKey: [SETTINGS],
    queryFn: readSettings,
    // Known at the first drawing, sections that are switched off don't show for a moment.
    initialData: knownSettings,
    initialDataUpdatedAt: 0,
    staleTime: 300_000,
  })
  const settings = data ?? null
  const isSectionEnabled = (key: string) => !isRecord(settings?.sections) || settings.sections[key] !== false
  return <SettingsContext value={{ settings, isLoading: isPending, isSectionEnabled }}>{children}</SettingsContext>
}

export function useAppSettings(): AppSettings {
  return useContext(SettingsContext)
}
