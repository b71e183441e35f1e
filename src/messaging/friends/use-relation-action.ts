import { sessionUserKey } from '@/core/access/session-events'
import { apiPath } from '@/core/api/api-path'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { socialReads } from '@/messaging/friends/social-reads'

interface Change {
  send: (userId: string) => Promise<unknown>
  done: TranslationKey
}

const changes = {
  unfollow: {
    send: (id) => sendApiRequest('DELETE', apiPath`/api/users/unfollow/${id}`),
    done: 'friends.unfollowSuccess',
  },
  'friend-request': {
    send: (id) => sendApiRequest('POST', apiPath`/api/users/friend-request/${id}`),
    done: 'friends.requestSentSuccess',
  },
  'accept-friend-request': {
    send: (id) => sendApiRequest('POST', apiPath`/api/users/friend-request/${id}/accept`),
    done: 'friends.requestAcceptedSuccess',
  },
  'reject-friend-request': {
    send: (id) => sendApiRequest('POST', apiPath`/api/users/friend-request/${id}/reject`),
    done: 'friends.requestRejectedSuccess',
  },
  'cancel-friend-request': {
    send: (id) => sendApiRequest('DELETE', apiPath`/api/users/friend-request/${id}`),
    done: 'friends.requestCancelledSuccess',
  },
  block: { send: (id) => sendApiRequest('POST', apiPath`/api/users/${id}/block`), done: 'chat.blockSuccess' },
  unblock: { send: (id) => sendApiRequest('DELETE', apiPath`/api/users/${id}/block`), done: 'friends.unblockSuccess' },
} satisfies Record<string, Change>

export type RelationAction = keyof typeof changes

/** Changes how the player stands to somebody. Busy until the lists show it: a second press would ask for it again. */
export function useRelationAction(userId: string) {
  const { t } = useI18n()
  return useApiAction((action: RelationAction) => changes[action].send(userId), {
    done: (_answer, action) => t(changes[action].done),
    failed: { title: t('common.error') },
    refreshes: (action) => (action.endsWith('block') ? [...socialReads, sessionUserKey] : socialReads),
  })
}
