import { useQuery } from '@tanstack/react-query'
import { UserRoundCheck } from 'lucide-react'
import { type CreateForm, seatsOf } from '@/challenges/create/create-form'
import { personName } from '@/core/records/person-name'
import { recordOf, textOf } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { Notice } from '@/kit/notice'

export interface Friend {
  accountId: string
  name: string
}

const readFriend = (answer: unknown): Friend => ({ accountId: textOf(recordOf(answer).accountId), name: personName(answer) })

/** The player whom a link to the form names. */
export function useNamedFriend(userId: string | null): Friend | undefined {
  return useQuery({ queryKey: ['/api/users', userId], select: readFriend, enabled: userId !== null }).data
}

/** Who can take a seat where a friend is invited. */
export function InvitedFriend({ form, friend }: { form: CreateForm; friend: Friend | undefined }) {
  const { t } = useI18n()
  const { opponent, friendAccountId, visibility } = form
  if (opponent !== 'friend' || friendAccountId === '') return null
  const name = friend?.accountId === friendAccountId ? friend.name : `@${friendAccountId}`
  const isOpen = seatsOf(form) > 2 && visibility === 'public'
  return (
    <Notice icon={UserRoundCheck} data-testid="invited-friend">
      {t(isOpen ? 'challenges.friendAndOthersJoin' : 'challenges.onlyFriendJoins', { name })}
    </Notice>
  )
}
