import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/cn'
import { IconSlot, type Icon } from '@/kit/icon-slot'
import { toneStyle, type Tone } from '@/kit/tone-style'
import { useIsPhone } from '@/kit/use-is-phone'

const pageWidth = { default: 'max-w-5xl', wide: 'max-w-[100rem]' }

/** The one container, so that every title starts at the same place; `wide` is for tables of many columns. */
export function Page({ width = 'default', className, ...props }: ComponentProps<'div'> & { width?: keyof typeof pageWidth }) {
  return (
    <div
      className={cn('rests mx-auto flex w-full min-w-0 flex-col gap-6 px-4 py-5 sm:px-6 sm:py-8', pageWidth[width], className)}
      {...props}
    />
  )
}

type PageHeaderProps = Omit<ComponentProps<'header'>, 'title'> & {
  title: ReactNode
  description?: ReactNode
  icon?: Icon
  back?: ReactNode
  actions?: ReactNode
}

/** On wide screens the way back stands above the title, which starts where the page does. */
export function PageHeader({ title, description, icon, back, actions, className, ...props }: PageHeaderProps) {
  return (
    <header className={cn('flex flex-wrap items-center gap-x-3 gap-y-4', back && 'sm:-mt-6 sm:items-end', className)} {...props}>
      <div
        className={cn(
          // A long word takes the line for itself before it breaks.
          'flex max-w-full min-w-min flex-1 basis-60 items-center gap-3 sm:flex-col sm:items-start sm:gap-0',
          // The words keep the room that they have without an icon.
          icon && 'sm:basis-74',
        )}
      >
        {back && <div className="-ms-3 -me-2">{back}</div>}
        <div className="flex max-w-full min-w-0 items-center gap-3">
          {icon && (
            <span className="flex size-11 shrink-0 items-center justify-center rounded-lg bg-primary/12 text-primary-text [&_svg]:size-6">
              <IconSlot icon={icon} />
            </span>
          )}
          <div className="flex min-w-0 flex-col gap-0.5">
            <h1 className="text-xl font-semibold hyphens-auto wrap-break-word">{title}</h1>
            {description && <p className="text-sm text-muted-foreground">{description}</p>}
          </div>
        </div>
      </div>
      {actions && <div className="flex flex-wrap items-center gap-2">{actions}</div>}
    </header>
  )
}

/** What the page is about, and beside it, on wide screens, what goes with it. */
export function PageColumns({ side, className, children, ...props }: ComponentProps<'div'> & { side: ReactNode }) {
  return (
    <div className={cn('grid items-start gap-6 xl:grid-cols-[minmax(0,1fr)_20rem]', className)} {...props}>
      <div className="flex min-w-0 flex-col gap-6">{children}</div>
      <div className="flex min-w-0 flex-col gap-6">{side}</div>
    </div>
  )
}

type SectionProps = Omit<ComponentProps<'section'>, 'title'> & {
  title?: ReactNode
  description?: ReactNode
  actions?: ReactNode
}

export function Section({ title, description, actions, className, children, ...props }: SectionProps) {
  return (
    <section className={cn('flex min-w-0 flex-col gap-3', className)} {...props}>
      {(title || description || actions) && (
        <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
          <div className="flex min-w-0 flex-col gap-0.5">
            {title && <h2 className="text-base font-semibold">{title}</h2>}
            {description && <p className="text-sm text-muted-foreground">{description}</p>}
          </div>
          {actions && <div className="flex flex-wrap items-center gap-2">{actions}</div>}
        </div>
      )}
      {children}
    </section>
  )
}

type StatTileProps = ComponentProps<'div'> & {
  label: ReactNode
  value: ReactNode
  icon?: Icon
  hint?: ReactNode
  tone?: Tone
}

export function StatTile({ label, value, icon, hint, tone = 'default', className, ...props }: StatTileProps) {
  return (
    <div className={cn('flex min-w-0 flex-col gap-1 rounded-lg border bg-card p-4 max-sm:px-2.5', className)} {...props}>
      <div className="flex items-center gap-2 text-xs text-muted-foreground max-sm:tracking-tight sm:text-sm [&_svg]:size-4 [&_svg]:shrink-0">
        {icon && <IconSlot icon={icon} />}
        <span className="min-w-0 wrap-anywhere hyphens-auto">{label}</span>
      </div>
      <div className={cn('tabular text-[min(1.25rem,6vw)]/7 font-semibold wrap-anywhere', toneStyle[tone])}>{value}</div>
      {hint && <div className="text-xs text-muted-foreground">{hint}</div>}
    </div>
  )
}

/** Figures beside each other; on phones in one line that scrolls, so that the page's work begins on the first screen. */
export function StatTiles({ className, ...props }: ComponentProps<'div'>) {
  const isPhone = useIsPhone()
  return (
    <div
      // Arrow keys scroll it.
      tabIndex={isPhone ? 0 : undefined}
      className={cn(
        'grid grid-cols-2 gap-3 lg:grid-cols-4 max-sm:-mx-4 max-sm:flex max-sm:scrollbar-none max-sm:gap-2 max-sm:overflow-x-auto max-sm:px-4',
        'max-sm:*:min-w-28 max-sm:*:shrink-0 max-sm:*:py-2.5',
        className,
      )}
      {...props}
    />
  )
}

type ListRowProps = Omit<ComponentProps<'div'>, 'title' | 'onClick'> & {
  media?: ReactNode
  title: ReactNode
  description?: ReactNode
  end?: ReactNode
  onClick?: () => void
}

/** A press beside a button, or on one that rests, doesn't open the row. */
const endStyle =
  'pointer-events-none relative ms-auto flex max-w-full shrink-0 items-center gap-2 text-sm [&_:is(a,button,input,label,:has(>button))]:pointer-events-auto'

/** The main part is the button, so that `end` may hold buttons of its own. */
export function ListRow({ media, title, description, end, onClick, className, ...props }: ListRowProps) {
  const main = (
    <>
      {media}
      <span className="flex min-w-0 flex-1 basis-16 flex-col gap-0.5">
        <span className="text-sm font-medium wrap-anywhere">{title}</span>
        {description && <span className="text-xs text-muted-foreground">{description}</span>}
      </span>
    </>
  )
  return (
    <div className={cn('relative flex min-h-16 min-w-0 shrink-0 flex-wrap items-center gap-x-3 gap-y-2 px-4 py-3', className)} {...props}>
      {onClick ? (
        <button
          type="button"
          onClick={onClick}
          className="flex min-w-0 flex-1 basis-[7.25rem] items-center gap-3 text-start outline-none before:absolute before:inset-0 before:rounded-lg before:transition-colors before:duration-150 hover:before:bg-muted focus-visible:before:outline-2 focus-visible:before:-outline-offset-2 focus-visible:before:outline-ring active:before:bg-accent active:before:duration-0"
        >
          {main}
        </button>
      ) : (
        main
      )}
      {end && <div className={endStyle}>{end}</div>}
    </div>
  )
}
