import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { PartLanguageContext } from '@/kit/part-language'
import { useRootValue } from '@/kit/use-root-value'

export const english = { lang: 'en', dir: 'ltr' } as const
const arabic = { lang: 'ar', dir: 'rtl' } as const

function InLanguage({ language, children }: { language: typeof english | typeof arabic; children: ReactNode }) {
  const { dir } = useI18n()
  // Toasts stand where the page's lines end, clear of the buttons at their start. In an Arabic console an English page
  // ends on the right, where the navigation is: they stand beside it.
  useRootValue('--toasts-direction', language.dir)
  useRootValue('--toasts-beside', language.dir === dir ? '0rem' : 'var(--navigation-width, 0rem)')
  return (
    <PartLanguageContext value={language}>
      <div className="contents" {...language}>
        {children}
      </div>
    </PartLanguageContext>
  )
}

/** A page, or a part of one, whose texts are English in every language of the console, with the dialogs that it opens. */
export function EnglishPage({ children }: { children: ReactNode }) {
  return <InLanguage language={english}>{children}</InLanguage>
}

/** The same for Arabic texts. */
export function ArabicPage({ children }: { children: ReactNode }) {
  return <InLanguage language={arabic}>{children}</InLanguage>
}
