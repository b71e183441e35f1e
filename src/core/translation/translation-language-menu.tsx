/*
 * Shows a button with the current translation language and, in a popover, a searchable list to
 * pick another one. Whether the list is open and what is typed are state of this component, while
 * the choice itself goes to the translation object that the caller passes in. That object then
 * brings back the new target language, which marks the selected row and names the button.
 */
import { type ComponentProps, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { matchTranslationLanguages } from '@/core/translation/translation-languages'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { Button } from '@/kit/button'
import { CommandList } from '@/kit/command-list'
import { Popover, PopoverContent, PopoverTrigger } from '@/kit/popover'

interface TranslationLanguageMenuProps extends ComponentProps<typeof Button> {
  /**
   * Has to be the object that the screen shows its messages with: each call of
   * useMessageTranslation holds its own state.
   */
  translation: MessageTranslation
  /** Where there is room for a few letters only. */
  isShort?: boolean
}

/** The language that messages are translated into, and the list to choose another one from. */
export function TranslationLanguageMenu({ translation, isShort = false, ...props }: TranslationLanguageMenuProps) {
  const { t } = useI18n()
  const { currentLanguageInfo, targetLanguage, setTargetLanguage } = translation
  const [open, setOpen] = useState(false)
  const [query, setQuery] = useState('')
  const name = currentLanguageInfo?.nativeName ?? targetLanguage

  const choose = (code: string) => {
    setTargetLanguage(code)
    setOpen(false)
    // The query outlives the popover; without this the next opening would still be filtered.
    setQuery('')
  }
  const items = matchTranslationLanguages(query).map(({ code, name: englishName, nativeName }) => ({
    value: code,
    selected: code === targetLanguage,
    label: (
      <span className="flex min-w-0 flex-1 items-baseline justify-between gap-3">
        <span className="truncate">{nativeName}</span>
        <span className="text-xs text-muted-foreground">{isShort ? code : englishName}</span>
      </span>
    ),
  }))

  // The name is cut by code points, so a cut at 4 or 20 never halves a surrogate pair. A target
  // missing from the list shows its whole code.
  return (
    <Popover open={open} onOpenChange={setOpen}>
      <PopoverTrigger
        render={<Button variant="ghost" size="sm" aria-label={`${name}: ${t('chat.translate')}`} {...props} />}
        data-testid="button-translation-language"
      >
        {currentLanguageInfo ? [...name].slice(0, isShort ? 4 : 20).join('') : name}
      </PopoverTrigger>
      <PopoverContent align="end" className="p-2">
        <CommandList
          query={query}
          onQueryChange={setQuery}
          placeholder={t('chat.searchLanguage')}
          items={items}
          onChoose={choose}
          emptyText={t('language.noResults')}
          inputTestId="input-translation-language"
        />
      </PopoverContent>
    </Popover>
  )
}
