import type { ComponentProps } from 'react'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { type Icon, IconSlot } from '@/kit/icon-slot'

/** A label of the catalogue, or a plain text with its Arabic one. */
type StatusLabel = { label: TranslationKey } | { text: string; textAr?: string }

export type StatusLook = StatusLabel & {
  variant: ComponentProps<typeof Badge>['variant']
  icon?: Icon
}

export type StatusLooks = Readonly<Record<string, StatusLook>>

type StatusBadgeProps = Omit<ComponentProps<typeof Badge>, 'children'> & {
  of: StatusLooks
  status: string
}

/** A status that the page has no text for shows as it came. */
export function StatusBadge({ of: looks, status, variant = 'secondary', ...props }: StatusBadgeProps) {
  const { t, localized } = useI18n()
  const look = Object.hasOwn(looks, status) ? looks[status] : undefined
  if (look === undefined)
    return (
      <Badge variant={variant} {...props}>
        {status}
      </Badge>
    )
  return (
    <Badge variant={look.variant} {...props}>
      {look.icon && <IconSlot icon={look.icon} />}
      {'label' in look ? t(look.label) : localized(look.text, look.textAr)}
    </Badge>
  )
}
