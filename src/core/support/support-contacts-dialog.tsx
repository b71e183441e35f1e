import { Headset, Mail, Phone } from 'lucide-react'
import type { ReactNode } from 'react'
import { buildContactLink, type SupportContact } from '@/core/support/support-contacts'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { Dialog, DialogContent, DialogDescription, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Spinner } from '@/kit/spinner'

interface ContactLook {
  mark: ReactNode
  colour: string
  title: TranslationKey
}

const otherLook: ContactLook = { mark: '🔗', colour: 'bg-gray-500', title: 'support.otherLink' }

const looks: Readonly<Record<string, ContactLook>> = {
  whatsapp: { mark: '📱', colour: 'bg-green-600', title: 'support.whatsapp' },
  telegram: { mark: '✈️', colour: 'bg-sky-500', title: 'support.telegram' },
  email: { mark: <Mail />, colour: 'bg-linear-to-br from-amber-500 to-orange-600', title: 'support.email' },
  phone: { mark: <Phone />, colour: 'bg-linear-to-br from-emerald-500 to-teal-600', title: 'support.phone' },
  facebook: { mark: '👤', colour: 'bg-blue-600', title: 'support.facebook' },
  instagram: { mark: '📸', colour: 'bg-linear-to-br from-pink-500 to-purple-600', title: 'support.instagram' },
  twitter: { mark: '𝕏', colour: 'bg-gray-800', title: 'support.twitter' },
  discord: { mark: '🎮', colour: 'bg-linear-to-br from-indigo-500 to-violet-600', title: 'support.discord' },
}

function ContactLink({ contact: { type, label, value } }: { contact: SupportContact }) {
  const { t } = useI18n()
  const { mark, colour, title } = (Object.hasOwn(looks, type) && looks[type]) || otherLook
  return (
    <a
      href={buildContactLink(type, value)}
      target="_blank"
      rel="noopener noreferrer"
      className="flex min-h-14 items-center gap-3 rounded-md p-2 transition-colors duration-150 hover:bg-accent active:bg-accent"
      data-testid="link-support-contact"
    >
      <span className={cn('flex size-11 shrink-0 items-center justify-center rounded-md text-lg text-white', colour)} aria-hidden>
        {mark}
      </span>
      <span className="min-w-0">
        <span className="block truncate text-sm font-medium">{label || t(title)}</span>
        <span className="block truncate text-sm text-muted-foreground">
          <bdi dir="ltr">{value}</bdi>
        </span>
      </span>
    </a>
  )
}

function ContactList({ contacts, isLoading }: { contacts: SupportContact[]; isLoading: boolean }) {
  const { t } = useI18n()
  if (isLoading) {
    return (
      <div className="flex h-32 items-center justify-center" role="status" aria-label={t('common.loading')}>
        <Spinner />
      </div>
    )
  }
  if (contacts.length === 0) {
    return (
      <div className="flex h-32 flex-col items-center justify-center gap-2 text-center text-sm text-muted-foreground">
        <Headset className="size-8" aria-hidden />
        <p>{t('support.noContacts')}</p>
      </div>
    )
  }
  return (
    <div className="-mx-2 flex flex-col">
      {contacts.map((contact) => (
        <ContactLink key={contact.id} contact={contact} />
      ))}
    </div>
  )
}

interface SupportContactsDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  contacts: SupportContact[]
  isLoading: boolean
}

export default function SupportContactsDialog({ open, onOpenChange, contacts, isLoading }: SupportContactsDialogProps) {
  const { t } = useI18n()
  return (
    <Dialog open={open} onOpenChange={onOpenChange}>
      <DialogContent className="max-w-md" data-testid="dialog-support-contacts">
        <DialogHeader>
          <div className="flex items-center gap-3">
            <span className="flex size-11 shrink-0 items-center justify-center rounded-full bg-primary/12 text-primary-text">
              <Headset className="size-5" aria-hidden />
            </span>
            <div>
              <DialogTitle>{t('support.technicalSupport')}</DialogTitle>
              <DialogDescription>{t('support.hereToHelp')}</DialogDescription>
            </div>
          </div>
        </DialogHeader>
        <p className="text-sm font-medium">{t('support.chooseContact')}</p>
        <ContactList contacts={contacts} isLoading={isLoading} />
        <p className="text-center text-xs text-muted-foreground">{t('support.available247')}</p>
      </DialogContent>
    </Dialog>
  )
}
