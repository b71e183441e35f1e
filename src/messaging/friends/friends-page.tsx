import { Ban, Inbox, type LucideIcon, Search, UserCheck, UserPlus, Users, UsersRound } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { useLocation, useSearch } from 'wouter'
import { EmptyState } from '@/core/parts/empty-state'
import { latinDigits } from '@/core/helpers/latin-digits'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useRestingText } from '@/core/helpers/use-resting-text'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { CountBadge } from '@/kit/badge'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Page, PageHeader, StatTile } from '@/kit/page'
import { SearchField } from '@/kit/search-field'
import { Tabs, TabsHeading, TabsList, TabsTrigger } from '@/kit/tabs'
import { useHeldRows } from '@/kit/use-held-rows'
import {
  type PeopleRead,
  type SearchScope,
  SHORTEST_SEARCH,
  SOCIAL_LISTS,
  type SocialList,
  useSocialLists,
  useUserSearch,
} from '@/messaging/friends/social-reads'
import { type SocialContext, SocialUserCard } from '@/messaging/friends/social-user-card'
import { StealthToggle } from '@/messaging/friends/stealth-toggle'

interface ListLook {
  icon: LucideIcon
  label: TranslationKey
  context: SocialContext
  none: TranslationKey
  noneNote: TranslationKey
}

const looks: Record<SocialList, ListLook> = {
  friends: {
    icon: Users,
    label: 'friends.friends',
    context: 'friend',
    none: 'friends.noFriends',
    noneNote: 'friends.noFriendsDesc',
  },
  following: {
    icon: UserCheck,
    label: 'friends.following',
    context: 'following',
    none: 'friends.noFollowing',
    noneNote: 'friends.noFollowingDesc',
  },
  followers: {
    icon: UsersRound,
    label: 'friends.followers',
    context: 'follower',
    none: 'friends.noFollowers',
    noneNote: 'friends.noFollowersDesc',
  },
  requests: {
    icon: UserPlus,
    label: 'friends.requests',
    context: 'request',
    none: 'friends.noPendingRequests',
    noneNote: 'friends.noPendingRequestsDesc',
  },
  blocked: {
    icon: Ban,
    label: 'friends.blocked',
    context: 'blocked',
    none: 'friends.noBlocked',
    noneNote: 'friends.noBlockedDesc',
  },
}

const totals = [
  ['friends', 'friends.totalFriends'],
  ['following', 'friends.totalFollowing'],
  ['followers', 'friends.totalFollowers'],
] as const

const scopes: readonly SearchScope[] = ['all', 'friends', 'following', 'followers', 'blocked']

const SEARCH = 'search'

/** The address names the open list, so that a notification can open it. Who has no friends sees the waiting requests first. */
function useShownList({ friends, requests }: Record<SocialList, PeopleRead>) {
  const asked = new URLSearchParams(useSearch()).get('tab')
  const [, navigate] = useLocation()
  const first: SocialList = friends.data?.length === 0 && requests.data?.length ? 'requests' : 'friends'
  const [before, setBefore] = useState<SocialList>()
  const tab = SOCIAL_LISTS.find((list) => list === asked) ?? first
  const show = (list: string) => navigate(`/friends?tab=${list}`, { replace: true })
  return {
    tab,
    setTab: show,
    isSearching: asked === SEARCH,
    startSearch: () => {
      if (asked === SEARCH) return
      setBefore(tab)
      show(SEARCH)
    },
    endSearch: () => show(before ?? first),
  }
}

export default function FriendsPage() {
  const { t } = useI18n()
  const lists = useSocialLists()
  const { tab, setTab, isSearching, startSearch, endSearch } = useShownList(lists)
  const [typedText, setText] = useState('')
  const text = isSearching ? typedText : ''
  const [scope, setScope] = useState<SearchScope>('all')
  // People type a user name as the cards show it, with an "@".
  const wanted = text.trim().replace(/^@/, '')
  const account = latinDigits(wanted)
  // Only an account number is put into Latin digits: a name is searched as it is written.
  const query = useRestingText(/^\d+$/.test(account) ? account : wanted)
  const found = useUserSearch(query, scope, isSearching)

  const type = (typed: string) => {
    setText(typed)
    if (typed !== '') startSearch()
  }
  const leaveSearch = () => {
    setText('')
    endSearch()
    setScope('all')
  }

  return (
    <Page>
      <PageHeader
        title={<span data-testid="text-friends-title">{t('friends.title')}</span>}
        description={<span data-testid="text-friends-subtitle">{t('friends.subtitle')}</span>}
      />
      <div className="grid grid-cols-3 gap-2 sm:gap-4">
        {totals.map(([list, label]) => (
          <StatTile key={list} label={t(label)} value={lists[list].data?.length ?? '–'} className="justify-between p-3 wrap-anywhere sm:p-4" />
        ))}
      </div>
      <div className="flex items-center gap-2">
        <SearchField
          value={text}
          onValueChange={type}
          onFocus={startSearch}
          onLeave={isSearching ? leaveSearch : undefined}
          placeholder={t('friends.searchPlaceholder')}
          className="min-w-0 flex-1 sm:w-auto"
          data-testid="input-search-users"
        />
        <StealthToggle />
      </div>
      {isSearching ? (
        <Tabs className="@container" value={scope} onValueChange={(value) => setScope(value as SearchScope)}>
          <TabsList aria-label={t('friends.filterRelationship')} data-testid="tabs-search-scope">
            {scopes.map((value) => (
              <ListTab
                key={value}
                value={value}
                icon={value === 'all' ? Search : looks[value].icon}
                label={t(value === 'all' ? 'common.all' : looks[value].label)}
                count={value === 'all' ? 0 : lists[value].data?.length}
                testId={`tab-search-${value}`}
              />
            ))}
          </TabsList>
          <div data-testid="content-search">
            <SearchResults query={query} typed={wanted} found={found} />
          </div>
        </Tabs>
      ) : (
        <Tabs className="@container" value={tab} onValueChange={setTab}>
          <TabsList aria-label={t('friends.title')} data-testid="tabs-friends">
            {SOCIAL_LISTS.map((list) => (
              <ListTab
                key={list}
                value={list}
                icon={looks[list].icon}
                label={t(looks[list].label)}
                count={lists[list].data?.length}
                isNews={list === 'requests'}
                testId={`tab-${list}`}
              />
            ))}
          </TabsList>
          <div data-testid={`content-${tab}`}>
            <TabsHeading className="sr-only">{t(looks[tab].label)}</TabsHeading>
            <People
              key={tab}
              read={lists[tab]}
              context={looks[tab].context}
              none={<EmptyState icon={looks[tab].icon} title={t(looks[tab].none)} description={t(looks[tab].noneNote)} />}
            />
          </div>
        </Tabs>
      )}
    </Page>
  )
}

interface ListTabProps {
  value: string
  icon: LucideIcon
  label: string
  count: number | undefined
  /** Somebody waits for an answer. */
  isNews?: boolean
  testId: string
}

/** On phones the words have the room: without icons, and with the counts that matter. */
function ListTab({ value, icon: Icon, label, count = 0, isNews = false, testId }: ListTabProps) {
  return (
    <TabsTrigger
      value={value}
      staysInView
      className="@max-2xl:gap-1 @max-2xl:px-1.5 @max-md:px-1 @max-md:text-xs"
      data-testid={testId}
    >
      <Icon className="@max-2xl:hidden" aria-hidden />
      {label}
      <CountBadge count={count} className={isNews ? undefined : 'bg-accent text-foreground @max-2xl:hidden'} />
    </TabsTrigger>
  )
}

interface SearchResultsProps {
  query: string
  typed: string
  found: PeopleRead
}

function SearchResults({ query, typed, found }: SearchResultsProps) {
  const { t } = useI18n()
  if ([...query].length < SHORTEST_SEARCH) {
    if ([...typed].length >= SHORTEST_SEARCH) return <ListSkeleton rows={3} />
    return (
      <ListCard>
        <EmptyState
          icon={Search}
          title={t('friends.typeToSearch')}
          description={typed === '' ? t('friends.searchPlaceholder') : undefined}
        />
      </ListCard>
    )
  }
  return (
    <div className="flex flex-col gap-3">
      {found.data !== undefined && found.data.length > 0 && (
        <h2 className="text-sm text-muted-foreground" role="status">{`${t('friends.searchResults')} (${found.data.length})`}</h2>
      )}
      <People
        read={found}
        context="search"
        none={<EmptyState icon={Inbox} title={t('friends.noResults')} description={t('friends.noResultsDesc')} />}
      />
    </div>
  )
}

interface PeopleProps {
  read: PeopleRead
  context: SocialContext
  none: ReactNode
}

function People({ read: { data, error, refetch }, context, none }: PeopleProps) {
  const { rows, list, left } = useHeldRows(data ?? [], ({ id }) => id)
  if (data === undefined && error === null) return <ListSkeleton rows={3} />
  return (
    <ListCard ref={list}>
      {data === undefined && <QueryErrorState error={error} onRetry={refetch} />}
      {data?.length === 0 && none}
      <LongList items={rows}>
        {(user) => (
          <div key={user.id} {...left(user)}>
            <SocialUserCard user={user} context={context} />
          </div>
        )}
      </LongList>
    </ListCard>
  )
}
