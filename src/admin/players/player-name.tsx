import { useQuery } from '@tanstack/react-query'
import { type ReactNode, useState } from 'react'
import { accountStatuses } from '@/admin/players/account-look'
import { accountsQuery } from '@/admin/players/account-records'
import { UserProfile } from '@/admin/players/user-profile-sheet'
import { RecordDialog } from '@/admin/shared/record-dialog'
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

interface PlayerNameProps {
  /** Id or user name. */
  player: string
  children?: ReactNode
  className?: string
}

/** A player in any record of the console: the name opens the account, and an account that isn't active says so beside it. */
export function PlayerName({ player, children = player, className }: PlayerNameProps) {
  const { localized } = useI18n()
  const isEnglish = usePartLanguage().lang === 'en'
  // Rows that come in while somebody scrolls don't each ask anew.
  const { data } = useQuery({ ...accountsQuery, staleTime: 10_000 })
  const [isOpen, setOpen] = useState(false)
  const account = data?.find(({ id, username }) => id === player || username === player)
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
      {standing && look && 'text' in look && (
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
