/*
 * Shows a centred card with the translated title and description for an address without a page. It
 * sets the text direction itself, so it needs no frame around it for that.
 */
import { CircleAlert } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card } from '@/kit/card'

export function NotFoundPage() {
  const { t, dir } = useI18n()
  return (
    <div className="flex h-[80dvh] max-h-full items-center justify-center p-4" dir={dir}>
      <Card className="w-full max-w-md space-y-2 p-6">
        <h1 className="flex items-center gap-2 text-lg font-semibold">
          <CircleAlert className="size-6 shrink-0 text-destructive-text" aria-hidden />
          {t('notFound.title')}
        </h1>
        <p className="text-sm text-muted-foreground">{t('notFound.description')}</p>
      </Card>
    </div>
  )
}
