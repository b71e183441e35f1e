/*
 * Draws the button that names the current language, by its own name on wide screens and by its
 * upper-case code on narrow ones, with English for a language the list doesn't have. Callers'
 * props can replace the look, but not the test id.
 */
import { Globe } from 'lucide-react'
import type { ComponentProps } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { supportedLanguages } from '@/core/translation/supported-languages'
import { Button } from '@/kit/button'

export function LanguageButton(props: ComponentProps<typeof Button>) {
  const { language } = useI18n()
  const current = supportedLanguages.find(({ code }) => code === language)
  return (
    <Button variant="outline" size="sm" aria-haspopup="dialog" {...props} data-testid="button-language-switch">
      <Globe aria-hidden />
      <span className="max-sm:hidden">{current?.nativeName ?? 'English'}</span>
      <span className="sm:hidden">{current?.code.toUpperCase() ?? 'EN'}</span>
    </Button>
  )
}
