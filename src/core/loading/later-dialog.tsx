import { type ComponentType, useEffect, useEffectEvent, useState } from 'react'
import { createPortal } from 'react-dom'
import { afterPage } from '@/core/loading/after-page'
import { importAgain } from '@/core/releases/import-again'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { backdropStyle } from '@/kit/overlay-style'
import { Spinner } from '@/kit/spinner'
import { toast } from '@/kit/toast-manager'

interface Opening {
  open: boolean
  onOpenChange: (open: boolean) => void
}

/** A dialog that no page waits for: its module comes once the page has settled, or with the press that opens it. */
export function laterDialog<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
): ComponentType<Props & Opening> {
  let loaded: ComponentType<Props> | null = null
  return function LaterDialog(props: Props & Opening) {
    const { open, onOpenChange } = props
    const { t } = useI18n()
    const [Part, setPart] = useState(() => loaded)
    const [wasOpened, setOpened] = useState(open)
    if (open && !wasOpened) setOpened(true)

    const giveUp = useEffectEvent(() => {
      if (!open) return
      onOpenChange(false)
      toast({ variant: 'destructive', title: t('common.error'), description: t('auth.noConnection') })
    })
    useEffect(() => {
      if (Part !== null) return
      const bring = () =>
        void importAgain(load).then((module) => {
          loaded = module.default
          setPart(() => module.default)
        }, giveUp)
      return open ? bring() : afterPage('quiet', bring)
    }, [Part, open])

    if (Part !== null) return wasOpened && <Part {...props} />
    return (
      open &&
      // Above the bottom navigation, which comes after the page.
      createPortal(
        <div className={cn(backdropStyle, 'grid place-items-center')} role="status" aria-label={t('common.loading')}>
          <Spinner className="size-8 text-white" />
        </div>,
        document.body,
      )
    )
  }
}
