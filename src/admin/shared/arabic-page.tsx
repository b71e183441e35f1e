import type { ComponentProps } from 'react'
import { PartLanguageContext } from '@/kit/part-language'

const arabic = { lang: 'ar', dir: 'rtl' } as const

/** A page whose texts are Arabic in every language of the console, with the dialogs that it opens. */
export function ArabicPage(props: ComponentProps<'div'>) {
  return (
    <PartLanguageContext value={arabic}>
      <div {...arabic} {...props} />
    </PartLanguageContext>
  )
}
