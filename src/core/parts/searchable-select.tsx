import { ChevronsUpDown } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { CommandList } from '@/kit/command-list'
import { useFieldAttributes } from '@/kit/field-context'
import { Popover, PopoverContent, PopoverTrigger } from '@/kit/popover'

export interface SearchableOption {
  value: string
  label: string
  keywords?: string[]
  disabled?: boolean
}

interface SearchableSelectProps {
  /** For the label of a form row; without one the placeholder is the name. */
  id?: string
  value: string
  onValueChange: (value: string) => void
  options: SearchableOption[]
  placeholder?: string
  searchPlaceholder?: string
  emptyText?: string
  disabled?: boolean
  className?: string
  triggerTestId?: string
  searchInputTestId?: string
}

const plain = (text: string) => text.trim().toLowerCase()

/** An option is found by the beginning of its label, value or keywords. */
function matchOptions(options: SearchableOption[], query: string): SearchableOption[] {
  const wanted = plain(query)
  return options.filter(({ label, value, keywords = [] }) =>
    [label, value, ...keywords].some((text) => plain(text).startsWith(wanted)),
  )
}

export function SearchableSelect(props: SearchableSelectProps) {
  const { id, value, options, placeholder = 'Select option', disabled = false } = props
  const [open, setOpen] = useState(false)
  const [query, setQuery] = useState('')
  const selected = options.find((option) => option.value === value)

  const choose = (next: string) => {
    props.onValueChange(next)
    setOpen(false)
    setQuery('')
  }

  return (
    <Popover open={open} onOpenChange={setOpen}>
      <PopoverTrigger
        id={id}
        render={
          <Button
            variant="outline"
            role="combobox"
            aria-expanded={open}
            aria-label={id === undefined ? placeholder : undefined}
            {...useFieldAttributes(id)}
            disabled={disabled}
            className={cn('w-full justify-between font-normal aria-invalid:border-destructive', props.className)}
            data-testid={props.triggerTestId}
          >
            <span className={cn('truncate', selected === undefined && 'text-muted-foreground')}>
              {selected?.label ?? placeholder}
            </span>
            <ChevronsUpDown className="text-muted-foreground" aria-hidden />
          </Button>
        }
      />
      <PopoverContent aria-label={placeholder} align="start" className="w-(--anchor-width) p-0">
        <CommandList
          query={query}
          onQueryChange={setQuery}
          placeholder={props.searchPlaceholder ?? 'Type to search...'}
          emptyText={props.emptyText ?? 'No option found'}
          items={matchOptions(options, query).map((option) => ({ ...option, selected: option.value === value }))}
          onChoose={choose}
          inputTestId={props.searchInputTestId}
        />
      </PopoverContent>
    </Popover>
  )
}
