import { createContext, use, useId, type ComponentProps, type KeyboardEvent } from 'react'
import { cn } from '@/kit/cn'

type TabsState = { value: string; onValueChange: (value: string) => void; id: string }

const TabsContext = createContext<TabsState | null>(null)

function useTabs(): TabsState {
  const tabs = use(TabsContext)
  if (!tabs) throw new Error('Tab parts belong inside Tabs')
  return tabs
}

type TabsProps = ComponentProps<'div'> & { value: string; onValueChange: (value: string) => void }

export function Tabs({ value, onValueChange, className, ...props }: TabsProps) {
  const id = useId()
  return (
    <TabsContext value={{ value, onValueChange, id }}>
      <div className={cn('flex w-0 min-w-full flex-col gap-4', className)} {...props} />
    </TabsContext>
  )
}

export function TabsList({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      role="tablist"
      onKeyDown={chooseByKey}
      className={cn(
        'flex h-11 max-w-full items-center gap-1 overflow-x-auto rounded-lg border shows-more px-1 scrollbar-none',
        'sm:self-start sm:in-[[role=dialog]]:self-stretch',
        className,
      )}
      {...props}
    />
  )
}

const bringIntoView = (tab: HTMLElement | null): void => tab?.scrollIntoView({ block: 'nearest', inline: 'nearest' })

type TabsTriggerProps = ComponentProps<'button'> & {
  value: string
  /** Where an address or the page itself can choose a tab that lies outside of a narrow row. */
  staysInView?: boolean
}

export function TabsTrigger({ value, staysInView = false, className, ...props }: TabsTriggerProps) {
  const tabs = useTabs()
  const selected = tabs.value === value
  return (
    <button
      ref={selected && staysInView ? bringIntoView : undefined}
      type="button"
      role="tab"
      id={`${tabs.id}-tab-${value}`}
      aria-selected={selected}
      tabIndex={selected ? 0 : -1}
      onClick={(event) => {
        tabs.onValueChange(value)
        bringIntoView(event.currentTarget)
      }}
      className={cn(
        'relative inline-flex h-9 flex-1 items-center justify-center gap-2 rounded-md px-3 text-sm font-medium whitespace-nowrap text-muted-foreground select-none after:absolute after:inset-x-0 after:-inset-y-1',
        'transition-colors duration-150 hover:text-foreground focus-visible:-outline-offset-2 active:text-foreground disabled:pointer-events-none disabled:opacity-50',
        'aria-selected:bg-accent aria-selected:text-foreground forced-colors:aria-selected:border [&_svg]:size-4 [&_svg]:shrink-0',
        className,
      )}
      {...props}
    />
  )
}

/** Names the chosen tab above its content, for phones, where the tabs are icons alone. */
export function TabsHeading({ className, ...props }: ComponentProps<'h2'>) {
  return <h2 className={cn('text-base font-semibold sm:sr-only', className)} {...props} />
}

export function TabsContent({ value, className, ...props }: ComponentProps<'div'> & { value: string }) {
  const tabs = useTabs()
  if (tabs.value !== value) return null
  return (
    <div
      role="tabpanel"
      aria-labelledby={`${tabs.id}-tab-${value}`}
      tabIndex={0}
      className={cn('min-w-0', className)}
      {...props}
    />
  )
}

function chooseByKey(event: KeyboardEvent<HTMLElement>) {
  const tabs = [...event.currentTarget.querySelectorAll<HTMLElement>('[role=tab]:not(:disabled)')]
  const current = tabs.findIndex((tab) => tab === document.activeElement)
  const next = nextIndex(event.key, current, tabs.length, getComputedStyle(event.currentTarget))
  if (next === undefined) return
  event.preventDefault()
  tabs[next]?.focus()
  tabs[next]?.click()
}

function nextIndex(key: string, current: number, count: number, list: CSSStyleDeclaration): number | undefined {
  const [back, forward] = list.direction === 'rtl' ? ['ArrowRight', 'ArrowLeft'] : ['ArrowLeft', 'ArrowRight']
  const isColumn = list.flexDirection === 'column'
  if (key === 'Home') return 0
  if (key === 'End') return count - 1
  if (key === forward || (isColumn && key === 'ArrowDown')) return (current + 1) % count
  if (key === back || (isColumn && key === 'ArrowUp')) return (current - 1 + count) % count
  return undefined
}
