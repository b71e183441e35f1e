import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

interface TapOverlayProps {
  title: string
  onClose: () => void
  children: ReactNode
}

/** Lies over the table until a press anywhere. */
export function TapOverlay({ title, onClose, children }: TapOverlayProps) {
  const { t, dir } = useI18n()
  return (
    <div className="absolute inset-0 z-30 flex items-center justify-center bg-black/50 p-2" onClick={onClose}>
      <section
        role="dialog"
        dir={dir}
        aria-label={title}
        className="flex max-h-full w-full max-w-sm animate-enter flex-col items-center gap-2 overflow-y-auto rounded-lg border bg-popover p-3 shadow-xl shadow-black/40"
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
