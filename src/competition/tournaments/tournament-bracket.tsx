import { Crown } from 'lucide-react'
import { bracketName, bracketRounds, bracketRoundTitle } from '@/competition/tournaments/bracket'
import type { TournamentDetails, TournamentMatch, TournamentParticipant } from '@/competition/tournaments/tournament-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'

/** The rounds side by side; the whole scrolls sideways and never wraps. */
export function TournamentBracket({ tournament }: { tournament: TournamentDetails }) {
  const { t, localized } = useI18n()
  const { matches, participants, totalRounds, winnerId, format } = tournament
  const isHalving = format === 'single_elimination'
  return (
    <>
      <p className="mb-3 text-sm text-muted-foreground">{t('tournaments.staffEnterResults')}</p>
      <div tabIndex={0} className="flex w-0 min-w-full gap-4 overflow-x-auto rounded-lg border bg-card p-4">
        {bracketRounds(matches, isHalving).map(({ round, matches: boxes, offset, spacing }) => (
          <section key={round} className="min-w-55 flex-1">
            <h2 className="mb-3 text-sm font-semibold whitespace-nowrap text-muted-foreground">
              {bracketRoundTitle(round, isHalving ? totalRounds : undefined, localized)}
            </h2>
            <div className="flex flex-col" style={{ paddingTop: offset, gap: 16 + spacing }}>
              {boxes.map((match) => (
                <BracketMatchBox key={match.id} match={match} participants={participants} />
              ))}
            </div>
          </section>
        ))}
        {winnerId && (
          <section className="flex min-w-45 flex-col items-center justify-center gap-2 text-center">
            <Crown className="size-8 text-warning" aria-hidden />
            <p dir="auto" className="max-w-full text-base font-semibold wrap-anywhere">
              {bracketName(winnerId, participants, localized)}
            </p>
            <Badge variant="success">{localized('Champion', 'البطل')}</Badge>
          </section>
        )}
      </div>
    </>
  )
}

function BracketMatchBox({ match, participants }: { match: TournamentMatch; participants: readonly TournamentParticipant[] }) {
  const { localized } = useI18n()
  const isDecided = match.status === 'completed'
  const rows = [
    { id: match.player1Id, score: match.player1Score },
    { id: match.player2Id, score: match.player2Score },
  ]
  return (
    // 48 pixels high, as `bracketRounds` counts.
    <div
      className={cn('flex h-12 shrink-0 flex-col overflow-hidden rounded-md border text-xs', !isDecided && 'border-primary/50')}
    >
      {rows.map(({ id, score }, index) => (
        <p
          key={index}
          className={cn(
            'flex min-h-0 flex-1 items-center gap-2 px-2 last:border-t',
            id !== '' && id === match.winnerId && 'bg-success/12 font-bold text-success',
          )}
        >
          <span className="flex min-w-0 flex-1">
            <span dir="auto" className={cn('truncate', id === '' && 'text-muted-foreground italic')}>
              {bracketName(id, participants, localized)}
            </span>
          </span>
          {isDecided && id !== '' && <bdi className="tabular">{score}</bdi>}
        </p>
      ))}
    </div>
  )
}
