import { ArrowLeft } from 'lucide-react'
import { useEffect } from 'react'
import { useLocation } from 'wouter'
import type { Bilingual, LegalBlock, LegalDocument } from '@/account/legal/legal-document'
import { keepReferral } from '@/account/sign-in/kept-referral'
import { useAuth } from '@/core/session/auth-provider'
import { ThemeToggle } from '@/core/shell/theme-toggle'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Card } from '@/kit/card'

type Read = (text: Bilingual) => string

function Block({ block, read }: { block: LegalBlock; read: Read }) {
  if (block.kind === 'paragraph') return <p>{read(block.text)}</p>
  return (
    <>
      {block.heading && <h3 className="pt-1 font-medium text-foreground">{read(block.heading)}</h3>}
      <ul className="list-disc space-y-2 ps-5">
        {block.items.map((item) =>
          'label' in item ? (
            <li key={item.label.en}>
              <strong className="font-semibold text-foreground">{read(item.label)}</strong> {read(item.text)}
            </li>
          ) : (
            <li key={item.en}>{read(item)}</li>
          ),
        )}
      </ul>
    </>
  )
}

/** The page that both legal documents share. They are written in Arabic and English; every other language reads English. */
export function LegalPageFrame({ document }: { document: LegalDocument }) {
  const { language, dir } = useI18n()
  const { user } = useAuth()
  const [, navigate] = useLocation()
  const isArabic = language === 'ar'
  const read: Read = (text) => (isArabic ? text.ar : text.en)
  const wayBack = user ? { en: 'Back', ar: 'رجوع' } : { en: 'Back to Login', ar: 'العودة لتسجيل الدخول' }
  const Icon = document.icon
  useEffect(keepReferral, [])

  return (
    <div dir={dir} className="relative min-h-dvh px-4 pt-4 pb-12">
      {/* A player's frame has one already. */}
      {!user && (
        <div className="pt-safe absolute end-4 top-4">
          <ThemeToggle />
        </div>
      )}
      <div className="mx-auto max-w-3xl" lang={isArabic ? 'ar' : 'en'}>
        <Button variant="ghost" size="sm" className="my-1" onClick={() => navigate('/')}>
          <ArrowLeft className="rtl:-scale-x-100" aria-hidden />
          {read(wayBack)}
        </Button>
        <Card dir={isArabic ? 'rtl' : 'ltr'} className="mt-3 p-5 sm:p-8">
          <header className="border-b pb-5">
            <h1 className="flex items-center gap-3 text-xl font-semibold">
              <Icon className="size-7 shrink-0 text-primary-text" aria-hidden />
              {read(document.title)}
            </h1>
            <p className="mt-2 text-sm text-muted-foreground">{read(document.updated)}</p>
          </header>
          {document.sections.map((section, index) => (
            <section key={section.title.en} className="mt-7 space-y-3 text-muted-foreground">
              <h2 className="text-lg font-semibold text-foreground">
                {index + 1}. {read(section.title)}
              </h2>
              {section.blocks.map((block, place) => (
                <Block key={place} block={block} read={read} />
              ))}
            </section>
          ))}
        </Card>
      </div>
    </div>
  )
}
