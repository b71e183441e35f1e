import { Check, Shuffle, UserRoundPlus, Users } from 'lucide-react'
import { useState } from 'react'
import { useQuery } from '@tanstack/react-query'
import { Link } from 'wouter'
import type { Matchmaking } from '@/competition/matchmaking/use-matchmaking'
import { type FriendListEntry, matchmakingFriendsQuery } from '@/competition/matchmaking/matchmaking-records'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { latinDigits } from '@/core/helpers/latin-digits'
import { useNow } from '@/core/helpers/use-now'
import { useI18n } from '@/core/translation/i18n-provider'
import { formatClockShort } from '@/games/match/clock-text'
import { Avatar } from '@/kit/avatar'
import { Button, buttonVariants } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'
import { moveFocus } from '@/kit/move-focus'
import { ScrollArea } from '@/kit/scroll-area'
import { Spinner } from '@/kit/spinner'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { toast } from '@/kit/toast-manager'

interface OpponentCardProps {
  gameId: string
  gameName: string
  matchmaking: Matchmaking
}

/** Takes the focus from the button that began the search, and gives it to the page's title when the card goes. */
const keepsFocus = (card: HTMLElement | null) => {
  moveFocus(card)
  // The clock and "Cancel" would lie below a small phone's edge.
  card?.scrollIntoView({ block: 'nearest' })
  return () => {
    if (card?.contains(document.activeElement)) queueMicrotask(() => moveFocus(document.querySelector<HTMLElement>('main h1')))
  }
}

export function SearchingCard({ since, matchmaking: { cancel } }: { since: number; matchmaking: Matchmaking }) {
  const { t } = useI18n()
  const now = useNow(true, since)
  return (
    <Card ref={keepsFocus} role="group" aria-label={t('multiplayer.searching')}>
      <CardContent className="flex flex-col items-center gap-3 py-6 text-center">
        <Spinner className="size-10 text-primary-text" />
        <h2 className="text-base font-semibold">{t('multiplayer.searching')}</h2>
        <p className="text-sm text-muted-foreground">{t('multiplayer.searchingDesc')}</p>
        <bdi className="font-mono text-2xl font-semibold" data-testid="text-elapsed-time">
          {formatClockShort((now - since) / 1000)}
        </bdi>
        <Button variant="outline" loading={cancel.isBusy} onClick={() => cancel.run()} data-testid="button-cancel-search">
          {t('multiplayer.cancelSearch')}
        </Button>
      </CardContent>
    </Card>
  )
}

export function RandomCard({ gameId, matchmaking: { random } }: Omit<OpponentCardProps, 'gameName'>) {
  const { t } = useI18n()
  return (
    <Card>
      <CardHeader>
        <CardTitle className="flex items-center gap-2">
          <Shuffle className="size-5 text-primary-text" aria-hidden /> {t('multiplayer.randomMatch')}
        </CardTitle>
        <CardDescription>{t('multiplayer.randomMatchDesc')}</CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">
        <p className="flex items-center gap-2 text-sm text-muted-foreground">
          <Users className="size-4" aria-hidden /> {t('multiplayer.playersOnline')}
        </p>
        <Button
          className="w-full"
          loading={random.isBusy}
          disabled={gameId === ''}
          onClick={() => random.run(gameId)}
          data-testid="button-join-random"
        >
          {t('multiplayer.findMatch')}
        </Button>
      </CardContent>
    </Card>
  )
}

export function FriendCard({ gameId, gameName, matchmaking: { invite } }: OpponentCardProps) {
  const { t } = useI18n()
  const [mode, setMode] = useState('list')
  const [chosen, setChosen] = useState<FriendListEntry | null>(null)
  const [typed, setTyped] = useState('')
  const isListed = mode === 'list'
  const friendAccountId = isListed ? (chosen?.accountId ?? '') : typed

  const send = () => {
    if (friendAccountId === '') {
      const title = t(isListed ? 'multiplayer.selectFriend' : 'multiplayer.enterAccountId')
      const description = t(isListed ? 'multiplayer.selectFriendDesc' : 'multiplayer.enterAccountIdDesc')
      return toast({ variant: 'destructive', title, description })
    }
    const friend = { name: (isListed && chosen?.name) || `@${friendAccountId}`, game: gameName }
    invite.run({ gameId, friendAccountId, friend, setTyped })
  }
  return (
    <Card>
      <CardHeader>
        <CardTitle className="flex items-center gap-2">
          <UserRoundPlus className="size-5 text-primary-text" aria-hidden /> {t('multiplayer.friendMatch')}
        </CardTitle>
        <CardDescription>{t('multiplayer.friendMatchDesc')}</CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">
        <Tabs value={mode} onValueChange={setMode}>
          <TabsList className="sm:self-stretch">
            <TabsTrigger value="list" data-testid="tab-friend-list">
              {t('multiplayer.friendsList')}
            </TabsTrigger>
            <TabsTrigger value="manual" data-testid="tab-manual-entry">
              {t('multiplayer.manualEntry')}
            </TabsTrigger>
          </TabsList>
          <TabsContent value="list">
            <FriendChoice chosen={chosen} onChoose={setChosen} />
          </TabsContent>
          <TabsContent value="manual">
            <FormRow label={t('multiplayer.friendAccountId')} htmlFor="friend-account-id" hint={t('challenges.usernameToo')}>
              <Input
                id="friend-account-id"
                value={typed}
                onChange={(event) => setTyped(latinDigits(event.target.value))}
                placeholder={t('multiplayer.enterFriendAccountId')}
                dir="ltr"
                className="rtl:text-right"
                data-testid="input-friend-account-id"
              />
            </FormRow>
          </TabsContent>
        </Tabs>
        <Button
          className="w-full"
          loading={invite.isSending}
          disabled={gameId === '' || (isListed ? chosen === null : typed === '')}
          onClick={send}
          data-testid="button-invite-friend"
        >
          {t('multiplayer.inviteFriend')}
        </Button>
      </CardContent>
    </Card>
  )
}

interface FriendChoiceProps {
  chosen: FriendListEntry | null
  onChoose: (friend: FriendListEntry) => void
}

function FriendChoice({ chosen, onChoose }: FriendChoiceProps) {
  const { t } = useI18n()
  const { data: friends, error, refetch } = useQuery(matchmakingFriendsQuery)
  return (
    <ScrollArea className="h-48 rounded-lg border">
      {friends === undefined && error !== null && <QueryErrorState compact className="p-3" error={error} onRetry={() => void refetch()} />}
      {friends?.length === 0 && (
        <div className="flex h-full flex-col items-center justify-center gap-2 text-sm text-muted-foreground">
          <Users className="size-8 opacity-50" aria-hidden />
          {t('multiplayer.noFriendsYet')}
          <Link href="/friends" className={buttonVariants({ variant: 'outline', size: 'sm', className: 'mt-2 text-foreground' })}>
            {t('friends.findFriends')}
          </Link>
        </div>
      )}
      {friends?.map((entry) => {
        const { id, name, accountId, avatarUrl } = entry
        const isChosen = id === chosen?.id
        return (
          <button
            key={id}
            type="button"
            aria-pressed={isChosen}
            onClick={() => onChoose(entry)}
            className={cn(
              'flex min-h-14 w-full items-center gap-3 px-3 py-2 text-start hover:bg-muted focus-visible:-outline-offset-2',
              isChosen && 'bg-accent',
            )}
            data-testid={`friend-item-${id}`}
          >
            <Avatar src={avatarUrl} name={name} letters={([...name][0] ?? 'U').toLocaleUpperCase()} size={36} />
            <span className="min-w-0 flex-1">
              <bdi className="block truncate text-sm font-medium">{name}</bdi>
              <bdi className="text-xs text-muted-foreground">{`@${accountId}`}</bdi>
            </span>
            {isChosen && <Check className="size-4 shrink-0 text-primary-text" aria-hidden />}
          </button>
        )
      })}
    </ScrollArea>
  )
}
