import { keepPreviousData, queryOptions } from '@tanstack/react-query'
import { Cloud, Code, FileArchive, GitBranch, Globe, type LucideIcon, Plug, Smartphone } from 'lucide-react'
import { readSettings, storedNumber, storedText } from '@/admin/shared/read-settings'
import { isRecord, numberOf, type Read, readList, readText, recordOf, textOf } from '@/core/records/read-values'
import { capitalised } from '@/core/helpers/capitalised'

export const EXTERNAL_GAMES = '/api/admin/external-games'

export const integrationTypes: Readonly<Record<string, { label: string; text: string; icon: LucideIcon }>> = {
  zip_upload: { label: '📦 ZIP Upload', text: 'Upload ZIP file with game files', icon: FileArchive },
  external_url: { label: '🌐 External URL', text: 'Game hosted on external server', icon: Globe },
  html_embed: { label: '📝 HTML Embed', text: 'Paste raw HTML/JS code', icon: Code },
  cdn_assets: { label: '☁️ CDN Assets', text: 'Game files on CDN', icon: Cloud },
  api_bridge: { label: '🔌 API Bridge', text: 'Server-to-server API', icon: Plug },
  git_repo: { label: '📂 Git Repository', text: 'Pull from Git repo', icon: GitBranch },
  pwa_app: { label: '📱 PWA App', text: 'Progressive Web App', icon: Smartphone },
}

export const gameCategories = [
  'arcade',
  'puzzle',
  'card',
  'board',
  'sports',
  'casino',
  'action',
  'strategy',
  'trivia',
  'educational',
  'simulation',
  'racing',
].map((value) => ({ value, label: capitalised(value) }))

const texts = {
  nameEn: '',
  nameAr: '',
  descriptionEn: '',
  descriptionAr: '',
  category: 'arcade',
  integrationType: 'zip_upload',
  externalUrl: '',
  htmlContent: '',
  gitRepoUrl: '',
  gitBranch: 'main',
  apiEndpoint: '',
  apiSecret: '',
  entryFile: 'index.html',
  iconUrl: '',
  thumbnailUrl: '',
  accentColor: '#6366f1',
  orientation: 'both',
  minBet: '0.00',
  maxBet: '100.00',
  sandboxPermissions: 'allow-scripts allow-same-origin',
  developerName: '',
  developerUrl: '',
  version: '1.0.0',
}
const numbers = { minPlayers: 1, maxPlayers: 1, sortOrder: 0 }
const switches = { isFreeToPlay: true, hasInGameCurrency: false, enableOffline: false }

export type TextField = keyof typeof texts
export type NumberField = keyof typeof numbers
export type SwitchField = keyof typeof switches
export type ExternalGameInput = Record<TextField, string> & Record<NumberField, number> & Record<SwitchField, boolean>

export const emptyGame: ExternalGameInput = { ...texts, ...numbers, ...switches }

function readGame(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    slug: textOf(value.slug),
    status: textOf(value.status),
    playCount: numberOf(value.playCount),
    totalSizeBytes: numberOf(value.totalSizeBytes),
    input: {
      ...readSettings(value, texts, storedText),
      ...readSettings(value, numbers, storedNumber),
      ...readSettings(value, switches, (stored) => stored === true),
    },
  }
}

export type ExternalGame = Read<typeof readGame>

export interface GameFilters {
  search: string
  category: string
  integration: string
}

export const allGames: GameFilters = { search: '', category: 'all', integration: 'all' }

/** The server filters; what isn't chosen stays out of the request. */
export const externalGamesQuery = ({ search, category, integration }: GameFilters) =>
  queryOptions({
    queryKey: [
      EXTERNAL_GAMES,
      {
        ...(search !== '' && { search }),
        ...(category !== 'all' && { category }),
        ...(integration !== 'all' && { integration }),
      },
    ],
    placeholderData: keepPreviousData,
    select: (answer: unknown) => readList(answer, readGame),
  })

export const gameStatsQuery = (id: string) =>
  queryOptions({
    queryKey: [EXTERNAL_GAMES, id, 'stats'],
    select: (answer: unknown) => {
      const stats = recordOf(recordOf(answer).stats)
      const money = (name: string) => `$${numberOf(stats[name]).toFixed(2)}`
      return [
        { label: 'Total Sessions', value: numberOf(stats.totalSessions) },
        { label: 'Completed', value: numberOf(stats.completedSessions) },
        { label: 'Unique Players', value: numberOf(stats.uniquePlayers) },
        { label: 'Avg Score', value: numberOf(stats.avgScore) },
        { label: 'Total Bets', value: money('totalBets') },
        { label: 'Total Payouts', value: money('totalWins') },
      ]
    },
  })

export function formatPackageSize(bytes: number): string {
  if (bytes === 0) return '—'
  if (bytes < 1024) return `${bytes} B`
  return bytes < 1024 ** 2 ? `${(bytes / 1024).toFixed(1)} KB` : `${(bytes / 1024 ** 2).toFixed(1)} MB`
}
