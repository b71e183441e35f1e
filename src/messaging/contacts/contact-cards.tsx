import { queryOptions, useQuery } from '@tanstack/react-query'
import { ExternalLink, Headset, Link2, Mail, Phone } from 'lucide-react'
import type { ReactNode } from 'react'
import { SocialIcon } from '@/core/parts/social-icons'
import { numberOf, type Read, readList, textOf, withId } from '@/core/records/read-values'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { buttonVariants } from '@/kit/button'
import { Card } from '@/kit/card'
import { cn } from '@/kit/cn'
import { Skeleton } from '@/kit/skeleton'
import { contactAddress } from '@/messaging/contacts/contact-address'

type Contact = Read<typeof readContact>

const readContact = withId(({ type, label, value, displayOrder, isActive }, id) => {
  if (isActive !== true) return undefined
  return { id, type: textOf(type), label: textOf(label), value: textOf(value), displayOrder: numberOf(displayOrder) }
})

const readActiveContacts = (answer: unknown) =>
  readList(answer, readContact).toSorted((one, other) => one.displayOrder - other.displayOrder)

interface ContactLook {
  mark: ReactNode
  /** Dark enough for white text on it. */
  colour: string
  /** For a contact without a label. */
  title: TranslationKey
}

const otherLook: ContactLook = { mark: <Link2 aria-hidden />, colour: 'bg-gray-600', title: 'support.otherLink' }

const looks: Readonly<Record<string, ContactLook>> = {
  whatsapp: { mark: <SocialIcon name="SiWhatsapp" />, colour: 'bg-green-700', title: 'support.whatsapp' },
  telegram: { mark: <SocialIcon name="SiTelegram" />, colour: 'bg-blue-600', title: 'support.telegram' },
  email: { mark: <Mail aria-hidden />, colour: 'bg-red-600', title: 'support.email' },
  phone: { mark: <Phone aria-hidden />, colour: 'bg-emerald-700', title: 'support.phone' },
  facebook: { mark: <SocialIcon name="SiFacebook" />, colour: 'bg-blue-800', title: 'support.facebook' },
  instagram: { mark: <SocialIcon name="SiInstagram" />, colour: 'bg-pink-600', title: 'support.instagram' },
  twitter: { mark: <SocialIcon name="SiX" />, colour: 'bg-sky-700', title: 'support.twitter' },
  discord: { mark: <SocialIcon name="SiDiscord" />, colour: 'bg-indigo-600', title: 'support.discord' },
}

export const contactsQuery = queryOptions({ queryKey: ['/api/support/contacts'], select: readActiveContacts })

/** The ways to reach support that staff have switched on. */
export function ContactCards() {
  const { t } = useI18n()
  const { data, error, refetch } = useQuery(contactsQuery)
  if (data === undefined && error !== null) {
    return (
      <Card>
        <QueryErrorState error={error} onRetry={() => void refetch()} />
      </Card>
    )
  }
  if (data?.length === 0) {
    return (
      <Card>
        <EmptyState icon={Headset} title={t('support.noContacts')} description={t('support.noContactsDesc')} />
      </Card>
    )
  }
  return (
    <div className="grid grid-fill-76 gap-3 sm:gap-4">
      {data?.map((contact) => <ContactCard key={contact.id} contact={contact} />) ??
        [1, 2, 3].map((card) => <Skeleton key={card} className="h-36 rounded-lg" />)}
    </div>
  )
}

function ContactCard({ contact: { id, type, label, value } }: { contact: Contact }) {
  const { t } = useI18n()
  const { mark, colour, title } = (Object.hasOwn(looks, type) && looks[type]) || otherLook
  return (
    <Card className="justify-between px-4 sm:px-5" data-testid={`card-contact-${id}`}>
      <div className="flex min-w-0 items-center gap-3">
        <span className={cn('flex size-11 shrink-0 items-center justify-center rounded-full text-white [&_svg]:size-5', colour)}>
          {mark}
        </span>
        <div className="min-w-0 flex-1">
          <h2 className="text-base font-semibold wrap-anywhere">
            <bdi>{label || t(title)}</bdi>
          </h2>
          <p className="flex text-sm text-muted-foreground">
            <span className="wrap-anywhere" dir="ltr">
              {value}
            </span>
          </p>
        </div>
      </div>
      <a
        href={contactAddress(type, value)}
        target="_blank"
        rel="noopener noreferrer"
        className={cn(buttonVariants(), 'w-full text-white [&_svg]:size-4', colour)}
        data-testid={`button-contact-${id}`}
      >
        {mark} {t('support.contact')} <ExternalLink className="opacity-80 rtl:-scale-x-100" aria-hidden />
      </a>
    </Card>
  )
}
