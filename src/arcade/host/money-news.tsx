/*
 * Shows money notices as an alert over the game, with one button that closes them all. It keeps no
 * state: the caller hands over the list and empties it when the button is pressed.
 */
import { X } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Notice } from '@/kit/notice'

interface MoneyNewsProps {
  /**
   * The text also serves as the React key, so two entries at a time must not have the same text.
   */
  news: readonly { title?: string; text: string }[]
  onClose: () => void
}

/** Lies over the game's upper edge; presses beside its button go through to the game. */
export function MoneyNews({ news, onClose }: MoneyNewsProps) {
  const { t } = useI18n()
  // Without news there must be no alert element, since it would lie empty over the game.
  if (news.length === 0) return null
  return (
    <div role="alert" className="pointer-events-none absolute inset-x-0 top-0 flex animate-enter justify-center p-2">
      <div className="relative flex w-full max-w-md flex-col gap-2 rounded-lg bg-popover shadow-lg">
        <Notice tone="warning" className="pe-12">
          {news.map(({ title, text }) => (
            <p key={text}>
              {title && <span className="block font-medium">{title}</span>}
              {text}
            </p>
          ))}
        </Notice>
        <Button
          variant="ghost"
          size="icon"
          onClick={onClose}
          aria-label={t('common.close')}
          className="pointer-events-auto absolute end-0 top-0"
        >
          <X />
        </Button>
      </div>
    </div>
  )
}
