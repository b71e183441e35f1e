import { useQuery } from '@tanstack/react-query'
import { type ReactNode, useState } from 'react'
import { accountStatuses } from '@/admin/players/account-look'
import { accountQuery, accountsQuery } from '@/admin/players/account-records'
import { UserProfile } from '@/admin/players/user-profile-sheet'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { type Terms, useTerms } from '@/core/api/use-terms'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { PartLanguageContext, usePartLanguage } from '@/kit/part-language'

const english = { lang: 'en', dir: 'ltr' } as const

const standings: Readonly<Record<string, string>> = { banned: 'محظور', suspended: 'موقوف', inactive: 'غير نشط' }

const linkStyle = [
  'relative text-start underline decoration-muted-foreground/60 decoration-dotted underline-offset-4',
  'after:absolute after:-inset-2 hover:decoration-solid',
].join(' ')

/** Once on a page whose decisions pay somebody: the statuses beside its names are those of now. */
export const useCurrentStandings = () => useQuery({ ...accountsQuery, refetchInterval: 15_000 })

/** For a press that pays a player out: not where a colleague has banned the account since the page was read. */
export function useStandingTerms(player: string): Terms {
  const { localized } = useI18n()
  return useTerms(
    accountQuery(player),
    // An active account says nothing beside its name, like one that isn't read yet.
    (account) => standings[account?.status ?? ''] ?? null,
    localized(
      'The status of this account has just changed. Look at it before you approve.',
      'تغيّرت حالة هذا الحساب للتو. راجعها قبل الموافقة.',
    ),
  )
}

interface PlayerNameProps {
  /** Id or user name. */
  player: string
  children?: ReactNode
  className?: string
  /** The record shows the account's status itself. */
  isStatusShown?: boolean
}

/** A player in any record of the console: the name opens the account, and an account that isn't active says so beside it. */
export function PlayerName({ player, children = player, className, isStatusShown = false }: PlayerNameProps) {
  const { localized } = useI18n()
  const isEnglish = usePartLanguage().lang === 'en'
  const { data: account } = useQuery(accountQuery(player))
  const [isOpen, setOpen] = useState(false)
  if (account === undefined) return <bdi className={className}>{children}</bdi>
  const look = accountStatuses[account.status]
  const standing = standings[account.status]
  return (
    <>
      <button
        type="button"
        onClick={() => setOpen(true)}
        className={cn(linkStyle, className)}
        data-testid={`button-player-${account.id}`}
      >
        <bdi>{children}</bdi>
      </button>
      {!isStatusShown && standing && look && 'text' in look && (
        <Badge variant={look.variant} className="ms-1.5">
          {isEnglish ? look.text : localized(look.text, standing)}
        </Badge>
      )}
      <PartLanguageContext value={english}>
        <RecordDialog record={isOpen ? account : null} onClose={() => setOpen(false)} title="User Profile" as="sheet">
          {(open) => <UserProfile account={open} />}
        </RecordDialog>
      </PartLanguageContext>
    </>
  )
}
