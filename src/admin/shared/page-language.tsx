import type { ReactNode } from 'react'
import { PartLanguageContext } from '@/kit/part-language'

const english = { lang: 'en', dir: 'ltr' } as const
const arabic = { lang: 'ar', dir: 'rtl' } as const

function InLanguage({ language, children }: { language: typeof english | typeof arabic; children: ReactNode }) {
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
