import { useLocation } from 'wouter'
import { apiPath } from '@/core/api/api-path'
import { sendApiRequest } from '@/core/api/send-api-request'
import { type ApiActionOptions, useApiAction } from '@/core/actions/use-api-action'
import { freeMatchPath } from '@/core/notifications/game-start'
import { personName } from '@/core/records/person-name'
import { recordOf, textOf } from '@/core/records/read-values'
import { type I18n, useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { ToastAction } from '@/kit/toast'

/** A friend's invitation to a match without a stake. Texts are empty where the server tells none. */
export interface Invitation {
  id: string
  createdAt: string
  friend: string
  game: string
  gameAr: string
}

export function readInvitation(value: unknown): Invitation | undefined {
  const { id, createdAt, sender, game } = recordOf(value)
  if (textOf(id) === '') return undefined
  const { name, nameAr } = recordOf(game)
  return { id: textOf(id), createdAt: textOf(createdAt), friend: personName(sender), game: textOf(name), gameAr: textOf(nameAr) }
}

/** Says yes, and shows the way to the board. */
export function useAcceptInvitation(options?: Pick<ApiActionOptions<Invitation, unknown>, 'failed' | 'onFailure' | 'then'>) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  return useApiAction(({ id }: Invitation) => sendApiRequest('POST', apiPath`/api/games/matches/${id}/accept`), {
    ...options,
    refreshes: [['/api/games/matchmaking/status']],
    done: (_answer, { id, game }) => {
      const path = freeMatchPath(id, game) ?? '/multiplayer'
      const action = (
        <ToastAction variant="default" altText={t('multiplayer.play')} onClick={() => navigate(path)} data-testid="button-toast-play">
          {t('multiplayer.play')}
        </ToastAction>
      )
      return { title: t('multiplayer.matchAccepted'), description: t('multiplayer.gameStarting'), action }
    },
  })
}

/** How an invitation is told. One that names no match is answered on the page of matches. */
export function invitationNews(data: unknown, { t, localized }: Pick<I18n, 't' | 'localized'>) {
  const invitation = readInvitation(data)
  const friend = personName(recordOf(data).sender)
  return {
    title: t('multiplayer.inviteReceived'),
    description: invitation?.game
      ? t('multiplayer.invitesYouTo', { name: friend, game: localized(invitation.game, invitation.gameAr) })
      : `${friend} ${t('multiplayer.invitedYou')}`,
    action: invitation && <AcceptInvitation invitation={invitation} />,
  }
}

/** Stands in the news of an invitation, on whatever page it is read. */
function AcceptInvitation({ invitation }: { invitation: Invitation }) {
  const { t } = useI18n()
  const accept = useAcceptInvitation()
  return (
    <Button size="sm" loading={accept.isBusy} onClick={() => accept.run(invitation)} data-testid="button-accept-invitation">
      {t('common.accept')}
    </Button>
  )
}
