import { useQuery, useQueryClient } from '@tanstack/react-query'
import { UserX } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { accountStatuses } from '@/admin/players/account-look'
import { accountsQuery, standingQuery, statusIn } from '@/admin/players/account-records'
import { useSeen } from '@/admin/players/use-seen'
import { UserProfile } from '@/admin/players/user-profile'
import { english } from '@/admin/shared/page-language'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { NotSent } from '@/core/api/request-failure'
import { type Terms, useTerms } from '@/core/actions/use-terms'
import { recordOf } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { ListSkeleton } from '@/kit/list'
import { PartLanguageContext, usePartLanguage } from '@/kit/part-language'
import { EmptyPanel } from '@/kit/states'

const standings: Readonly<Record<string, string>> = { banned: 'محظور', suspended: 'موقوف', inactive: 'غير نشط' }

const linkStyle = [
  'relative text-start underline decoration-muted-foreground/60 decoration-dotted underline-offset-4',
  'after:absolute after:-inset-2 hover:decoration-solid',
].join(' ')

/** For a press that pays a player out: it goes out only if the account's status is known, and still the one beside its name. */
export function useStandingTerms(player: string): Terms {
  const { localized } = useI18n()
  const cache = useQueryClient()
  const search = standingQuery(player)
  const shown = useTerms(
    search,
    // An active account says nothing beside its name, like one that isn't read yet.
    (status) => standings[status ?? ''] ?? null,
    localized(
      'The status of this account has just changed. Look at it before you approve.',
      'تغيّرت حالة هذا الحساب للتو. راجعها قبل الموافقة.',
    ),
    // The player's name, which reads it for the rows in sight.
    { isReadElsewhere: true },
  )
  /** For a player whom the search doesn't list: it names only some of many who are called alike. */
  const isActive = async () => {
    const accounts = await cache.fetchQuery({ queryKey: accountsQuery.queryKey }).catch(() => undefined)
    return statusIn(accounts, player) === 'active'
  }
  return {
    confirm: async () => {
      await shown.confirm()
      if (statusIn(recordOf(cache.getQueryData(search.queryKey)).users, player) !== undefined || (await isActive())) return
      throw new NotSent(
        localized(
          'Nobody knows whether this account is active, so nothing was sent. Its name opens it.',
          'لا يُعرف ما إذا كان هذا الحساب نشطًا، فلم يُرسل شيء. يمكنك فتحه من اسمه.',
        ),
      )
    },
  }
}

interface PlayerNameProps {
  /** Id or user name. */
  player: string
  children?: ReactNode
  className?: string
  /** The status stands elsewhere in the same row. */
  isStatusShown?: boolean
}

/** A player in any record of the console: the name opens the account, and an account that isn't active says so beside it. */
export function PlayerName({ player, children = player, className, isStatusShown = false }: PlayerNameProps) {
  const { localized } = useI18n()
  const isEnglish = usePartLanguage().lang === 'en'
  const [isSeen, watch] = useSeen<HTMLButtonElement>()
  const { data: status = '' } = useQuery({ ...standingQuery(player), enabled: isSeen && !isStatusShown })
  const [isOpen, setOpen] = useState(false)
  if (player === '') return <bdi className={className}>{children}</bdi>
  const look = accountStatuses[status]
  const standing = isStatusShown ? undefined : standings[status]
  return (
    <>
      <button
        ref={watch}
        type="button"
        onClick={() => setOpen(true)}
        className={cn(linkStyle, className)}
        data-testid={`button-player-${player}`}
      >
        <bdi>{children}</bdi>
      </button>
      {standing && look && 'text' in look && (
        <Badge variant={look.variant} className="ms-1.5">
          {isEnglish ? look.text : localized(look.text, standing)}
        </Badge>
      )}
      <PartLanguageContext value={english}>
        <RecordDialog record={isOpen ? player : null} onClose={() => setOpen(false)} title="User Profile" as="sheet">
          {(open) => <FoundProfile player={open} />}
        </RecordDialog>
      </PartLanguageContext>
    </>
  )
}

function FoundProfile({ player }: { player: string }) {
  const { data, error, refetch } = useQuery(accountsQuery)
  const account = data?.find(({ id, username }) => id === player || username === player)
  if (account) return <UserProfile account={account} />
  if (data) return <EmptyPanel icon={UserX} title="No user found" />
  return error ? <QueryErrorState error={error} onRetry={() => void refetch()} /> : <ListSkeleton rows={6} media={false} />
}
