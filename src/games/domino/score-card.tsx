/*
 * Shows the score of each player as a number and a bar, with the outcome above once the game is
 * finished. The rows appear in the order they are given, each sliding in slightly after the one
 * before. The bars are measured against the highest score, so they compare the players and don't
 * show progress towards a target.
 */
import { Trophy } from 'lucide-react'
import * as m from 'motion/react-m'
import { useI18n } from '@/core/translation/i18n-provider'
import type { DominoEndgameSummary, DominoScoreRow } from '@/games/domino/domino-summaries'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'

export function ScoreCard({ rows, summary }: { rows: readonly DominoScoreRow[]; summary: DominoEndgameSummary }) {
  const { t } = useI18n()
  // The 0 covers an empty list, and the 1 avoids a division by zero when no score is above 0. With
  // a top of 200, a score of 50 fills 25%; scores of 0 or less still get the smallest bar of 10%.
  const top = Math.max(0, ...rows.map(({ score }) => score)) || 1
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('domino.score')}</CardTitle>
      </CardHeader>
      <CardContent className="flex flex-col gap-3 text-sm">
        {summary.isFinished && <Ending summary={summary} />}
        {rows.length === 0 && <p className="text-muted-foreground">{t('domino.score')}</p>}
        {rows.map(({ id, label, score }, index) => (
          <m.div
            key={id}
            initial={{ opacity: 0, x: 8 }}
            animate={{ opacity: 1, x: 0 }}
            transition={{ duration: 0.22, delay: 0.04 * index }}
            className="flex flex-col gap-1.5"
          >
            <div className="flex justify-between gap-2">
              <span>{label}</span>
              <b className="tabular font-semibold">{score}</b>
            </div>
            <div className="h-1.5 overflow-hidden rounded-full bg-muted" aria-hidden>
              <div
                className="h-full rounded-full bg-primary transition-[width] duration-500"
                style={{ width: `${Math.max(10, Math.min(100, (score / top) * 100))}%` }}
              />
            </div>
          </m.div>
        ))}
      </CardContent>
    </Card>
  )
}

/**
 * A draw takes precedence over a winner's label, and "blocked" is the one reason that gets a text.
 */
function Ending({ summary }: { summary: DominoEndgameSummary }) {
  const { t } = useI18n()
  const { isDraw, winnerLabel, reason, winningTeamPips, lowestPips } = summary
  // The team's pips come before the lowest hand. A value of 0 is a result too and is shown; the
  // line is left out when both are undefined.
  const pips = winningTeamPips ?? lowestPips
  return (
    <div className="flex flex-wrap items-center gap-x-3 gap-y-1">
      <Badge variant="success">
        <Trophy aria-hidden />
        {t('domino.gameOver')}
      </Badge>
      <b className="font-semibold">{isDraw ? t('domino.itsADraw') : winnerLabel}</b>
      {reason === 'blocked' && <span className="text-muted-foreground">{t('domino.blocked')}</span>}
      {pips !== undefined && <span className="tabular text-muted-foreground">{`${t('domino.score')}: ${pips}`}</span>}
    </div>
  )
}
