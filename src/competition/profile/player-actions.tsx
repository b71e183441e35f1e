import { Ban, MessageCircle, type LucideIcon, Swords, VolumeX } from 'lucide-react'
import { useLocation } from 'wouter'
import { useBlockQuestion } from '@/competition/profile/block-question'
import { apiPath } from '@/core/api/api-path'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

export function PlayerActions(player: { playerId: string; name: string }) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const id = encodeURIComponent(player.playerId)
  return (
    <div className="grid gap-2 min-[20rem]:grid-cols-2 *:gap-1.5 *:px-1 lg:w-80 sideways:w-80">
      <Button onClick={() => navigate(`/challenges?opponent=${id}`)} data-testid="button-challenge-player">
        <Swords aria-hidden /> {t('profile.challenge')}
      </Button>
      <Button variant="secondary" onClick={() => navigate(`/chat?user=${id}`)} data-testid="button-message-player">
        <MessageCircle aria-hidden /> {t('profile.message')}
      </Button>
      <ListSwitch {...player} {...block} />
      <ListSwitch {...player} {...mute} />
    </div>
  )
}

interface ListSwitchProps {
  /** The last part of the address. */
  action: 'block' | 'mute'
  /** The signed-in user's list of those for whom it is on. */
  list: 'blockedUsers' | 'mutedUsers'
  icon: LucideIcon
  labels: Record<'off' | 'on', TranslationKey>
  done: Record<'off' | 'on', TranslationKey>
}

const block: ListSwitchProps = {
  action: 'block',
  list: 'blockedUsers',
  icon: Ban,
  labels: { off: 'profile.blockUser', on: 'profile.unblockUser' },
  done: { off: 'chat.unblockSuccess', on: 'chat.blockSuccess' },
}

const mute: ListSwitchProps = {
  action: 'mute',
  list: 'mutedUsers',
  icon: VolumeX,
  labels: { off: 'profile.muteUser', on: 'profile.unmuteUser' },
  done: { off: 'chat.unmuteSuccess', on: 'chat.muteSuccess' },
}

/** Shows the new state once the signed-in user, whose lists decide, has been read again. */
function ListSwitch({ playerId, name, action, list, icon: Icon, labels, done }: ListSwitchProps & { playerId: string; name: string }) {
  const { t } = useI18n()
  const { user, refreshUser } = useAuth()
  const isOn = (user?.[list] ?? []).map(String).includes(playerId)
  const { run, isBusy } = useApiAction(
    async (turnOn: boolean) => {
      await sendApiRequest(turnOn ? 'POST' : 'DELETE', `${apiPath`/api/users/${playerId}`}/${action}`)
      await refreshUser()
    },
    { done: (_answer, turnOn) => t(done[turnOn ? 'on' : 'off']) },
  )
  const { ask, question } = useBlockQuestion(name, () => run(true))
  return (
    <>
      <Button
        variant={isOn ? 'destructive' : 'outline'}
        loading={isBusy}
        onClick={() => (action === 'block' && !isOn ? ask() : run(!isOn))}
        data-testid={`button-${action}-user`}
      >
        <Icon aria-hidden /> {t(labels[isOn ? 'on' : 'off'])}
      </Button>
      {question}
    </>
  )
}
