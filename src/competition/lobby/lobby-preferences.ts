import { type StakePreset, stakePresets } from '@/competition/lobby/lobby-lists'
import { isRecord } from '@/core/records/read-values'
import { safeStorage } from '@/core/storage/safe-storage'

const KEY = 'jebo_lobby_preferences'

export const lobbyTabs = ['yours', 'open', 'live'] as const
export type LobbyTab = (typeof lobbyTabs)[number]

interface LobbyPreferences {
  selectedGame: string | null
  /** Null for one that exists no longer. */
  stakePreset: StakePreset | null
  defaultTab: LobbyTab
}

const oneOf = <Choice extends string>(choices: readonly Choice[], value: unknown) => choices.find((choice) => choice === value)

function readLobbyPreferences(): LobbyPreferences {
  const { selectedGame, stakePreset = 'all', defaultTab } = safeStorage.local.readJson(KEY, isRecord) ?? {}
  return {
    selectedGame: typeof selectedGame === 'string' && selectedGame !== '' ? selectedGame : null,
    stakePreset: typeof stakePreset === 'string' ? (oneOf(stakePresets, stakePreset) ?? null) : 'all',
    defaultTab: oneOf(lobbyTabs, defaultTab) ?? 'open',
  }
}

export function saveLobbyPreferences(changed: Partial<LobbyPreferences>): void {
  safeStorage.local.writeJson(KEY, { ...readLobbyPreferences(), ...changed })
}

/** How the lobby opens: as a link asks, else as it was left. */
export function openingView(query: string): LobbyPreferences & { askedGame: string | null } {
  const kept = readLobbyPreferences()
  const asked = new URLSearchParams(query)
  return {
    ...kept,
    askedGame: asked.get('game') || null,
    defaultTab: oneOf(lobbyTabs, asked.get('tab')) ?? kept.defaultTab,
  }
}
