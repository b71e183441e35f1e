import { ExternalLink, Image } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { site } from '@/core/site'
import { useI18n } from '@/core/translation/i18n-provider'
import { leftToRight } from '@/core/translation/isolated'

/** The host that would learn from a request who reads a message, and when; null for those that already know. */
export function foreignHost(address: string): string | null {
  const { host, hostname } = new URL(address)
  return host === location.host || [site.host, ...site.attachmentHosts].includes(hostname) ? null : host
}

interface ForeignFileProps {
  address: string
  isPicture: boolean
  /** The file as it shows by itself where it comes from a known host. */
  children: ReactNode
}

const look = 'flex min-h-11 max-w-full items-center gap-2 text-start text-sm underline underline-offset-2'

/** A file on an unknown host waits for a press. A video opens in a tab of its own: a `<video>` always sends the referrer. */
export function ForeignFile({ address, isPicture, children }: ForeignFileProps) {
  const { t } = useI18n()
  const [isWanted, setWanted] = useState(false)
  const host = foreignHost(address)
  if (host === null || isWanted) return children
  const Icon = isPicture ? Image : ExternalLink
  const content = (
    <>
      <Icon className="size-5 shrink-0" aria-hidden />
      <span className="min-w-0 wrap-anywhere">
        {t(isPicture ? 'common.loadPictureFrom' : 'common.openFileAt', { host: leftToRight(host) })}
      </span>
    </>
  )
  if (isPicture) {
    return (
      <button type="button" onClick={() => setWanted(true)} className={look} data-testid="button-load-foreign">
        {content}
      </button>
    )
  }
  return (
    <a href={address} target="_blank" rel="noopener noreferrer" className={look} data-testid="link-foreign-file">
      {content}
    </a>
  )
}
