import { type ComponentType, useState } from 'react'
import { importAgain } from '@/core/shell/import-again'
import { LanguageButton } from '@/core/shell/language-button'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast } from '@/kit/toast'

const loadMenu = () => importAgain(() => import('@/core/shell/language-menu'))

/** The list comes with the first press, so that no page waits for it. */
export function LanguageSwitcher() {
  const { t } = useI18n()
  const [Menu, setMenu] = useState<ComponentType | null>(null)
  const open = () => {
    loadMenu().then(
      (module) => setMenu(() => module.default),
      () => toast({ variant: 'destructive', title: t('common.error') }),
    )
  }
  const loadAhead = () => void loadMenu().catch(() => undefined)
  return Menu === null ? <LanguageButton onClick={open} onPointerEnter={loadAhead} /> : <Menu />
}
