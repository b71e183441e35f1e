import { useQuery } from '@tanstack/react-query'
import { UserRoundCheck } from 'lucide-react'
import { type CreateForm, seatsOf } from '@/challenges/create/create-form'
import { personName } from '@/core/records/person-name'
import { recordOf, textOf } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { Notice } from '@/kit/notice'
import { Skeleton } from '@/kit/skeleton'

interface Friend {
  accountId: string
  name: string
}

const readFriend = (answer: unknown): Friend => ({ accountId: textOf(recordOf(answer).accountId), name: personName(answer) })

/** The player whom a link to the form names. */
export const useNamedFriend = (userId: string | null) =>
  useQuery({ queryKey: ['/api/users', userId], select: readFriend, enabled: userId !== null })

interface InvitedFriendProps {
  form: CreateForm
  friend: Friend | undefined
  /** Its place is kept until the name is there. */
  isAwaited: boolean
}

/** Who can take a seat where a friend is invited. */
export function InvitedFriend({ form, friend, isAwaited }: InvitedFriendProps) {
  const { t } = useI18n()
  const { opponent, friendAccountId, visibility } = form
  if (isAwaited) return <Skeleton className="h-11.5 shrink-0" />
  if (opponent !== 'friend' || friendAccountId === '') return null
  const name = friend?.accountId === friendAccountId ? friend.name : `@${friendAccountId}`
  const isOpen = seatsOf(form) > 2 && visibility === 'public'
  return (
    <Notice icon={UserRoundCheck} data-testid="invited-friend">
      {t(isOpen ? 'challenges.friendAndOthersJoin' : 'challenges.onlyFriendJoins', { name })}
    </Notice>
  )
}
