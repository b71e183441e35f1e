import { Headset } from 'lucide-react'
import { useState } from 'react'
import { usePartOnDemand } from '@/core/loading/use-part-on-demand'
import { useSupportContacts } from '@/core/support/support-contacts'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

const loadDialog = () => import('@/core/support/support-contacts-dialog')

/** Reaches support from outside a session. */
export function SupportContactsButton() {
  const { t } = useI18n()
  const contacts = useSupportContacts()
  const [isOpen, setOpen] = useState(false)
  const { Part: Dialog, loadPart, loadAhead } = usePartOnDemand(loadDialog)

  const toggle = () => {
    setOpen(!isOpen)
    loadPart(() => setOpen(false))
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
