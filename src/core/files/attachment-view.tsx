/*
 * Shows one attachment as a picture, a video player or a named link, depending on `kind` and on
 * whether its address passes `safeExternalUrl`. The name is settled first, as it serves both the
 * label and the picture's alt text. Whatever has an address goes through `ForeignFile`, which
 * holds its children back while the host is unknown.
 */
import { FileText } from 'lucide-react'
import { type AttachmentKind, attachmentTexts } from '@/core/files/attachment'
import { plainName } from '@/core/records/person-name'
import { ForeignFile } from '@/core/files/foreign-host'
import { safeExternalUrl } from '@/core/links/external-links'
import { useI18n } from '@/core/translation/i18n-provider'

interface AttachmentViewProps {
  /** As the server sent it: an unsafe address leaves only the name. */
  url: string | null | undefined
  kind: AttachmentKind
  name?: string | null
}

/** A message's picture, video or file; pictures and files open in a tab of their own. */
export function AttachmentView({ url, kind, name }: AttachmentViewProps) {
  const { t } = useI18n()
  // With `||`, a name that `plainName` leaves empty also gives way to the word for its kind.
  const shownName = plainName(name ?? '') || t(attachmentTexts[kind])
  const address = safeExternalUrl(url)
  const label = (
    <span className="flex min-h-11 items-center gap-2">
      <FileText className="size-5 shrink-0" aria-hidden />
      <span className="min-w-0 break-words" dir="auto">
        {shownName}
      </span>
    </span>
  )
  // Has to come before `ForeignFile`, whose `new URL` needs an address it can parse.
  if (address === null) return label
  // A video stays outside the link, so a press on its controls opens no tab.
  if (kind === 'video') {
    return (
      <ForeignFile address={address} isPicture={false}>
        <video src={address} controls preload="metadata" className="h-44 w-60 max-w-full rounded-md bg-black" />
      </ForeignFile>
    )
  }
  const link = (
    <a href={address} target="_blank" rel="noopener noreferrer" className="block max-w-full underline underline-offset-2">
      {kind === 'image' ? (
        <img
          src={address}
          alt={shownName}
          loading="lazy"
          referrerPolicy="no-referrer"
          className="h-44 w-60 max-w-full rounded-md bg-muted object-cover"
        />
      ) : (
        label
      )}
    </a>
  )
  return (
    <ForeignFile address={address} isPicture={kind === 'image'}>
      {link}
    </ForeignFile>
  )
}
