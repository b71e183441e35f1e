import { Timer } from 'lucide-react'
import { useState } from 'react'
import { ForeignFile, foreignHost } from '@/core/files/foreign-host'
import { safeExternalUrl } from '@/core/links/external-links'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Dialog, DialogContent, DialogTitle } from '@/kit/dialog'
import { Tooltip } from '@/kit/tooltip'
import type { DirectMessage } from '@/messaging/chat/chat-records'
import { timeLeftText } from '@/messaging/chat/paid/auto-delete-times'
import { useServerNow } from '@/messaging/chat/use-server-now'

type ChatMediaViewProps = Pick<DirectMessage, 'mediaUrl' | 'mediaMimeType' | 'mediaOriginalName' | 'mediaThumbnailUrl'>

/** A message's picture or video, as the platform stored it. */
export function ChatMediaView({ mediaUrl, mediaMimeType, mediaOriginalName, mediaThumbnailUrl }: ChatMediaViewProps) {
  const { t } = useI18n()
  const [isOpen, setOpen] = useState(false)
  const address = safeExternalUrl(mediaUrl)
  const reduced = safeExternalUrl(mediaThumbnailUrl)
  const thumbnail = reduced !== null && foreignHost(reduced) === null ? reduced : null
  const name = mediaOriginalName || t('support.image')
  if (address === null) return <span dir="auto">{name}</span>
  if (mediaMimeType?.startsWith('video/')) {
    return (
      <figure className="flex max-w-70 flex-col gap-1">
        <ForeignFile address={address} isPicture={false}>
          <video
            src={address}
            poster={thumbnail ?? undefined}
            controls
            preload="metadata"
            className="max-h-75 w-full rounded-md bg-black"
          >
            {t('chat.videoUnplayable')}
          </video>
        </ForeignFile>
        {mediaOriginalName && (
          <figcaption className="truncate text-xs" dir="auto">
            {mediaOriginalName}
          </figcaption>
        )}
      </figure>
    )
  }
  return (
    <ForeignFile address={address} isPicture>
      <button type="button" onClick={() => setOpen(true)} className="max-w-full rounded-md" aria-label={name}>
        <img
          src={thumbnail ?? address}
          alt={name}
          loading="lazy"
          referrerPolicy="no-referrer"
          className="h-50 max-h-75 w-70 max-w-full rounded-md bg-muted object-cover"
        />
      </button>
      <Dialog open={isOpen} onOpenChange={setOpen}>
        <DialogContent className="max-w-none items-center border-none bg-black/95 p-2">
          <DialogTitle className="sr-only">{name}</DialogTitle>
          <img src={address} alt={name} referrerPolicy="no-referrer" className="max-h-[85dvh] max-w-full object-contain" />
        </DialogContent>
      </Dialog>
    </ForeignFile>
  )
}

/** The time until the platform deletes a message; the message itself goes when the platform says so. */
export function AutoDeleteCountdown({ autoDeleteAt }: { autoDeleteAt: string }) {
  const { t, language } = useI18n()
  const now = useServerNow()
  const hint = t('chat.deletesItself')
  const left = Date.parse(autoDeleteAt) - now
  return (
    <Tooltip label={hint}>
      {/* In a log each minute of each message would be read out. */}
      <Badge aria-live="off" variant="warning" className="tabular h-5 border border-warning/40 bg-transparent px-1.5">
        <Timer aria-hidden />
        {left > 0 ? timeLeftText(left, language) : t('chat.deletingNow')}
      </Badge>
    </Tooltip>
  )
}
