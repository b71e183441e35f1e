import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

interface TapOverlayProps {
  title: string
  onClose: () => void
  children: ReactNode
}

/** Takes the place of the table until a press anywhere. */
export function TapOverlay({ title, onClose, children }: TapOverlayProps) {
  const { t, dir } = useI18n()
  return (
    <div className="absolute inset-x-0 top-0 -bottom-11 z-30 flex items-start justify-center px-1" onClick={onClose}>
      <section
        role="dialog"
        dir={dir}
        aria-label={title}
        className="flex max-h-full min-h-[calc(100%-2.75rem)] w-full max-w-sm animate-enter flex-col items-center justify-center-safe gap-2 overflow-y-auto rounded-lg border bg-popover p-3 shadow-xl shadow-black/40"
      >
        <h2 className="text-base font-semibold">{title}</h2>
        {children}
        <Button variant="ghost" size="sm" className="text-muted-foreground">
          {t('baloot.tapToDismiss')}
        </Button>
      </section>
    </div>
  )
}
