import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

interface TapOverlayProps {
  title: string
  badge?: ReactNode
  /** Presses on the panel itself leave it open. */
  staysOnPress?: boolean
  onClose: () => void
  children: ReactNode
}

/** Lies over the table until a tap. */
export function TapOverlay({ title, badge, staysOnPress = false, onClose, children }: TapOverlayProps) {
  const { localized, dir } = useI18n()
  return (
    <div className="absolute inset-0 z-30 flex items-center justify-center bg-black/55 p-3" onClick={onClose}>
      <section
        dir={dir}
        aria-label={title}
        onClick={(event) => staysOnPress && event.stopPropagation()}
        className="flex max-h-full w-full max-w-md animate-enter flex-col gap-3 overflow-y-auto rounded-lg border bg-popover p-4 shadow-xl shadow-black/40"
      >
        <header className="flex items-center justify-center gap-2">
          <h2 className="text-base font-semibold">{title}</h2>
          {badge}
        </header>
        {children}
        <Button variant="ghost" className="text-muted-foreground" onClick={onClose}>
          {localized('Tap to close', 'اضغط للإغلاق')}
        </Button>
      </section>
    </div>
  )
}
