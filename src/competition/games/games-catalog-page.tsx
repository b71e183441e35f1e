import { useQuery } from '@tanstack/react-query'
import { Eye, Flame, Radio, Swords, Trophy, Users } from 'lucide-react'
import { useState } from 'react'
import { useLocation } from 'wouter'
import { publicChallengesQuery } from '@/challenges/challenge-reads'
import type { Challenge } from '@/challenges/challenge-records'
import { BuiltinGameCard } from '@/competition/games/builtin-game-card'
import { BUILTIN_GAMES, type BuiltinGame } from '@/competition/games/builtin-games'
import { ExternalGamesSection } from '@/competition/games/external-games-section'
import { LiveMatchCard } from '@/competition/games/live-match-card'
import { useGameQuestion } from '@/competition/games/game-question'
import { countersOf, useCounters } from '@/competition/games/use-counters'
import { apiPath } from '@/core/api/api-path'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Page, Section } from '@/kit/page'

const none: readonly Challenge[] = []
const MOST_LIVE = 6

export default function GamesCatalogPage() {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const [selected, select] = useState<string | null>(null)
  const { data: shown = none } = useQuery({ ...publicChallengesQuery, refetchInterval: 5000 })

  const { openSmallGame, openHostedGame, opening, question } = useGameQuestion()

  const watch = (id: string) => navigate(`/challenge/${id}/watch`)
  const play = ({ key, ownPage }: BuiltinGame) => (ownPage ? openSmallGame(key, ownPage) : navigate(`/lobby?game=${key}`))
  const watchGame = (key: string) => {
    const match = shown.find(({ gameType }) => gameType === key)
    if (match) watch(match.id)
    else navigate(`/lobby?game=${key}&tab=live`)
  }
  const toLive = () => navigate('/lobby?tab=live')

  return (
    <Page>
      {question}
      <Hero shown={shown} />
      <div className="@container">
        <div className="grid gap-4 @2xl:grid-cols-2 @4xl:grid-cols-3">
          {BUILTIN_GAMES.map((game) => (
            <BuiltinGameCard
              key={game.key}
              game={game}
              liveCount={shown.filter(({ gameType }) => gameType === game.key).length}
              selected={selected === game.key}
              isOpening={opening === game.key}
              onSelect={() => select(selected === game.key ? null : game.key)}
              onPlay={() => play(game)}
              onWatch={() => watchGame(game.key)}
            />
          ))}
        </div>
      </div>
      <ExternalGamesSection opening={opening} onPlay={(slug) => openHostedGame(slug, () => navigate(apiPath`/play/${slug}`))} />
      {shown.length > 0 && (
        <Section
          title={t('catalog.liveMatchesNow')}
          description={t('catalog.joinAsSpectator')}
          actions={
            <Button variant="outline" size="sm" onClick={toLive} data-testid="button-view-all-live">
              {t('catalog.viewAll')}
            </Button>
          }
        >
          <div className="grid grid-fill-76 gap-4">
            {shown.slice(0, MOST_LIVE).map((challenge) => (
              <LiveMatchCard key={challenge.id} challenge={challenge} onWatch={() => watch(challenge.id)} />
            ))}
          </div>
        </Section>
      )}
      <section className="flex flex-col items-center gap-4 rounded-lg border bg-card px-4 py-8 text-center">
        <Trophy className="size-10 text-primary-text" aria-hidden />
        <div className="flex flex-col gap-1">
          <h2 className="text-base font-semibold">{t('catalog.readyForChallenge')}</h2>
          <p className="text-sm text-muted-foreground">{t('catalog.readyDesc')}</p>
        </div>
        <div className="flex flex-wrap justify-center gap-2">
          <Button onClick={() => navigate('/lobby')} data-testid="button-start-playing">
            <Swords aria-hidden /> {t('catalog.startPlaying')}
          </Button>
          <Button variant="outline" onClick={toLive} data-testid="button-watch-matches">
            <Eye aria-hidden /> {t('catalog.watchMatches')}
          </Button>
        </div>
      </section>
    </Page>
  )
}

function Hero({ shown }: { shown: readonly Challenge[] }) {
  const { t } = useI18n()
  const { players, matches, spectators } = useCounters(countersOf(shown))
  const counters = [
    { icon: Users, count: players, label: t('catalog.activePlayers') },
    { icon: Radio, count: matches, label: t('catalog.liveMatches') },
    { icon: Eye, count: spectators, label: t('catalog.spectators') },
  ]
  return (
    <header className="relative isolate flex flex-col items-center gap-4 overflow-hidden rounded-lg border bg-card px-4 py-6 text-center sm:py-8">
      <img
        src="/icons/jebo-gaming-logo-512x512.png"
        alt=""
        className="absolute top-1/2 left-1/2 -z-1 size-75 max-w-none -translate-1/2 mask-radial-from-30% mask-radial-to-70% opacity-10 not-dark:hidden sm:size-100"
      />
      <Badge>
        <Flame aria-hidden /> {t('catalog.watchAndWin')}
      </Badge>
      <div className="flex max-w-lg flex-col gap-1">
        <h1 className="text-xl font-semibold">{t('catalog.liveGamesArena')}</h1>
        <p className="text-sm text-muted-foreground">{t('catalog.heroDesc')}</p>
      </div>
      <dl className="grid w-full max-w-lg grid-cols-3 gap-2">
        {counters.map(({ icon: Icon, count, label }) => (
          <div key={label} className="flex min-w-0 flex-col-reverse items-center justify-end gap-0.5">
            <dt className="text-xs text-muted-foreground">{label}</dt>
            <dd className="tabular flex items-center gap-1.5 text-xl font-semibold">
              <Icon className="size-4 text-primary-text" aria-hidden /> {count}
            </dd>
          </div>
        ))}
      </dl>
    </header>
  )
}
