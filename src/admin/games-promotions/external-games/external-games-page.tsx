import { useQuery } from '@tanstack/react-query'
import { BookOpen, Gamepad2, Plus } from 'lucide-react'
import { useState } from 'react'
import { ExternalGameActions } from '@/admin/games-promotions/external-games/external-game-actions'
import {
  allGames,
  type ExternalGame,
  externalGamesQuery,
  formatPackageSize,
  gameCategories,
  gameStatsQuery,
  integrationTypes,
} from '@/admin/games-promotions/external-games/external-game-reads'
import { GameFields } from '@/admin/games-promotions/external-games/game-fields'
import { SdkDocs } from '@/admin/games-promotions/external-games/sdk-docs'
import { EnglishPage } from '@/admin/shared/page-language'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { safeExternalUrl } from '@/core/links/external-links'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { type Column, DataTable } from '@/kit/data-table'
import { IconSlot } from '@/kit/icon-slot'
import { IconTile } from '@/kit/icon-tile'
import { Page, PageHeader, StatTile, StatTiles } from '@/kit/page'
import { SearchField } from '@/kit/search-field'
import { Select } from '@/kit/select'

const columns: Column<ExternalGame>[] = [
  {
    label: 'Game',
    phone: 'title',
    cell: ({ slug, input }) => {
      const icon = safeExternalUrl(input.iconUrl)
      return (
        <span className="flex min-w-0 items-center gap-3">
          <IconTile className="overflow-hidden [&_svg]:size-5">
            {icon ? <img src={icon} alt="" loading="lazy" className="size-full object-cover" /> : <Gamepad2 aria-hidden />}
          </IconTile>
          <span className="flex min-w-0 flex-col">
            <bdi className="truncate font-medium">{input.nameEn}</bdi>
            <bdi className="truncate text-xs text-muted-foreground">{input.nameAr}</bdi>
            <code className="truncate text-xs text-muted-foreground">/{slug}</code>
          </span>
        </span>
      )
    },
  },
  {
    label: 'Type',
    cell: ({ input }) => (
      <Badge variant="outline">
        <IconSlot icon={integrationTypes[input.integrationType]?.icon ?? Gamepad2} />
        {input.integrationType.replaceAll('_', ' ')}
      </Badge>
    ),
  },
  { label: 'Category', cell: ({ input }) => <Badge variant="secondary">{input.category}</Badge> },
  { label: 'Status', cell: ({ status }) => <Badge variant={status === 'active' ? 'default' : 'secondary'}>{status}</Badge> },
  { label: 'Plays', align: 'end', cell: ({ playCount }) => playCount },
  { label: 'Size', align: 'end', cell: ({ totalSizeBytes }) => formatPackageSize(totalSizeBytes) },
]

/** Games by other makers. */
export default function ExternalGamesPage() {
  const [filters, setFilters] = useState(allGames)
  const { data, error, isPending, isPlaceholderData, refetch } = useQuery(externalGamesQuery(filters))
  const [open, setOpen] = useState<ExternalGame | 'new' | null>(null)
  const [counted, setCounted] = useState<ExternalGame | null>(null)
  const [areDocsOpen, openDocs] = useState(false)
  const games = data ?? []
  const count = (value: number) => (data ? value : '–')

  const actions = (game: ExternalGame) => (
    <ExternalGameActions game={game} onShowStats={() => setCounted(game)} onEdit={() => setOpen(game)} />
  )

  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          icon={Gamepad2}
          title="External Games Manager"
          description="Add and manage external games with 7 integration types"
          actions={
            <>
              <Button variant="outline" onClick={() => openDocs(true)}>
                <BookOpen aria-hidden /> SDK Docs
              </Button>
              <Button onClick={() => setOpen('new')}>
                <Plus aria-hidden /> Add Game
              </Button>
            </>
          }
        />
        <StatTiles>
          <StatTile label="Total Games" value={count(games.length)} />
          <StatTile label="Active" value={count(games.filter(({ status }) => status === 'active').length)} />
          <StatTile label="Total Plays" value={count(games.reduce((sum, { playCount }) => sum + playCount, 0))} />
          <StatTile label="Integration Types Used" value={count(new Set(games.map(({ input }) => input.integrationType)).size)} />
        </StatTiles>
        <div className="@container">
          <div className="grid gap-2 @max-2xl:grid-cols-2 @max-2xl:[&>:first-child]:col-span-2 [&>:first-child]:w-full @2xl:grid-cols-[minmax(0,20rem)_12rem_14rem]">
            <SearchField
              value={filters.search}
              onValueChange={(search) => setFilters({ ...filters, search })}
              placeholder="Search games..."
            />
            <Select
              aria-label="Category"
              value={filters.category}
              onValueChange={(category) => setFilters({ ...filters, category })}
              options={[{ value: 'all', label: 'All Categories' }, ...gameCategories]}
            />
            <Select
              aria-label="Type"
              value={filters.integration}
              onValueChange={(integration) => setFilters({ ...filters, integration })}
              options={[
                { value: 'all', label: 'All Types' },
                ...Object.entries(integrationTypes).map(([value, { label }]) => ({ value, label })),
              ]}
            />
          </div>
        </div>
        <DataTable
          label="External Games"
          columns={columns}
          items={games}
          keyOf={({ id }) => id}
          loading={isPending}
          isOutdated={isPlaceholderData}
          error={data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
          empty={<p className="p-6 text-center text-muted-foreground">No external games yet. Click "Add Game" to get started.</p>}
          rowTestId={({ id }) => `row-external-game-${id}`}
          actions={actions}
          card={(game) => (
            <>
              {columns[0]?.cell(game)}
              <span className="flex flex-wrap gap-2">
                {columns.slice(1, 4).map(({ label, cell }) => (
                  <span key={label}>{cell(game)}</span>
                ))}
              </span>
              {actions(game)}
            </>
          )}
        />
        <RecordDialog
          record={open}
          onClose={() => setOpen(null)}
          title={(record) => (record === 'new' ? 'Add New External Game' : `Edit: ${record.input.nameEn}`)}
          className="sm:max-w-3xl"
        >
          {(record) => <GameFields game={record === 'new' ? null : record} onClose={() => setOpen(null)} />}
        </RecordDialog>
        <RecordDialog record={counted} keyOf={({ id }) => id} onClose={() => setCounted(null)} title="Game Statistics">
          {({ id }) => <GameStats id={id} />}
        </RecordDialog>
        <RecordDialog
          record={areDocsOpen ? 'docs' : null}
          onClose={() => openDocs(false)}
          title="JEBO Game SDK Documentation"
          className="sm:max-w-3xl"
        >
          {() => <SdkDocs />}
        </RecordDialog>
      </Page>
    </EnglishPage>
  )
}

function GameStats({ id }: { id: string }) {
  const { data, error, refetch } = useQuery(gameStatsQuery(id))
  if (data === undefined) {
    return error ? (
      <QueryErrorState compact error={error} onRetry={() => void refetch()} />
    ) : (
      <p className="text-muted-foreground">Loading...</p>
    )
  }
  return (
    <div className="grid grid-cols-2 gap-3">
      {data.map(({ label, value }) => (
        <StatTile key={label} label={label} value={value} />
      ))}
    </div>
  )
}
