import { type ComponentType, useState } from 'react'
import { importAgain } from '@/core/releases/import-again'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast } from '@/kit/toast-manager'

/** A part of the page whose module comes with the first press on its button, so that no page waits for it. */
export function usePartOnDemand<Props>(load: () => Promise<{ default: ComponentType<Props> }>) {
  const { t } = useI18n()
  const [Part, setPart] = useState<ComponentType<Props> | null>(null)

  const loadPart = (onFailure?: () => void) => {
    if (Part !== null) return
    importAgain(load).then(
      (module) => setPart(() => module.default),
      () => {
        onFailure?.()
        toast({ variant: 'destructive', title: t('common.error'), description: t('auth.noConnection') })
      },
    )
  }
  return { Part, loadPart, loadAhead: () => void importAgain(load).catch(() => undefined) }
}
