import { Ban, Handshake, MessageCircle, ShieldCheck, Swords, UserCheck } from 'lucide-react'
import type { ComponentProps } from 'react'
import { useLocation } from 'wouter'
import { useBlockQuestion } from '@/competition/profile/block-question'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Spinner } from '@/kit/spinner'
import type { PublicUser } from '@/messaging/friends/public-user'
import { type RelationAction, useRelationAction } from '@/messaging/friends/use-relation-action'

/** The list that the row stands in: it decides about the buttons. */
export type SocialContext = 'friend' | 'following' | 'follower' | 'request' | 'blocked' | 'search'

interface SocialUserCardProps {
  user: PublicUser
  context: SocialContext
}

export function SocialUserCard({ user, context }: SocialUserCardProps) {
  const { t } = useI18n()
  const { id, name, accountId, level } = user
  const { run, isBusy } = useRelationAction(id)
  return (
    <div
      role="group"
      aria-label={name}
      className="flex min-h-16 flex-wrap items-center gap-x-3 gap-y-2 px-4 py-3 max-sm:gap-x-2 max-sm:px-3"
      data-testid={`card-user-${id}`}
    >
      <PictureWithDot user={user} />
      {/* Buttons with words wrap below the account number, which would be cut beside them. */}
      <div className={cn('flex min-w-0 flex-1 flex-col items-start gap-0.5', context === 'friend' ? 'basis-26' : 'basis-34')}>
        <span className="flex max-w-full items-center gap-x-2">
          <span className="min-w-0 truncate text-sm font-medium" dir="auto" data-testid={`text-username-${id}`}>
            {name}
          </span>
          {context === 'friend' && (
            <Badge className="h-5 px-2 max-sm:px-1" title={t('friends.mutualFriend')} data-testid={`badge-mutual-${id}`}>
              <Handshake aria-hidden /> <span className="max-sm:sr-only">{t('friends.mutualFriend')}</span>
            </Badge>
          )}
        </span>
        <span className="flex max-w-full flex-wrap items-center gap-x-2 text-xs text-muted-foreground">
          <bdi dir="ltr" className="truncate" data-testid={`text-accountid-${id}`}>{`@${accountId}`}</bdi>
          <span className="shrink-0" data-testid={`badge-level-${id}`}>{`${t('friends.level')} ${level}`}</span>
        </span>
      </div>
      <div className="ms-auto flex flex-wrap items-center justify-end gap-2">
        <RelationControls user={user} context={context} isBusy={isBusy} onAction={run} />
        {context !== 'blocked' && <BlockToggle user={user} isBusy={isBusy} onAction={run} />}
      </div>
    </div>
  )
}

function PictureWithDot({ user: { id, name, picture, isOnline } }: { user: PublicUser }) {
  const { t } = useI18n()
  const presence = t(isOnline ? 'friends.online' : 'friends.offline')
  return (
    <span className="relative flex shrink-0" data-testid={`avatar-user-${id}`}>
      <Avatar src={picture} name={name} letters={[...name].slice(0, 2).join('').toUpperCase() || 'U'} />
      <span
        role="img"
        aria-label={presence}
        title={presence}
        className={cn(
          'absolute end-0 bottom-0 size-3 rounded-full border-2 border-card',
          isOnline ? 'bg-success forced-colors:bg-[Highlight]' : 'bg-muted-foreground',
        )}
      />
    </span>
  )
}

interface ControlsProps {
  user: PublicUser
  isBusy: boolean
  onAction: (action: RelationAction) => void
}

function RelationControls({ user, context, isBusy, onAction }: ControlsProps & { context: SocialContext }) {
  const { t } = useI18n()
  const { id } = user
  const control = (action: RelationAction, testId: string, label: string, variant?: ComponentProps<typeof Button>['variant']) => (
    <TextButton
      label={label}
      variant={variant}
      isBusy={isBusy}
      onClick={() => onAction(action)}
      data-testid={`${testId}-${id}`}
    />
  )
  const answers = (accept: string, reject: string) => (
    <>
      {control('reject-friend-request', reject, t('transactions.reject'))}
      {control('accept-friend-request', accept, t('common.accept'), 'default')}
    </>
  )
  if (context === 'friend') return <FriendLinks userId={id} isBusy={isBusy} />
  if (context === 'following') return control('unfollow', 'button-unfollow', t('friends.unfollow'))
  if (context === 'request') return answers('button-accept-request', 'button-reject-request')
  if (context === 'blocked') return control('unblock', 'button-unblock', t('friends.unblock'))
  if (context === 'follower' && user.isFollowing) {
    return control('unfollow', 'button-follower-unfollow', t('friends.unfollow'))
  }
  if (user.isBlocked) return null
  if (user.isFriend) {
    return (
      <Button variant="secondary" size="sm" disabled data-testid={`button-friend-state-${id}`}>
        <UserCheck className="size-4" aria-hidden /> {t('friends.mutualFriend')}
      </Button>
    )
  }
  if (user.hasPendingRequestSent) {
    return (
      <>
        <Button variant="ghost" size="sm" disabled className="px-1" data-testid={`button-request-pending-${id}`}>
          {t('friends.requestPending')}
        </Button>
        {control('cancel-friend-request', 'button-cancel-request', t('common.cancel'))}
      </>
    )
  }
  if (user.hasPendingRequestReceived) return answers('button-search-accept-request', 'button-search-reject-request')
  const testId = context === 'follower' ? 'button-followback' : 'button-add-friend'
  return control('friend-request', testId, t('friends.addFriend'), 'secondary')
}

type TextButtonProps = ComponentProps<typeof Button> & { label: string; isBusy: boolean }

/** While it is busy a spinner stands over the label, which keeps the button's width. */
function TextButton({ label, isBusy, variant = 'outline', ...props }: TextButtonProps) {
  return (
    <Button variant={variant} size="sm" disabled={isBusy} aria-busy={isBusy || undefined} {...props}>
      {isBusy && <Spinner className="absolute size-4" aria-hidden />}
      <span className={cn(isBusy && 'opacity-0')}>{label}</span>
    </Button>
  )
}

function FriendLinks({ userId, isBusy }: { userId: string; isBusy: boolean }) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const links = [
    { name: 'chat', label: t('friends.chat'), icon: MessageCircle, path: '/chat?user=' },
    { name: 'challenge', label: t('friends.challenge'), icon: Swords, path: '/challenges?opponent=' },
  ]
  return links.map(({ name, label, icon: Icon, path }) => (
    <Button
      key={name}
      variant="secondary"
      size="icon-sm"
      disabled={isBusy}
      title={label}
      aria-label={label}
      onClick={() => navigate(path + encodeURIComponent(userId))}
      data-testid={`button-${name}-${userId}`}
    >
      <Icon aria-hidden />
    </Button>
  ))
}

function BlockToggle({ user: { id, name, isBlocked }, isBusy, onAction }: ControlsProps) {
  const { t } = useI18n()
  const { ask, question } = useBlockQuestion(name, () => onAction('block'))
  const label = t(isBlocked ? 'chat.unblockUser' : 'chat.blockUser')
  const Icon = isBlocked ? ShieldCheck : Ban
  return (
    <>
      <Button
        variant="ghost"
        size="icon-sm"
        loading={isBusy}
        title={label}
        aria-label={label}
        onClick={() => (isBlocked ? onAction('unblock') : ask())}
        className="text-muted-foreground"
        data-testid={`button-block-toggle-${id}`}
      >
        <Icon aria-hidden />
      </Button>
      {question}
    </>
  )
}
