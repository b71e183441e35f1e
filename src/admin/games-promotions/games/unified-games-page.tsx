import { useQuery } from '@tanstack/react-query'
import { Check, Coins, DollarSign, EllipsisVertical, Gamepad2, Pencil, Plus, Trash2, Upload, X } from 'lucide-react'
import { useState } from 'react'
import { GameForm } from '@/admin/games-promotions/games/game-form'
import { GamePicture } from '@/admin/games-promotions/games/game-picture'
import {
  adminMultiplayerQuery,
  adminSingleQuery,
  type DisplayLocation,
  displayLocations,
  gameCategories,
  gameIcon,
  gameStatuses,
  locationKeys,
  type UnifiedGameRow,
} from '@/admin/games-promotions/games/game-rows'
import { useGameChanges, useGameListNews } from '@/admin/games-promotions/games/use-game-changes'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { FileField } from '@/core/files/file-field'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import {
  AlertDialog,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogTitle,
} from '@/kit/alert-dialog'
import { Badge } from '@/kit/badge'
import { Button, buttonVariants } from '@/kit/button'
import { cn } from '@/kit/cn'
import { type Column, DataTable } from '@/kit/data-table'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { IconSlot } from '@/kit/icon-slot'
import { Menu, MenuContent, MenuItem, MenuLabel, MenuSeparator, MenuTrigger } from '@/kit/menu'
import { Page, PageHeader } from '@/kit/page'
import { SearchField } from '@/kit/search-field'
import { Select } from '@/kit/select'
import { EmptyPanel } from '@/kit/states'
import { toast } from '@/kit/toast-manager'

type Location = DisplayLocation | 'all'
const offeredStatuses = ['active', 'listed', 'inactive'] as const

/** Every game that players see, of both lists. */
export default function UnifiedGamesPage() {
  const { localized, language } = useI18n()
  const multiplayer = useQuery(adminMultiplayerQuery)
  const single = useQuery(adminSingleQuery)
  const changes = useGameChanges()
  useGameListNews()
  const [location, setLocation] = useState<Location>('all')
  const [category, setCategory] = useState('all')
  const [status, setStatus] = useState('all')
  const [search, setSearch] = useState('')
  const [open, setOpen] = useState<UnifiedGameRow | 'new' | null>(null)
  /** What is asked about stands in the question itself: a permanent deletion never comes from a closing dialog. */
  const [asked, setAsked] = useState<{ row: UnifiedGameRow; from: DisplayLocation | null } | null>(null)

  const rows = [...(multiplayer.data ?? []), ...(single.data ?? [])]
  const isPending = multiplayer.isPending || single.isPending
  const failed = [multiplayer, single].find(({ data, error }) => data === undefined && error)
  const words = (look: { text: string; textAr: string }) => localized(look.text, look.textAr)
  const countIn = (key: DisplayLocation) => rows.filter(({ fields }) => fields.displayLocations.includes(key)).length
  const found = rows.filter(({ fields }) => {
    const typed = search.toLowerCase()
    const isFound =
      fields.nameEn.toLowerCase().includes(typed) || fields.nameAr.includes(search) || fields.key.toLowerCase().includes(typed)
    return (
      isFound &&
      (category === 'all' || fields.category === category) &&
      (status === 'all' || fields.status === status) &&
      (location === 'all' || fields.displayLocations.includes(location))
    )
  })
  const shownLocation = location === 'all' ? undefined : displayLocations[location]

  const nameOf = (row: UnifiedGameRow) => (
    <span className="flex min-w-0 items-center gap-3">
      <GamePicture row={row} isBusy={changes.upload.pendingInput?.row === row} />
      <span className="flex min-w-0 flex-col">
        <bdi className="truncate font-medium">{language === 'ar' ? row.fields.nameAr : row.fields.nameEn}</bdi>
        <span className="flex items-center gap-1.5 text-xs text-muted-foreground">
          <bdi className="truncate">{row.fields.key}</bdi>
          {row.kind === 'multiplayer' && <Badge variant="outline">MP</Badge>}
        </span>
      </span>
    </span>
  )
  const statusOf = (row: UnifiedGameRow) => (
    <Select
      aria-label={localized('Status', 'الحالة')}
      value={changes.status.pendingInput?.row === row ? changes.status.pendingInput.status : row.fields.status}
      disabled={changes.status.isPending}
      onValueChange={(next) => changes.status.run({ row, status: next })}
      options={offeredStatuses.map((key) => ({ value: key, label: <StatusName status={key} /> }))}
      placeholder={row.fields.status === 'maintenance' ? <StatusName status="maintenance" /> : undefined}
      triggerTestId={`select-status-${row.id}`}
    />
  )
  const priceOf = ({ fields }: UnifiedGameRow) => (
    <span className="tabular inline-flex items-center gap-1 whitespace-nowrap">
      <DollarSign className="size-3.5 text-muted-foreground" aria-hidden />
      <bdi dir="ltr">
        {fields.minStake} - {fields.maxStake}
      </bdi>
    </span>
  )
  const placesOf = ({ fields }: UnifiedGameRow) => (
    <span className="flex flex-wrap gap-1">
      {fields.displayLocations.map((key) => {
        const look = Object.hasOwn(displayLocations, key) ? displayLocations[key as DisplayLocation] : undefined
        return (
          look && (
            <Badge key={key} variant="outline" title={words(look)}>
              <IconSlot icon={look.icon} />
              <span className="max-2xl:sr-only">{words(look)}</span>
            </Badge>
          )
        )
      })}
    </span>
  )
  const columns: Column<UnifiedGameRow>[] = [
    {
      label: localized('Game', 'اللعبة'),
      phone: 'title',
      cell: nameOf,
    },
    {
      label: localized('Category', 'الفئة'),
      cell: ({ fields }) => {
        const look = Object.hasOwn(gameCategories, fields.category) ? gameCategories[fields.category] : undefined
        return look && <Badge variant="outline">{words(look)}</Badge>
      },
    },
    {
      label: localized('Status', 'الحالة'),
      phone: 'end',
      cell: statusOf,
    },
    {
      label: localized('Price (USD)', 'السعر (USD)'),
      phone: 'text',
      cell: priceOf,
    },
    {
      label: localized('Price (JEBO)', 'السعر (JEBO)'),
      cell: ({ fields }) => (
        <span className="tabular inline-flex items-center gap-1">
          <Coins className="size-3.5 text-coin" aria-hidden />
          {fields.priceJebo}
        </span>
      ),
    },
    {
      label: localized('Free Plays', 'اللعب المجاني'),
      cell: ({ fields }) => {
        const units: Record<string, string> = { daily: localized('day', 'يوم'), weekly: localized('week', 'أسبوع') }
        const unit = units[fields.freePlayPeriod] ?? localized('month', 'شهر')
        return Number(fields.freePlayLimit) > 0 ? <Badge variant="success">{`${fields.freePlayLimit}/${unit}`}</Badge> : '-'
      },
    },
    {
      label: localized('Display', 'أماكن العرض'),
      cell: placesOf,
    },
  ]

  const choosePicture = (row: UnifiedGameRow, file: File) => {
    if (file.type.startsWith('image/')) return changes.upload.run({ row, file })
    toast({
      variant: 'destructive',
      title: localized('Invalid file', 'ملف غير صالح'),
      description: localized('Please choose an image file', 'الرجاء اختيار صورة فقط'),
    })
  }

  const rowActions = (row: UnifiedGameRow) => {
    const name = language === 'ar' ? row.fields.nameAr : row.fields.nameEn
    return (
      <span className="flex items-center">
        <FileField
          variant="ghost"
          size="icon"
          accept="image/*"
          title={localized('Upload icon from device', 'رفع أيقونة من الجهاز')}
          aria-label={`${localized('Upload icon from device', 'رفع أيقونة من الجهاز')}: ${name}`}
          disabled={changes.upload.isPending}
          onChoose={(file) => choosePicture(row, file)}
          data-testid={`button-upload-icon-${row.id}`}
        >
          <Upload />
        </FileField>
        <Button
          variant="ghost"
          size="icon"
          aria-label={`${localized('Edit Game', 'تعديل اللعبة')}: ${name}`}
          onClick={() => setOpen(row)}
          data-testid={`button-edit-${row.id}`}
        >
          <Pencil />
        </Button>
        <Menu>
          <MenuTrigger
            aria-label={`${localized('Actions', 'الإجراءات')}: ${name}`}
            className={buttonVariants({ variant: 'ghost', size: 'icon' })}
            data-testid={`button-actions-${row.id}`}
          >
            <EllipsisVertical aria-hidden />
          </MenuTrigger>
          <MenuContent>
            <MenuLabel>{localized('Display Locations', 'أماكن العرض')}</MenuLabel>
            {locationKeys.map((key) => (
              <MenuItem
                key={key}
                disabled={changes.locations.isPending}
                onSelect={() => changes.toggleLocation(row, key)}
                data-testid={`menu-toggle-${key}-${row.id}`}
              >
                <IconSlot icon={displayLocations[key].icon} />
                {words(displayLocations[key])}
                {row.fields.displayLocations.includes(key) && <Check className="ms-auto text-success" aria-hidden />}
              </MenuItem>
            ))}
            <MenuSeparator />
            {location !== 'all' && shownLocation && (
              <MenuItem onSelect={() => setAsked({ row, from: location })} data-testid={`menu-remove-from-section-${row.id}`}>
                <X /> {localized(`Remove from ${shownLocation.text}`, `إزالة من ${shownLocation.textAr}`)}
              </MenuItem>
            )}
            <MenuItem destructive onSelect={() => setAsked({ row, from: null })} data-testid={`menu-delete-${row.id}`}>
              <Trash2 /> {localized('Delete Permanently', 'حذف نهائي')}
            </MenuItem>
          </MenuContent>
        </Menu>
      </span>
    )
  }

  const confirm = () => {
    if (asked === null) return
    const { row, from } = asked
    if (from === null) changes.removal.run(row)
    else changes.locations.run({ row, list: row.fields.displayLocations.filter((key) => key !== from) })
    setAsked(null)
  }

  return (
    <Page width="wide">
      <PageHeader
        title={
          <span className="flex items-center gap-3">
            {localized('Games Management', 'إدارة الألعاب')}
            {!isPending && <Badge variant="secondary">{rows.length}</Badge>}
          </span>
        }
        actions={
          <Button onClick={() => setOpen('new')} data-testid="button-add-game">
            <Plus aria-hidden /> {localized('Add Game', 'إضافة لعبة')}
          </Button>
        }
      />
      <FilterBar>
        <Chip selected={location === 'all'} onClick={() => setLocation('all')} data-testid="tab-location-all">
          {localized('All Games', 'جميع الألعاب')} <span className="tabular">{rows.length}</span>
        </Chip>
        {locationKeys.map((key) => (
          <Chip key={key} selected={location === key} onClick={() => setLocation(key)} data-testid={`tab-location-${key}`}>
            <IconSlot icon={displayLocations[key].icon} /> {words(displayLocations[key])}{' '}
            <span className="tabular">{countIn(key)}</span>
          </Chip>
        ))}
      </FilterBar>
      <div className="grid items-center gap-2 max-sm:grid-cols-2 max-sm:[&>:first-child]:col-span-2 sm:grid-cols-[minmax(0,20rem)_13rem_11rem_auto]">
        <SearchField
          value={search}
          onValueChange={setSearch}
          placeholder={localized('Search...', 'بحث...')}
          data-testid="input-search"
        />
        <Select
          aria-label={localized('Category', 'الفئة')}
          value={category}
          onValueChange={setCategory}
          triggerTestId="select-category-filter"
          options={[
            { value: 'all', label: `${localized('All Games', 'جميع الألعاب')} (${rows.length})` },
            ...Object.entries(gameCategories).map(([value, look]) => ({
              value,
              label: (
                <span className="flex items-center gap-2">
                  <IconSlot icon={gameIcon(look.icon)} />
                  {words(look)} ({rows.filter(({ fields }) => fields.category === value).length})
                </span>
              ),
            })),
          ]}
        />
        <Select
          aria-label={localized('Status', 'الحالة')}
          value={status}
          onValueChange={setStatus}
          triggerTestId="select-status-filter"
          options={[
            { value: 'all', label: localized('All Statuses', 'جميع الحالات') },
            ...offeredStatuses.map((key) => ({ value: key, label: <StatusName status={key} /> })),
          ]}
        />
        {found.length !== rows.length && (
          <span className="text-sm text-muted-foreground" aria-live="polite">
            {found.length}
            {localized(' results', ' نتيجة')}
          </span>
        )}
      </div>
      <DataTable
        label={localized('Games Management', 'إدارة الألعاب')}
        columns={columns}
        items={failed ? [] : found}
        keyOf={({ kind, id }) => `${kind} ${id}`}
        loading={isPending}
        error={failed && <QueryErrorState error={failed.error} onRetry={() => void failed.refetch()} />}
        rowTestId={({ id }) => `row-game-${id}`}
        actions={rowActions}
        card={(row) => (
          <>
            <div className="flex items-start justify-between gap-2">
              {nameOf(row)}
              {rowActions(row)}
            </div>
            <div className="flex items-center justify-between gap-3 text-sm">
              {priceOf(row)}
              <span className="w-36">{statusOf(row)}</span>
            </div>
            {placesOf(row)}
          </>
        )}
        empty={
          <EmptyPanel
            icon={Gamepad2}
            title={
              shownLocation
                ? localized(`No games in "${shownLocation.text}" section`, `لا توجد ألعاب في قسم "${shownLocation.textAr}"`)
                : localized('No games match the selected filters', 'لا توجد ألعاب تطابق الفلاتر المحددة')
            }
            description={
              shownLocation &&
              localized(
                "You can add games to this section from 'All Games'",
                "يمكنك إضافة ألعاب لهذا القسم من قسم 'جميع الألعاب'",
              )
            }
            action={
              shownLocation
                ? { label: localized('View All Games', 'عرض جميع الألعاب'), onClick: () => setLocation('all') }
                : { label: localized('Add New Game', 'إضافة لعبة جديدة'), onClick: () => setOpen('new') }
            }
          />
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
      <AlertDialog open={asked !== null} onOpenChange={(isOpen) => !isOpen && setAsked(null)}>
        <AlertDialogContent>
          {asked && <Question from={asked.from} onConfirm={confirm} onCancel={() => setAsked(null)} />}
        </AlertDialogContent>
      </AlertDialog>
    </Page>
  )
}

function StatusName({ status }: { status: keyof typeof gameStatuses }) {
  const { localized } = useI18n()
  const { text, textAr, dot } = gameStatuses[status]
  return (
    <span className="flex items-center gap-2">
      <span className={cn('size-2 shrink-0 rounded-full', dot)} aria-hidden />
      {localized(text, textAr)}
    </span>
  )
}

function Question({ from, onConfirm, onCancel }: { from: DisplayLocation | null; onConfirm: () => void; onCancel: () => void }) {
  const { localized } = useI18n()
  const section = from && displayLocations[from]
  return (
    <>
      <AlertDialogHeader>
        <AlertDialogTitle>
          {section ? localized('Remove from section?', 'إزالة من القسم؟') : localized('Delete permanently?', 'حذف نهائي؟')}
        </AlertDialogTitle>
        <AlertDialogDescription>
          {section
            ? localized(
                `This game will be removed from "${section.text}". You can add it back later.`,
                `سيتم إزالة هذه اللعبة من "${section.textAr}". يمكنك إضافتها مرة أخرى لاحقاً.`,
              )
            : localized(
                'This game will be permanently deleted. This action cannot be undone.',
                'سيتم حذف هذه اللعبة نهائياً. لا يمكن التراجع عن هذا الإجراء.',
              )}
        </AlertDialogDescription>
      </AlertDialogHeader>
      <AlertDialogFooter>
        <Button variant="outline" onClick={onCancel} data-testid="button-cancel-delete">
          {localized('Cancel', 'إلغاء')}
        </Button>
        <Button variant={section ? 'default' : 'destructive'} onClick={onConfirm} data-testid="button-confirm-delete">
          {section ? localized('Remove', 'إزالة') : localized('Delete', 'حذف')}
        </Button>
      </AlertDialogFooter>
    </>
  )
}
