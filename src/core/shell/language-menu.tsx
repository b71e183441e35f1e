/*
 * Lets the player search the supported languages and pick one from a popover. The text typed into
 * the search narrows the list on each render, and a press on a row sets the language through the
 * i18n provider and closes the popover. The language itself lives in that provider; only the
 * search text and the open state are kept here.
 */
import { Check, Search } from 'lucide-react'
import { useState } from 'react'
import { LanguageButton } from '@/core/shell/language-button'
import { useI18n } from '@/core/translation/i18n-provider'
import { matchLanguages } from '@/core/translation/supported-languages'
import { cn } from '@/kit/cn'
import { Input } from '@/kit/input'
import { Popover, PopoverContent, PopoverTrigger } from '@/kit/popover'

/** The list of languages, behind the switcher's button. */
export default function LanguageMenu() {
  const { language, setLanguage, t } = useI18n()
  // Starts open, because the switcher puts this menu in place of its plain button only after the
  // menu was asked for: a second press would be needed otherwise.
  const [open, setOpen] = useState(true)
  const [query, setQuery] = useState('')
  // Derived on each render and not kept in state, so it can't fall out of step with the query.
  const matches = matchLanguages(query)

  // Clearing the query lets the next opening start with an empty search. Closing without a choice
  // runs only setOpen, so the typed text is still there afterwards.
  const choose = (code: string) => {
    setLanguage(code)
    setOpen(false)
    setQuery('')
  }

  return (
    <Popover open={open} onOpenChange={setOpen}>
      <PopoverTrigger render={<LanguageButton />} />
      <PopoverContent align="end" className="w-72 p-0">
        <div className="relative border-b p-2">
          <Search className="pointer-events-none absolute start-5 top-1/2 size-4 -translate-y-1/2 text-muted-foreground" aria-hidden />
          <Input
            value={query}
            onChange={(event) => setQuery(event.target.value)}
            placeholder={t('language.search')}
            aria-label={t('language.search')}
            className="ps-9"
            data-testid="input-language-search"
          />
        </div>
        <div className="h-[300px] overflow-y-auto p-1">
          {matches.length === 0 && (
            <p className="p-4 text-center text-sm text-muted-foreground">{t('language.noResults')}</p>
          )}
          {matches.map(({ code, name, nativeName, flag }) => (
            <button
              key={code}
              type="button"
              onClick={() => choose(code)}
              aria-current={code === language || undefined}
              className={cn(
                'flex min-h-11 w-full items-center gap-3 rounded-md px-3 py-1.5 text-start hover:bg-accent',
                code === language && 'bg-accent',
              )}
              data-testid={`button-lang-${code}`}
            >
              <span aria-hidden>{flag}</span>
              <span className="min-w-0 flex-1">
                <span className="block truncate text-sm">{nativeName}</span>
                <span className="block truncate text-xs text-muted-foreground">{name}</span>
              </span>
              {code === language && <Check className="size-4 shrink-0 text-primary-text" aria-hidden />}
            </button>
          ))}
        </div>
      </PopoverContent>
    </Popover>
  )
}
