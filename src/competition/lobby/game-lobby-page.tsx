import { useQuery } from '@tanstack/react-query'
import { LayoutGrid, Plus, Radio, RefreshCw, Ticket } from 'lucide-react'
import { useEffect, useState } from 'react'
import { useLocation, useSearch } from 'wouter'
import { challengeGamesQuery } from '@/challenges/challenge-games'
import { availableChallengesQuery, publicChallengesQuery } from '@/challenges/challenge-reads'
import type { Challenge } from '@/challenges/challenge-records'
import { buildGameTypeCatalog } from '@/games/match/game-type-catalog'
import { gameEntry, multiplayerGamesQuery } from '@/games/match/multiplayer-games'
import { LobbyChallengeRow } from '@/competition/lobby/lobby-challenge-row'
import { LobbyFilterBar } from '@/competition/lobby/lobby-filter-bar'
import { LobbyGameCard } from '@/competition/lobby/lobby-game-card'
import { gameCounts, type LobbyFilter, liveMatches, openToJoin, ownWaiting } from '@/competition/lobby/lobby-lists'
import { LobbyPanel } from '@/competition/lobby/lobby-panel'
import { type LobbyTab, lobbyTabs, openingView, saveLobbyPreferences } from '@/competition/lobby/lobby-preferences'
import { firstStake, hasQuickMatch } from '@/competition/lobby/quick-match'
import { QuickMatchDialog, SearchingOverlay } from '@/competition/lobby/quick-match-dialog'
import { useLobbyEntry } from '@/competition/lobby/use-lobby-entry'
import { useNewArrivals } from '@/competition/lobby/use-new-arrivals'
import { useStakeMoney } from '@/competition/lobby/use-stake-money'
import { useAuth } from '@/core/session/auth-provider'
import { BackButton } from '@/core/parts/back-button'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Page, PageHeader } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { useHeldRows } from '@/kit/use-held-rows'

const polled = { staleTime: 2000, refetchInterval: 5000, refetchOnWindowFocus: true }
const none: readonly Challenge[] = []
const pulse = 'inline-block size-2 shrink-0 rounded-full motion-safe:animate-pulse'
const tabLabels = { yours: 'lobby.yourChallenges', open: 'lobby.openMatches', live: 'lobby.liveGames' } as const

export default function GameLobbyPage() {
  const { t } = useI18n()
  const { user } = useAuth()
  const [, navigate] = useLocation()
  const query = useSearch()
  const [opening, setOpening] = useState(() => ({ query, ...openingView(query) }))
  const { askedGame } = opening
  const [chosen, setFilter] = useState<LobbyFilter>({ game: askedGame ?? opening.selectedGame, preset: opening.stakePreset, search: '' })
  const [tab, setTab] = useState(opening.defaultTab)
  if (query !== opening.query) {
    const asked = query === '' ? opening : openingView(query)
    setOpening({ ...asked, query })
    if (query !== '') setTab(asked.defaultTab)
    if (query !== '' && asked.askedGame !== null) setFilter({ ...chosen, game: asked.askedGame })
  }
  const [quickMatch, setQuickMatch] = useState({ isOpen: false, game: 'chess', stake: 50 })

  const available = useQuery({ ...availableChallengesQuery, ...polled })
  const shown = useQuery({ ...publicChallengesQuery, ...polled })
  const { data: games } = useQuery(multiplayerGamesQuery)
  const catalog = buildGameTypeCatalog(games)
  const closed = useQuery(challengeGamesQuery).data?.flatMap(({ type, isClosed }) => (isClosed ? type : [])) ?? []
  // A link may name a game that the lobby doesn't list: there is no chip to take such a filter off again.
  const isForeign = askedGame !== null && chosen.game === askedGame && gameEntry(catalog, askedGame) === undefined
  const filter = isForeign ? { ...chosen, game: null } : chosen
  const marked = useNewArrivals(available.data)
  const own = useStakeMoney()
  const closeQuickMatch = () => setQuickMatch((before) => ({ ...before, isOpen: false }))
  const entry = useLobbyEntry(closeQuickMatch)

  const [tables, matches] = [available.data ?? none, shown.data ?? none]
  const lists = {
    yours: ownWaiting(tables, user?.id),
    open: openToJoin(tables, user?.id, filter),
    live: liveMatches(matches, filter.game),
  }
  const { rows: openRows, list: openList, left } = useHeldRows(lists.open, ({ id }) => id, !available.isFetchedAfterMount, 'fromStart')
  const quickGame = gameEntry(catalog, quickMatch.game)

  const { game, preset } = filter
  useEffect(() => saveLobbyPreferences({ selectedGame: game, ...(preset && { stakePreset: preset }) }), [game, preset])
  // What a link asks for counts once; from then on the choices of the player do.
  useEffect(() => {
    if (query !== '') navigate('/lobby', { replace: true })
  }, [query, navigate])

  const change = (part: Partial<LobbyFilter>) => setFilter((before) => ({ ...before, ...part }))
  const changeTab = (next: string) => {
    setTab(next as LobbyTab)
    saveLobbyPreferences({ defaultTab: next as LobbyTab })
  }
  const refresh = () => {
    void available.refetch()
    void shown.refetch()
  }
  const toChallenges = () => navigate('/challenges')
  const createFirst = { label: t('lobby.createFirstMatch'), onClick: toChallenges }
  const open = (id: string, screen: 'play' | 'watch') => navigate(`/challenge/${id}/${screen}`)
  const freePlays = user?.freePlayCount ?? 0

  return (
    <Page>
      <PageHeader
        back={<BackButton />}
        icon={LayoutGrid}
        title={t('lobby.title')}
        description={
          <span className="flex flex-wrap items-center gap-x-2">
            {t('lobby.subtitle')}
            <span className="tabular flex items-center gap-1.5 max-sm:basis-full">
              <span className={`${pulse} bg-success`} aria-hidden />
              {tables.length + matches.length} {t('lobby.gamesCountLabel')}
            </span>
          </span>
        }
        actions={
          <>
            {freePlays > 0 && (
              <Badge variant="success" data-testid="badge-free-plays">
                <Ticket aria-hidden /> {freePlays} {t('lobby.freePlays')}
              </Badge>
            )}
            <Button
              variant="secondary"
              size="icon"
              aria-label={t('common.refresh')}
              onClick={refresh}
              data-testid="button-refresh"
            >
              <RefreshCw className={available.isFetching ? 'motion-safe:animate-spin' : undefined} />
            </Button>
            <Button onClick={toChallenges} data-testid="button-create-challenge">
              <Plus aria-hidden /> {t('lobby.createChallenge')}
            </Button>
          </>
        }
      />

      <div className="grid grid-fill-34 gap-3 sm:grid-cols-2 lg:grid-cols-3">
        {Object.entries(catalog)
          .filter(([, { isHidden }]) => !isHidden)
          .map(([key, entryOfGame]) => (
            <LobbyGameCard
              key={key}
              gameKey={key}
              game={entryOfGame}
              counts={gameCounts(key, tables, matches)}
              selected={game === key}
              onSelect={() => change({ game: game === key ? null : key })}
              canPlay={hasQuickMatch(key) && !closed.includes(key)}
              onQuickMatch={() =>
                setQuickMatch(({ stake }) => ({ isOpen: true, game: key, stake: firstStake(entryOfGame, stake, own.balance) }))
              }
            />
          ))}
      </div>

      <LobbyFilterBar
        catalog={catalog}
        waitingFor={(key) => gameCounts(key, tables, matches).waiting}
        filter={filter}
        onChange={change}
      />

      <Tabs value={tab} onValueChange={changeTab}>
        <TabsList>
          {lobbyTabs.map((key) => (
            <TabsTrigger key={key} value={key} data-testid={`tab-${key}`} className="max-sm:gap-1 max-sm:px-1 max-sm:text-xs">
              {key === 'live' && (
                <Radio className={cn(lists.live.length > 0 && 'text-destructive-text motion-safe:animate-pulse')} aria-hidden />
              )}
              {t(tabLabels[key])}
              {(key !== 'yours' || lists.yours.length > 0) && <span className="tabular text-xs">{lists[key].length}</span>}
            </TabsTrigger>
          ))}
        </TabsList>
        <TabsContent value="yours">
          <LobbyPanel
            title={t('lobby.yourWaitingChallenges')}
            read={available}
            challenges={lists.yours}
            empty={{ title: t('lobby.noYourChallenges'), action: createFirst }}
          >
            {(challenge) => (
              <LobbyChallengeRow
                key={challenge.id}
                challenge={challenge}
                isNew={marked.includes(challenge.id)}
                action={
                  <Button
                    variant="outline"
                    size="sm"
                    onClick={() => open(challenge.id, 'play')}
                    data-testid={`button-resume-${challenge.id}`}
                  >
                    {t('lobby.waiting')}
                  </Button>
                }
              />
            )}
          </LobbyPanel>
        </TabsContent>
        <TabsContent ref={openList} value="open">
          <LobbyPanel
            title={t('lobby.availableToJoin')}
            mark={marked.length > 0 && <Badge className="motion-safe:animate-pulse">{t('lobby.newMatches')}</Badge>}
            read={available}
            challenges={openRows}
            empty={{ title: t('lobby.noOpenMatches'), action: createFirst }}
          >
            {(challenge, place) => (
              <LobbyChallengeRow
                key={challenge.id}
                {...(challenge.id !== entry.joinedId && left(challenge, t('permissions.gate.status.unavailable')))}
                challenge={challenge}
                isNew={marked.includes(challenge.id)}
                action={
                  <Button
                    // When the list moves, the match that comes under the finger has a new button, which takes no press at first.
                    key={place}
                    size="sm"
                    loading={entry.joinedId === challenge.id}
                    disabled={entry.isEntering}
                    onClick={() => entry.enter({ table: challenge.id })}
                    // The press stakes the sum: whoever can't see the row hears it with the button.
                    aria-describedby={`lobby-${challenge.id}`}
                    className="min-w-16 disabled:not-aria-busy:opacity-100"
                    data-testid={`button-join-${challenge.id}`}
                  >
                    {entry.joinedId !== challenge.id && t('lobby.join')}
                  </Button>
                }
              />
            )}
          </LobbyPanel>
        </TabsContent>
        <TabsContent value="live">
          <LobbyPanel
            title={t('lobby.watchLiveGames')}
            mark={
              lists.live.length > 0 && (
                <Badge variant="destructive">
                  <span className={`${pulse} size-1.5 bg-current`} aria-hidden /> {t('lobby.live')}
                </Badge>
              )
            }
            read={shown}
            challenges={lists.live}
            empty={{ title: t('lobby.noLiveMatches') }}
          >
            {(challenge) => (
              <LobbyChallengeRow
                key={challenge.id}
                challenge={challenge}
                isLive
                action={
                  <Button
                    variant="outline"
                    size="sm"
                    onClick={() => open(challenge.id, 'watch')}
                    data-testid={`button-watch-${challenge.id}`}
                  >
                    {t('lobby.watch')}
                  </Button>
                }
              />
            )}
          </LobbyPanel>
        </TabsContent>
      </Tabs>

      {quickGame && (
        <QuickMatchDialog
          open={quickMatch.isOpen}
          onClose={closeQuickMatch}
          gameKey={quickMatch.game}
          game={quickGame}
          stake={quickMatch.stake}
          onStakeChange={(stake) => setQuickMatch((before) => ({ ...before, stake }))}
          available={tables}
          own={own}
          isAwaited={available.isPending || own.policy.isLoading}
          isEntering={entry.isSending}
          onStart={entry.enter}
        />
      )}
      <SearchingOverlay open={entry.isSearching} />
    </Page>
  )
}
