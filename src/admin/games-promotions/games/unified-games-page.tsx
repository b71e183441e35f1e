import { useQuery } from '@tanstack/react-query'
import { Gamepad2, Plus } from 'lucide-react'
import { type ChangeEvent, useRef, useState } from 'react'
import { GameActions } from '@/admin/games-promotions/games/game-actions'
import {
  CategoryName,
  CoinPrice,
  EntryPrices,
  FreePlays,
  GameName,
  GamePlaces,
  StatusChoice,
} from '@/admin/games-promotions/games/game-cells'
import { everyGame, GameFilters, passes } from '@/admin/games-promotions/games/game-filters'
import { GameForm } from '@/admin/games-promotions/games/game-form'
import { displayLocations } from '@/admin/games-promotions/games/game-looks'
import { adminMultiplayerQuery, adminSingleQuery, type UnifiedGameRow } from '@/admin/games-promotions/games/game-rows'
import { useGameChanges, useGameListNews } from '@/admin/games-promotions/games/use-game-changes'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { type Column, DataTable } from '@/kit/data-table'
import { Page, PageHeader } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'
import { toast } from '@/kit/toast-manager'

/** Eight columns beside the navigation: where they don't fit, the actions stay in view while the others scroll. */
const compact =
  'max-2xl:[&_:is(td,th)]:px-1.5! [&_td:last-child]:sticky [&_td:last-child]:end-0 [&_td:last-child]:bg-card [&_tr:last-child>td:last-child]:rounded-ee-lg'

/** Every game that players see, of both lists. */
export default function UnifiedGamesPage() {
  const { localized } = useI18n()
  const multiplayer = useQuery(adminMultiplayerQuery)
  const single = useQuery(adminSingleQuery)
  const changes = useGameChanges()
  useGameListNews()
  const [filter, setFilter] = useState(everyGame)
  const [open, setOpen] = useState<UnifiedGameRow | 'new' | null>(null)
  // Two questions, so that leaving a section can never end as a deletion.
  const [removal, askRemoval] = useState<{ confirm: () => void } | null>(null)
  const [doomed, setDoomed] = useState<UnifiedGameRow | null>(null)
  const chooser = useRef<HTMLInputElement>(null)
  const [pictured, setPictured] = useState<UnifiedGameRow | null>(null)

  const rows = [...(multiplayer.data ?? []), ...(single.data ?? [])]
  const isPending = multiplayer.isPending || single.isPending
  const failed = [multiplayer, single].find(({ data, error }) => data === undefined && error)
  const failure = failed && (
    <QueryErrorState
      compact={rows.length > 0}
      error={failed.error}
      onRetry={() => void Promise.all([multiplayer.refetch(), single.refetch()])}
    />
  )
  const found = rows.filter(passes(filter))
  const { location } = filter
  const section = location && displayLocations[location]

  const nameOf = (row: UnifiedGameRow) => <GameName row={row} isBusy={changes.upload.pendingInput?.row === row} />
  const statusOf = (row: UnifiedGameRow) => <StatusChoice row={row} />
  const columns: Column<UnifiedGameRow>[] = [
    { label: localized('Game', 'اللعبة'), cell: nameOf },
    { label: localized('Category', 'الفئة'), cell: ({ fields }) => <CategoryName fields={fields} /> },
    { label: localized('Status', 'الحالة'), cell: statusOf },
    { label: localized('Price (USD)', 'السعر (USD)'), cell: ({ fields }) => <EntryPrices fields={fields} /> },
    { label: localized('Price (JEBO)', 'السعر (JEBO)'), cell: ({ fields }) => <CoinPrice fields={fields} /> },
    { label: localized('Free Plays', 'اللعب المجاني'), cell: ({ fields }) => <FreePlays fields={fields} /> },
    { label: localized('Display', 'أماكن العرض'), cell: ({ fields }) => <GamePlaces fields={fields} /> },
  ]

  const choosePicture = ({ target }: ChangeEvent<HTMLInputElement>) => {
    const [file] = target.files ?? []
    target.value = ''
    if (file === undefined || pictured === null) return
    if (file.type.startsWith('image/')) return changes.upload.run({ row: pictured, file })
    toast({
      variant: 'destructive',
      title: localized('Invalid file', 'ملف غير صالح'),
      description: localized('Please choose an image file', 'الرجاء اختيار صورة فقط'),
    })
  }
  const actionsOf = (row: UnifiedGameRow) => (
    <GameActions
      row={row}
      section={location}
      canUpload={!changes.upload.isBusy}
      onUpload={() => {
        setPictured(row)
        chooser.current?.click()
      }}
      onEdit={() => setOpen(row)}
      onRemove={(confirm) => askRemoval({ confirm })}
      onDelete={() => setDoomed(row)}
    />
  )

  return (
    <Page width="wide">
      <PageHeader
        title={
          <span className="flex items-center gap-3">
            {localized('Games Management', 'إدارة الألعاب')} {!isPending && <Badge variant="secondary">{rows.length}</Badge>}
          </span>
        }
        actions={
          <Button onClick={() => setOpen('new')} data-testid="button-add-game">
            <Plus aria-hidden /> {localized('Add Game', 'إضافة لعبة')}
          </Button>
        }
      />
      <input ref={chooser} type="file" accept="image/*" onChange={choosePicture} hidden data-testid="input-upload-game-icon" />
      <GameFilters filter={filter} onChange={setFilter} rows={rows} found={found.length} />
      {rows.length > 0 && failure}
      <DataTable
        label={localized('Games Management', 'إدارة الألعاب')}
        columns={columns}
        items={found}
        keyOf={({ kind, id }) => `${kind} ${id}`}
        loading={isPending}
        error={rows.length === 0 && failure}
        rowTestId={({ id }) => `row-game-${id}`}
        actions={actionsOf}
        className={compact}
        card={(row) => (
          <>
            <div className="flex items-start justify-between gap-2">
              {nameOf(row)}
              {actionsOf(row)}
            </div>
            <div className="flex items-center justify-between gap-3 text-sm">
              <EntryPrices fields={row.fields} />
              <span className="w-36">{statusOf(row)}</span>
            </div>
            <GamePlaces fields={row.fields} />
          </>
        )}
        empty={
          <div className="flex flex-col items-center pb-10">
            <EmptyPanel
              icon={Gamepad2}
              className="min-h-0 pb-4"
              title={
                section
                  ? localized(`No games in "${section.text}" section`, `لا توجد ألعاب في قسم "${section.textAr}"`)
                  : localized('No games match the selected filters', 'لا توجد ألعاب تطابق الفلاتر المحددة')
              }
              description={
                section &&
                localized(
                  "You can add games to this section from 'All Games'",
                  "يمكنك إضافة ألعاب لهذا القسم من قسم 'جميع الألعاب'",
                )
              }
              action={
                section
                  ? {
                      label: localized('View All Games', 'عرض جميع الألعاب'),
                      onClick: () => setFilter({ ...filter, location: null }),
                    }
                  : undefined
              }
            />
            <Button onClick={() => setOpen('new')}>{localized('Add New Game', 'إضافة لعبة جديدة')}</Button>
          </div>
        }
      />
      <RecordDialog
        record={open}
        keyOf={(record) => (record === 'new' ? record : `${record.kind} ${record.id}`)}
        onClose={() => setOpen(null)}
        title={(record) =>
          record === 'new' ? localized('Add New Game', 'إضافة لعبة جديدة') : localized('Edit Game', 'تعديل اللعبة')
        }
        description={localized('Fill in the game details below', 'قم بتعبئة تفاصيل اللعبة أدناه')}
        className="sm:max-w-2xl"
      >
        {(record) => <GameForm row={record === 'new' ? null : record} onClose={() => setOpen(null)} />}
      </RecordDialog>
      {section && (
        <ConfirmDialog
          open={removal !== null}
          title={localized('Remove from section?', 'إزالة من القسم؟')}
          description={localized(
            `This game will be removed from "${section.text}". You can add it back later.`,
            `سيتم إزالة هذه اللعبة من "${section.textAr}". يمكنك إضافتها مرة أخرى لاحقاً.`,
          )}
          confirmLabel={localized('Remove', 'إزالة')}
          confirmTestId="button-confirm-delete"
          cancelTestId="button-cancel-delete"
          onConfirm={() => {
            removal?.confirm()
            askRemoval(null)
          }}
          onCancel={() => askRemoval(null)}
        />
      )}
      <ConfirmDialog
        open={doomed !== null}
        variant="destructive"
        title={localized('Delete permanently?', 'حذف نهائي؟')}
        description={localized(
          'This game will be permanently deleted. This action cannot be undone.',
          'سيتم حذف هذه اللعبة نهائياً. لا يمكن التراجع عن هذا الإجراء.',
        )}
        confirmLabel={localized('Delete', 'حذف')}
        confirmTestId="button-confirm-delete"
        cancelTestId="button-cancel-delete"
        onConfirm={() => {
          if (doomed) changes.removal.run(doomed)
          setDoomed(null)
        }}
        onCancel={() => setDoomed(null)}
      />
    </Page>
  )
}
