import { Select as Base } from '@base-ui/react/select'
import { Check, ChevronDown } from 'lucide-react'
import { useRef, useState, type ComponentProps, type ReactNode } from 'react'
import { cn } from '@/kit/cn'
import { useFieldAttributes } from '@/kit/field-context'
import { fieldStyle } from '@/kit/field-style'
import { floatingStyle } from '@/kit/overlay-style'
import { usePartLanguage } from '@/kit/part-language'

type SelectProps = Omit<ComponentProps<'button'>, 'value' | 'onChange' | 'name'> & {
  value: string
  onValueChange: (value: string) => void
  options: readonly { value: string; label: ReactNode; disabled?: boolean; testId?: string }[]
  placeholder?: ReactNode
  triggerTestId?: string
}

export function Select({
  value,
  onValueChange,
  options,
  placeholder,
  id,
  disabled,
  triggerTestId,
  className,
  ...props
}: SelectProps) {
  const [listed, setListed] = useState(false)
  const isOpen = useRef(false)
  const language = usePartLanguage()
  const chosen = options.some((option) => option.value === value) ? value : null
  return (
    <Base.Root
      id={id}
      items={options}
      value={chosen}
      onValueChange={(next) => next !== null && onValueChange(next)}
      onOpenChange={(open) => {
        isOpen.current = open
        if (open) setListed(true)
      }}
      // It may have been opened again while it faded out.
      onOpenChangeComplete={() => setListed(isOpen.current)}
      disabled={disabled}
    >
      <Base.Trigger
        data-testid={triggerTestId}
        className={cn(
          fieldStyle,
          'flex h-11 max-[20rem]:h-auto max-[20rem]:min-h-11 max-[20rem]:py-1 items-center justify-between gap-2 text-start select-none hover:not-disabled:border-muted-foreground data-popup-open:border-ring',
          className,
        )}
        {...useFieldAttributes(id)}
        {...props}
      >
        <Base.Value placeholder={placeholder} className="line-clamp-2 min-w-0 flex-1 leading-tight wrap-anywhere data-placeholder:text-muted-foreground" />
        <ChevronDown className="size-4 shrink-0 text-muted-foreground" />
      </Base.Trigger>
      {/* Left to itself, the list would stay in the page, hidden, once it has been opened. */}
      {listed && (
        <Base.Portal>
          <Base.Positioner alignItemWithTrigger={false} sideOffset={4} collisionPadding={8} className="z-50 outline-none">
            <Base.Popup className={cn(floatingStyle, 'max-h-[min(24rem,var(--available-height))] min-w-(--anchor-width) p-1')} {...language}>
              {options.map((option) => (
                <Base.Item
                  key={option.value}
                  value={option.value}
                  disabled={option.disabled}
                  data-testid={option.testId ?? `select-option-${option.value}`}
                  className="flex min-h-11 cursor-pointer items-center gap-3 rounded-md px-3 py-2 text-sm outline-none select-none data-disabled:cursor-not-allowed data-disabled:opacity-50 data-highlighted:bg-accent"
                >
                  <Base.ItemText className="min-w-0 flex-1">{option.label}</Base.ItemText>
                  <Base.ItemIndicator>
                    <Check className="size-4 text-primary-text" />
                  </Base.ItemIndicator>
                </Base.Item>
              ))}
            </Base.Popup>
          </Base.Positioner>
        </Base.Portal>
      )}
    </Base.Root>
  )
}
