import { Check, Search } from 'lucide-react'
import { useId, useState, type ComponentProps, type KeyboardEvent, type ReactNode } from 'react'
import { cn } from '@/kit/cn'
import { Input } from '@/kit/input'

type CommandItem = { value: string; label: ReactNode; disabled?: boolean; selected?: boolean }

type CommandListProps = ComponentProps<'div'> & {
  query: string
  onQueryChange: (query: string) => void
  placeholder: string
  items: readonly CommandItem[]
  onChoose: (value: string) => void
  emptyText: ReactNode
  inputTestId?: string
}

export function CommandList({
  query,
  onQueryChange,
  placeholder,
  items,
  onChoose,
  emptyText,
  inputTestId,
  className,
  ...props
}: CommandListProps) {
  const id = useId()
  const [marked, setMarked] = useState<string>()
  const choosable = items.filter((item) => !item.disabled)
  const active = choosable.find((item) => item.value === marked) ?? choosable[0]
  const optionId = (item: CommandItem) => `${id}-${items.indexOf(item)}`

  function mark(item: CommandItem | undefined) {
    if (!item) return
    setMarked(item.value)
    document.getElementById(optionId(item))?.scrollIntoView({ block: 'nearest' })
  }

  function steer(event: KeyboardEvent) {
    if (event.nativeEvent.isComposing || !active) return
    const at = choosable.indexOf(active)
    if (event.key === 'ArrowDown') mark(choosable[(at + 1) % choosable.length])
    else if (event.key === 'ArrowUp') mark(choosable.at(at - 1))
    else if (event.key === 'Enter') onChoose(active.value)
    else return
    event.preventDefault()
  }

  return (
    <div className={cn('flex min-h-0 flex-col gap-2', className)} {...props}>
      <div className="relative">
        <Search className="pointer-events-none absolute start-3 top-3.5 size-4 text-muted-foreground" />
        <Input
          role="combobox"
          aria-expanded="true"
          aria-controls={id}
          aria-activedescendant={active && optionId(active)}
          aria-label={placeholder}
          autoComplete="off"
          placeholder={placeholder}
          data-testid={inputTestId}
          value={query}
          onChange={(event) => onQueryChange(event.target.value)}
          onKeyDown={steer}
          className="ps-10"
        />
      </div>
      <div id={id} role="listbox" aria-label={placeholder} className="max-h-72 min-h-0 overflow-y-auto overscroll-contain">
        {items.map((item) => (
          <div
            key={item.value}
            id={optionId(item)}
            role="option"
            aria-selected={item.selected ?? false}
            aria-disabled={item.disabled}
            data-marked={item === active || undefined}
            onPointerMove={() => setMarked(item.value)}
            onClick={() => !item.disabled && onChoose(item.value)}
            className="flex min-h-11 cursor-pointer items-center gap-3 rounded-md px-3 py-2 text-sm select-none active:bg-accent aria-disabled:cursor-not-allowed aria-disabled:opacity-50 data-marked:bg-accent"
          >
            <span className="min-w-0 flex-1">{item.label}</span>
            {item.selected && <Check className="size-4 shrink-0 text-primary-text" />}
          </div>
        ))}
      </div>
      {items.length === 0 && (
        <p role="status" className="py-6 text-center text-sm text-muted-foreground">
          {emptyText}
        </p>
      )}
    </div>
  )
}
