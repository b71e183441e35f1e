import type { Key, MouseEvent, ReactNode } from 'react'
import { Card } from '@/kit/card'
import { cn } from '@/kit/cn'
import { useKitWords } from '@/kit/kit-words'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { ListRow } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { useIsPhone, useTableFits } from '@/kit/use-is-phone'
import { type Stay, useHeldRows } from '@/kit/use-held-rows'

export type Column<Item> = {
  /** Where two columns have the same label, or none. */
  id?: string
  label: string
  /** In place of the label above the column, such as a box that selects every row. */
  head?: ReactNode
  cell: (item: Item) => ReactNode
  /** Sums and counts stand at the end. */
  align?: 'start' | 'end'
  /** Where the cell goes in a phone's list: the first column is its title, the others are left out. */
  phone?: 'start' | 'title' | 'text' | 'end' | 'hidden'
  className?: string
}

type DataTableProps<Item> = {
  /** Names the table for screen readers. */
  label: string
  columns: readonly Column<Item>[]
  items: readonly Item[]
  keyOf: (item: Item) => Key
  /** Opens the record: the whole row can be pressed. */
  onOpen?: (item: Item) => void
  /** A menu or a button at the end of each row. */
  actions?: (item: Item) => ReactNode
  loading?: boolean
  /** Rows of another search or page, until the new ones are there. */
  isOutdated?: boolean
  /** 'lookup' for a queue of payments. */
  stay?: Stay
  /** Shown in place of rows when there are none. */
  empty?: ReactNode
  /** Shown in place of the rows of a read that failed. */
  error?: ReactNode
  /** Rows that want attention. */
  marked?: (item: Item) => boolean
  className?: string
  rowTestId?: (item: Item) => string
  /** The record as a card, where there is no room for all columns; without it, as the row of a list. */
  card?: (item: Item) => ReactNode
}

type RowsProps<Item> = DataTableProps<Item> & { left: (item: Item) => object }

/** Records in columns; on phones, and where the columns don't fit beside the navigation, the same records as rows of a list. */
export function DataTable<Item>(props: DataTableProps<Item>) {
  const { columns, items, actions, card, loading = false, empty, error, className } = props
  const isPhone = useIsPhone()
  const fits = useTableFits(columns.length + (actions ? 1 : 0))
  const Rows = fits && !isPhone ? WideRows : card ? CardGrid : PhoneRows
  const { rows, list, left } = useHeldRows(items, props.keyOf, props.isOutdated, props.stay)
  const instead = error || (!loading && items.length === 0 && empty)
  return (
    <div ref={list} className={cn('flex min-w-0 flex-col', className)}>
      {instead ? <ListCard>{instead}</ListCard> : <Rows {...props} items={rows} left={left} loading={loading} />}
    </div>
  )
}

function CardGrid<Item>({ label, items, keyOf, card, loading, rowTestId, left }: RowsProps<Item>) {
  if (loading) return <ListSkeleton media={false} />
  return (
    <div role="list" aria-label={label} className="grid grid-fill-76 gap-3">
      <LongList items={items}>
        {(item) => (
          <Card key={keyOf(item)} role="listitem" className="gap-3 px-4" data-testid={rowTestId?.(item)} {...left(item)}>
            {card?.(item)}
          </Card>
        )}
      </LongList>
    </div>
  )
}

function PhoneRows<Item>({ label, columns, items, keyOf, onOpen, actions, loading, marked, rowTestId, left }: RowsProps<Item>) {
  if (loading) return <ListSkeleton media={false} />
  const at = (place: Column<Item>['phone']) =>
    columns.filter(({ phone }, index) => (phone ?? (index === 0 ? 'title' : 'hidden')) === place)
  // The sum above the badge.
  const ends = at('end').toSorted((a, b) => Number(b.align === 'end') - Number(a.align === 'end'))
  return (
    <ListCard role="list" aria-label={label}>
      <LongList items={items}>
        {(item) => (
          <ListRow
            key={keyOf(item)}
            role="listitem"
            media={at('start').map(({ id, label, cell }) => (
              <span key={id ?? label}>{cell(item)}</span>
            ))}
            title={at('title').map(({ id, label, cell }) => (
              <span key={id ?? label}>{cell(item)}</span>
            ))}
            description={at('text').map(({ id, label, cell }, index) => (
              <span key={id ?? label}>
                {index > 0 && ' · '}
                {cell(item)}
              </span>
            ))}
            end={
              <>
                <span className="flex flex-col items-end gap-1">
                  {ends.map(({ id, label, cell }) => (
                    <span key={id ?? label}>{cell(item)}</span>
                  ))}
                </span>
                {actions && <span className="flex items-center gap-2">{actions(item)}</span>}
              </>
            }
            onClick={onOpen && (() => onOpen(item))}
            className={marked?.(item) ? markedStyle : undefined}
            data-testid={rowTestId?.(item)}
            {...left(item)}
          />
        )}
      </LongList>
    </ListCard>
  )
}

function WideRows<Item>({ label, columns, items, keyOf, onOpen, actions, loading, marked, rowTestId, left }: RowsProps<Item>) {
  const words = useKitWords()
  return (
    <div ref={markWhenTooWide} className="group/table rounded-lg border bg-card data-too-wide:overflow-x-auto">
      <table
        aria-label={label}
        aria-busy={loading}
        className={cn('w-full border-separate border-spacing-0 text-sm', columns.length > 6 && '[&_td]:px-2.5 [&_th]:px-2.5')}
      >
        <thead className="text-xs text-muted-foreground">
          <tr>
            {columns.map((column) => (
              <th key={column.id ?? column.label} scope="col" className={cn(headStyle, column.align === 'end' && 'text-end')}>
                {column.head ?? column.label}
              </th>
            ))}
            {actions && <td className={headStyle} />}
          </tr>
        </thead>
        <tbody className="[&>tr:last-child>td]:border-b-0">
          {loading &&
            Array.from({ length: 8 }, (_, row) => (
              <tr key={row}>
                {columns.map(({ id, label }, index) => (
                  <td key={id ?? label} className={cellStyle}>
                    <Skeleton className="w-3/4" />
                    {row === 0 && index === 0 && (
                      <span role="status" className="sr-only">
                        {words.loading}
                      </span>
                    )}
                  </td>
                ))}
                {actions && <td className={cellStyle} />}
              </tr>
            ))}
          {!loading && (
            <LongList items={items} end="tr">
              {(item) => (
                <tr
                  key={keyOf(item)}
                  onClick={onOpen && ((event) => isMeantForRow(event) && onOpen(item))}
                  className={cn(
                    'transition-colors duration-150 hover:bg-muted',
                    onOpen && 'cursor-pointer active:bg-accent',
                    marked?.(item) && markedStyle,
                  )}
                  data-testid={rowTestId?.(item)}
                  {...left(item)}
                >
                  {columns.map(({ id, label, cell, align, className }, index) => (
                    <td key={id ?? label} className={cn(cellStyle, align === 'end' && 'tabular text-end', className)}>
                      {onOpen && index === 0 ? (
                        <button
                          type="button"
                          onClick={() => onOpen(item)}
                          className="max-w-full rounded-sm text-start font-medium"
                        >
                          {cell(item)}
                        </button>
                      ) : (
                        cell(item)
                      )}
                    </td>
                  ))}
                  {actions && (
                    <td data-actions className={cn(cellStyle, 'w-0 ps-0 pe-2 text-end')}>
                      {actions(item)}
                    </td>
                  )}
                </tr>
              )}
            </LongList>
          )}
        </tbody>
      </table>
    </div>
  )
}

// The frame says how high its fixed header is.
const headStyle =
  'z-10 h-10 border-b bg-card px-4 text-start font-medium whitespace-nowrap first:rounded-ss-lg last:rounded-se-lg group-not-data-too-wide/table:sticky group-not-data-too-wide/table:top-(--frame-top,0)'

/** The line at a marked row's start is a shadow: a border would push its cells out of their columns. */
const markedStyle =
  'bg-primary/8 shadow-[inset_3px_0_0_0_var(--color-primary)] [&:dir(rtl)]:shadow-[inset_-3px_0_0_0_var(--color-primary)]'

const cellStyle = 'h-12 max-w-72 border-b px-4 py-1'

/** In a box that scrolls sideways the head can't stick to the top of the screen, so only a table that is too wide gets one. */
function markWhenTooWide(box: HTMLDivElement | null) {
  const table = box?.firstElementChild
  if (!box || !table) return
  const observer = new ResizeObserver(() => box.toggleAttribute('data-too-wide', table.scrollWidth > box.clientWidth))
  observer.observe(box)
  observer.observe(table)
  return () => observer.disconnect()
}

/** Presses on a row's own buttons, in menus that they opened, and the end of marking text don't open the record. */
function isMeantForRow({ target, currentTarget }: MouseEvent): boolean {
  if (!(target instanceof Element) || !currentTarget.contains(target)) return false
  return !target.closest('a, button, input, label, select, [data-actions]') && getSelection()?.isCollapsed !== false
}
