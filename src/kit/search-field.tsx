import { Search, X } from 'lucide-react'
import { useRef, type ComponentProps } from 'react'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Input } from '@/kit/input'
import { useKitWords } from '@/kit/kit-words'

type SearchFieldProps = Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'type'> & {
  value: string
  onValueChange: (value: string) => void
  clearTestId?: string
  /** For a search that is a mode of the page: the button ends it, also while the field is empty. */
  onLeave?: () => void
}

/** `className` places the whole field; everything else reaches the input. */
export function SearchField({ value, onValueChange, placeholder, clearTestId, onLeave, className, ...props }: SearchFieldProps) {
  const words = useKitWords()
  const field = useRef<HTMLInputElement>(null)

  function clear() {
    onLeave?.()
    if (onLeave) return field.current?.blur()
    onValueChange('')
    field.current?.focus()
  }

  return (
    <div role="search" className={cn('relative w-full sm:w-72', className)}>
      <Search className="pointer-events-none absolute start-3 top-3.5 size-4 text-muted-foreground" aria-hidden />
      <Input
        ref={field}
        type="search"
        enterKeyHint="search"
        autoComplete="off"
        value={value}
        onChange={(event) => onValueChange(event.target.value)}
        placeholder={placeholder ?? words.search}
        aria-label={placeholder ?? words.search}
        // A phone or an account number keeps the order of its groups.
        dir={value === '' ? undefined : 'auto'}
        className="appearance-none ps-10 pe-11 text-left text-ellipsis [&::-webkit-search-cancel-button]:hidden [:dir(rtl)>&]:text-right"
        {...props}
      />
      {(value !== '' || onLeave) && (
        <Button
          variant="ghost"
          size="icon"
          onClick={clear}
          aria-label={words.clear}
          className="absolute end-0 top-0 text-muted-foreground"
          data-testid={clearTestId}
        >
          <X className="size-4" aria-hidden />
        </Button>
      )}
    </div>
  )
}
