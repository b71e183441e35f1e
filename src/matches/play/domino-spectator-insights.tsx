/*
 * Lays out what a spectator reads beside a domino match: figures, the two players with a mark on
 * whoever is to move, score bars, recent entries and an end card. Everything arrives as props and
 * nothing is kept here, so the panel follows its caller on each render. Score rows and timeline
 * are cut from the front without sorting, so the caller's order decides what is seen.
 */
import type { ChallengePlayer } from '@/challenges/challenge-records'
import { isRecord } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import type { DominoEndgameSummary, DominoScoreRow, DominoTimelineEntry } from '@/games/domino/domino-summaries'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { StatTile } from '@/kit/page'
import { Spinner } from '@/kit/spinner'

interface DominoSpectatorInsightsProps {
  spectatorCount: number
  /**
   * Counts as 0 while undefined.
   */
  totalMoves: number | undefined
  /**
   * A player's id. The mark appears only when it matches and `gameStatus` is 'playing', so no one
   * is marked once the game has left that status.
   */
  currentTurn: string | undefined
  gameStatus: string | undefined
  /**
   * Untyped on purpose of reading: it is checked before use, and only the length of its
   * `boardTiles` is needed.
   */
  boardState: unknown
  /**
   * Either player may be null, and then simply has no row.
   */
  player1: ChallengePlayer | null
  player2: ChallengePlayer | null
  timeline: readonly DominoTimelineEntry[]
  scoreRows: readonly DominoScoreRow[]
  endgameSummary: DominoEndgameSummary
  dominoResyncing: boolean
  dominoMoveError: string | null
}

/**
 * Further score rows are dropped, not folded into a sum.
 */
const MOST_ROWS = 4
/**
 * Taken from the start of the timeline, so the latest entries must come first to be seen. With ten
 * entries the last four are left out.
 */
const MOST_ENTRIES = 6

/** For spectators of a domino match: its figures, scores and last moves. */
export function DominoSpectatorInsights(props: DominoSpectatorInsightsProps) {
  const { spectatorCount, totalMoves = 0, boardState, player1, player2, currentTurn, gameStatus } = props
  const { scoreRows, timeline, endgameSummary, dominoResyncing, dominoMoveError } = props
  const { t, localized } = useI18n()
  // A board that isn't a record, or has no array of tiles, counts as 0 tiles instead of breaking
  // the panel.
  const tiles = isRecord(boardState) && Array.isArray(boardState.boardTiles) ? boardState.boardTiles.length : 0
  // The end card has three possible contents: the notice of a resync, an error from a move and the
  // result. They don't exclude each other, and the card is left out when there are none.
  const hasEndCard = dominoResyncing || dominoMoveError !== null || endgameSummary.isFinished
  return (
    <div className="flex flex-col gap-3" data-testid="domino-spectator-insights">
      <div className="grid grid-cols-3 gap-2 *:p-3">
        <StatTile label={localized('Viewers', 'المشاهدون')} value={spectatorCount} />
        <StatTile label={localized('Moves', 'الحركات')} value={totalMoves} />
        <StatTile label={t('domino.tiles')} value={tiles} />
      </div>
      <Card>
        <CardContent className="flex flex-col gap-3 pt-4">
          {[player1, player2].map((player) => player && (
            <div key={player.id} className="flex min-w-0 items-center gap-2.5">
              <Avatar src={player.avatarUrl} name={player.username || '?'} size={32} />
              <span dir="auto" className="min-w-0 flex-1 truncate text-sm font-medium">
                {player.username}
              </span>
              {gameStatus === 'playing' && player.id === currentTurn && (
                <span className="size-2.5 rounded-full bg-success" role="img" aria-label={localized('is playing', 'يلعب الآن')} />
              )}
            </div>
          ))}
        </CardContent>
      </Card>
      <Card>
        <CardHeader>
          <CardTitle>{t('domino.score')}</CardTitle>
        </CardHeader>
        <CardContent className="flex flex-col gap-3">
          <ScoreBars rows={scoreRows} />
        </CardContent>
      </Card>
      <Card>
        <CardHeader>
          <CardTitle>{t('domino.recentActivity')}</CardTitle>
        </CardHeader>
        <CardContent className="flex flex-col gap-2 text-sm">
          {timeline.length === 0 && <p className="text-muted-foreground">{t('domino.lastMove')}</p>}
          {timeline.slice(0, MOST_ENTRIES).map(({ id, text, moveNumber = 0 }) => (
            <p key={id} className="flex items-center justify-between gap-2">
              <span dir="auto" className="min-w-0 wrap-anywhere">
                {text}
              </span>
              {moveNumber > 0 && (
                <Badge variant="secondary" className="tabular">
                  {moveNumber}
                </Badge>
              )}
            </p>
          ))}
        </CardContent>
      </Card>
      {hasEndCard && (
        <Card>
          <CardHeader>
            <CardTitle>{t('domino.gameOver')}</CardTitle>
          </CardHeader>
          <CardContent className="flex flex-col gap-1 text-sm">
            {dominoResyncing && (
              <p role="status" className="flex items-center gap-2 text-muted-foreground">
                <Spinner /> {t('common.reconnecting')}
              </p>
            )}
            {dominoMoveError && <p className="text-destructive-text">{dominoMoveError}</p>}
            {endgameSummary.isFinished && <Ending summary={endgameSummary} />}
          </CardContent>
        </Card>
      )}
    </div>
  )
}

/**
 * Draws a bar for each row, measured against the first. An empty list gets a line of text instead,
 * as there would be no leader to measure by.
 */
function ScoreBars({ rows }: { rows: readonly DominoScoreRow[] }) {
  const { t } = useI18n()
  // The first row is taken for the leader without comparing, so the rows must arrive with the
  // highest score first.
  const [leader, second] = rows
  if (leader === undefined) return <p className="text-sm text-muted-foreground">{t('domino.score')}</p>
  // Scores of 120 and 90 give a lead of 30, shown as +30 beside the leader. A tie or a single row
  // gives 0, which hides the figure.
  const lead = second ? Math.max(0, leader.score - second.score) : 0
  // With a leader at 120, a score of 30 fills 25 percent, while a score of 5 would fill about 4
  // and is raised to 10. If the leader has 0, the division is by 1 instead, and the bars stay at
  // 10.
  return rows.slice(0, MOST_ROWS).map(({ id, label, score }) => (
    <div key={id} className="flex flex-col gap-1 text-sm">
      <p className="flex items-center justify-between gap-2">
        <span dir="auto" className="min-w-0 truncate">
          {label}
        </span>
        <span dir="ltr" className="tabular font-semibold">
          {score}
          {id === leader.id && lead > 0 && <span className="ms-1.5 text-xs text-success">+{lead}</span>}
        </span>
      </p>
      <span className="h-1.5 rounded-full bg-primary" style={{ width: `${barWidth(score, leader.score)}%` }} />
    </div>
  ))
}

/** In percent of the leader's bar, and at least 10 so that it can be seen. */
const barWidth = (score: number, best: number) => Math.min(100, Math.max(10, (score / (best || 1)) * 100))

/**
 * Tells how the game ended. A draw takes the place of the winner's name, and a blocked game is the
 * only reason that gets a line of its own.
 */
function Ending({ summary }: { summary: DominoEndgameSummary }) {
  const { t } = useI18n()
  const { isDraw, winnerLabel, reason, winningTeamPips, lowestPips } = summary
  // The winning team's pips go first and the lowest pips fill in when they are missing. 0 is a
  // real figure here: it passes both `??` and the check for undefined, so the line is left out
  // only when neither is known.
  const pips = winningTeamPips ?? lowestPips
  return (
    <>
      <p className="font-medium">{isDraw ? t('domino.itsADraw') : winnerLabel}</p>
      {reason === 'blocked' && <p className="text-muted-foreground">{t('domino.blocked')}</p>}
      {pips !== undefined && (
        <p className="tabular text-muted-foreground">
          {t('domino.score')}: {pips}
        </p>
      )}
    </>
  )
}
