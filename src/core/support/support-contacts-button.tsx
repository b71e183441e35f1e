import { Headset } from 'lucide-react'
import { useState } from 'react'
import { importAgain } from '@/core/shell/import-again'
import { useSupportContacts } from '@/core/support/support-contacts'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { toast } from '@/kit/toast'

type DialogModule = typeof import('@/core/support/support-contacts-dialog')

const loadDialog = () => importAgain<DialogModule>(() => import('@/core/support/support-contacts-dialog'))
const loadAhead = () => void loadDialog().catch(() => undefined)

/** Reaches support from outside a session. The list comes with the first press, so that no page waits for it. */
export function SupportContactsButton() {
  const { t } = useI18n()
  const contacts = useSupportContacts()
  const [isOpen, setOpen] = useState(false)
  const [Dialog, setDialog] = useState<DialogModule['default'] | null>(null)

  const toggle = () => {
    setOpen(!isOpen)
    if (Dialog !== null) return
    loadDialog().then(
      (module) => setDialog(() => module.default),
      () => {
        setOpen(false)
        toast({ variant: 'destructive', title: t('common.error') })
      },
    )
  }
  return (
    <>
      <Button
        variant="outline"
        size="sm"
        onClick={toggle}
        onPointerEnter={loadAhead}
        aria-label={t('support.title')}
        aria-haspopup="dialog"
        title={t('support.title')}
        data-testid="button-support-contacts"
      >
        <Headset aria-hidden />
        <span className="max-sm:hidden">{t('support.title')}</span>
      </Button>
      {Dialog !== null && <Dialog open={isOpen} onOpenChange={setOpen} {...contacts} />}
    </>
  )
}
