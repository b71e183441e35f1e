/*
 * Lists the people the user has blocked or muted and lets each be released. The signed-in user
 * holds only ids, so `People` asks the server for the names and pictures behind them. Releasing
 * someone sends a DELETE and then refreshes the user; the shorter id list that comes back changes
 * the query and removes the row. The user's id lists thus decide who is shown, and the people read
 * are only their details.
 */
import { useQuery } from '@tanstack/react-query'
import { Ban, type LucideIcon, UserCheck, UserX, Volume2, VolumeX } from 'lucide-react'
import { useState } from 'react'
import { apiPath } from '@/core/api/api-path'
import { askApi, sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { readList, readText, textOf, withId } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SettingsCard } from '@/core/parts/settings-card'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { ListRow } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { useHeldRows } from '@/kit/use-held-rows'

/**
 * One entry per tab. `ids` names the member of the user that holds the list, and `action` decides
 * which address a release is sent to. The literal types from `as const` let `ids` index the user
 * directly.
 */
const lists = [
  {
    value: 'blocked',
    ids: 'blockedUsers',
    icon: Ban,
    label: 'settings.blockedUsers',
    note: 'settings.blockedUsersDesc',
    none: 'settings.noBlockedUsers',
    noneIcon: UserX,
    action: 'block',
    actionIcon: UserCheck,
    actionLabel: 'chat.unblockUser',
    done: 'chat.unblockSuccess',
  },
  {
    value: 'muted',
    ids: 'mutedUsers',
    icon: VolumeX,
    label: 'settings.mutedUsers',
    note: 'settings.mutedUsersDesc',
    none: 'settings.noMutedUsers',
    noneIcon: VolumeX,
    action: 'mute',
    actionIcon: Volume2,
    actionLabel: 'chat.unmuteUser',
    done: 'chat.unmuteSuccess',
  },
] as const

const readPerson = withId((person, id) => {
  const username = textOf(person.username)
  return { id, username, name: textOf(person.nickname) || username, picture: readText(person.profilePicture) }
})

export function BlockedMutedCard() {
  const { t } = useI18n()
  const { user } = useAuth()
  const [tab, setTab] = useState<string>('blocked')
  // The counts come from the user's id lists, so they don't wait for the people to be read;
  // without a user they are 0.
  return (
    <SettingsCard icon={UserX} title={t('settings.blockedMuted')} description={t('settings.blockedMutedDescription')}>
      <Tabs value={tab} onValueChange={setTab}>
        <TabsList className="sm:self-stretch" aria-label={t('settings.blockedMuted')}>
          {lists.map(({ value, ids, icon: Icon, label }) => (
            <TabsTrigger key={value} value={value} className="basis-0 max-sm:px-1 max-sm:text-xs" data-testid={`tab-${value}-users`}>
              <Icon aria-hidden className="max-sm:hidden" />
              {t(label)}
              <CountBadge count={user?.[ids]?.length ?? 0} className="bg-accent text-foreground" />
            </TabsTrigger>
          ))}
        </TabsList>
        {lists.map((list) => (
          <TabsContent key={list.value} value={list.value} className="flex flex-col gap-3">
            <p className="text-sm text-muted-foreground">{t(list.note)}</p>
            <People list={list} ids={user?.[list.ids] ?? []} />
          </TabsContent>
        ))}
      </Tabs>
    </SettingsCard>
  )
}

function People({ list, ids }: { list: (typeof lists)[number]; ids: string[] }) {
  const { t } = useI18n()
  const { refreshUser } = useAuth()
  // The ids are part of the key, so a changed list is a new query. With no ids nothing is asked.
  const { data, error, refetch } = useQuery({
    queryKey: ['/api/users/batch', ids],
    // A POST that only reads: the ids go in the body.
    queryFn: () => askApi('POST', '/api/users/batch', { userIds: ids }),
    enabled: ids.length > 0,
    select: (answer) => readList(answer, readPerson),
    // The people read before stay while the shorter list is read.
    placeholderData: (before: unknown) => before,
  })
  // The rows share this one action, so while one release is under way the buttons of all rows are
  // disabled.
  const lift = useApiAction(
    async (id: string) => {
      // The two paths are written out in full because `apiPath` is a template tag that receives
      // the id as a separate value.
      await sendApiRequest('DELETE', list.action === 'block' ? apiPath`/api/users/${id}/block` : apiPath`/api/users/${id}/mute`)
      // Awaited as part of the action, so the action isn't finished until the user has been
      // refreshed. Without this step the released person would stay in `ids` and remain listed.
      await refreshUser()
    },
    { done: t(list.done) },
  )
  // While the shorter list is read, the people kept from before still include the one released.
  // With ids going from a and b to b alone, this filter drops a at once.
  const shown = data?.filter(({ id }) => ids.includes(id)) ?? []
  // Called ahead of the returns below, since React needs the same hooks in the same order on every
  // render.
  const { rows, list: box, left } = useHeldRows(shown, ({ id }) => id)
  // Must come before the check for data: with no ids the query is disabled, and a skeleton could
  // stay forever.
  if (ids.length === 0) return <Nobody icon={list.noneIcon} text={t(list.none)} />
  if (data === undefined) {
    return error === null ? <CardSkeleton rows={2} /> : <QueryErrorState error={error} onRetry={() => void refetch()} />
  }
  const Icon = list.actionIcon
  // The box can take focus so that it can be scrolled by keyboard. Spreading the name splits it by
  // code points, so an emoji at its start isn't cut in half for the avatar.
  return (
    <div ref={box} className="h-[300px] divide-y overflow-y-auto overscroll-contain rounded-md border" tabIndex={0} role="group" aria-label={t(list.label)}>
      {rows.map((person) => (
        <ListRow
          key={person.id}
          {...left(person)}
          media={<Avatar src={person.picture} name={person.name} letters={[...person.name][0]?.toLocaleUpperCase()} />}
          title={<bdi>{person.name}</bdi>}
          description={<bdi dir="ltr">@{person.username}</bdi>}
          end={
            <Button
              variant="outline"
              size="sm"
              disabled={lift.isBusy}
              onClick={() => lift.run(person.id)}
              data-testid={`button-action-${person.id}`}
            >
              <Icon aria-hidden className="max-sm:hidden" /> {t(list.actionLabel)}
            </Button>
          }
          className="px-3"
          data-testid={`user-card-${person.id}`}
        />
      ))}
    </div>
  )
}

function Nobody({ icon: Icon, text }: { icon: LucideIcon; text: string }) {
  return (
    <div className="flex flex-col items-center gap-3 py-10 text-sm text-muted-foreground">
      <Icon className="size-12 opacity-40" aria-hidden />
      {text}
    </div>
  )
}
