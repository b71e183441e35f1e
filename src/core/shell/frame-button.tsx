import { Menu } from 'lucide-react'
import { useLayoutEffect, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { useIsPhone } from '@/kit/use-is-phone'

/**
 * Stands in the title's line of a running match, which has a phone's screen to itself, and brings the app's header and tabs back.
 * They fold away only while it is on the page: nobody is left without a way on.
 */
export function FrameButton({ className }: { className?: string }) {
  const { t } = useI18n()
  const isPhone = useIsPhone()
  const [isOpen, setOpen] = useState(false)
  // Told by an attribute, because tables measure their room before the frame would be drawn again.
  useLayoutEffect(() => {
    const { dataset } = document.documentElement
    dataset.match = isOpen ? 'open' : 'alone'
    return () => {
      delete dataset.match
    }
  }, [isOpen])
  if (!isPhone) return null
  return (
    <Button
      variant={isOpen ? 'secondary' : 'ghost'}
      size="icon"
      aria-label={t('nav.appMenu')}
      aria-expanded={isOpen}
      onClick={() => setOpen(!isOpen)}
      className={className}
      data-testid="button-app-frame"
    >
      <Menu />
    </Button>
  )
}
