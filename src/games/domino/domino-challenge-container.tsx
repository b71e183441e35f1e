/*
 * Frames the domino table with what surrounds it: connection and error notices, a few figures, and
 * the activity and score cards. Props arrive from the game screen; the container counts tiles from
 * the raw board state, renames some props for the table and passes the remaining table props
 * through untouched. It holds no state, so a press goes straight from the table to the caller's
 * handler. A phone gets one compact row of figures in place of the two cards. The fading in and
 * sliding up is shared by one small wrapper.
 */
import { CircleAlert } from 'lucide-react'
import { domAnimation, LazyMotion, MotionConfig } from 'motion/react'
import * as m from 'motion/react-m'
import type { ReactNode } from 'react'
import { recordOf } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { ActivityCard } from '@/games/domino/activity-card'
import type { DominoEndgameSummary, DominoScoreRow, DominoTimelineEntry } from '@/games/domino/domino-summaries'
import { DominoTable, type DominoTableProps } from '@/games/domino/domino-table'
import { ScoreCard } from '@/games/domino/score-card'
import { Spinner } from '@/kit/spinner'
import { useIsPhone } from '@/kit/use-is-phone'

/**
 * These table props are supplied here under another name or derived, so callers cannot pass them
 * directly and end up with two sources for one value.
 */
type OwnProps = 'gameState' | 'turnTimeLimit' | 'news' | 'isResyncing' | 'moveError'

interface DominoChallengeContainerProps extends Omit<DominoTableProps, OwnProps> {
  /**
   * Unknown on purpose: fields are checked before they are counted, and the table receives the
   * value as it came.
   */
  boardState: unknown
  turnTimeLimitSeconds?: number
  /** The host is getting back into step with the server. */
  dominoResyncing: boolean
  /** Why the last move was refused. */
  dominoMoveError: string | null
  /**
   * The entry at index 0 doubles as the table's news line, so the one to announce must come first.
   */
  timeline: readonly DominoTimelineEntry[]
  /**
   * The first row is taken as the leader on phones and nothing is sorted here, so the order
   * matters.
   */
  scoreRows: readonly DominoScoreRow[]
  endgameSummary: DominoEndgameSummary
}

/**
 * Control points of a cubic Bézier that starts fast and settles slowly; `as const` keeps it a
 * tuple of four numbers instead of a plain array.
 */
const ease = [0.22, 1, 0.36, 1] as const

/**
 * Accepts a list or a ready count: three tiles give 3, the number 14 gives 14, and a missing value
 * gives 0.
 */
function countOf(value: unknown): number {
  if (Array.isArray(value)) return value.length
  return typeof value === 'number' ? value : 0
}

/** The domino table, with the latest moves and the scores below it. */
export function DominoChallengeContainer(props: DominoChallengeContainerProps) {
  // Two steps peel off what the container uses itself, so that `table` holds just the props to
  // spread into DominoTable.
  const { boardState, turnTimeLimitSeconds, dominoResyncing, dominoMoveError, ...rest } = props
  const { timeline, scoreRows, endgameSummary, ...table } = rest
  const { t } = useI18n()
  const compact = useIsPhone()
  const { boardTiles, boneyard } = recordOf(boardState)
  const tileCount = Array.isArray(boardTiles) ? boardTiles.length : 0
  // Undefined when there are no rows, hence the check below; a leader still at 0 points is not
  // shown either.
  const [leader] = scoreRows
  // `strict` makes a full `motion` component inside throw, which keeps the bundle to the `m`
  // components and the loaded features. With reduced motion set on the device, movement and
  // scaling are skipped while opacity still fades.
  return (
    <LazyMotion features={domAnimation} strict>
      <MotionConfig reducedMotion="user">
        <div className="flex min-w-0 flex-col gap-3">
          <Rise by={12} duration={0.3} delay={0.05} scale={0.995}>
            <DominoTable
              {...table}
              gameState={boardState}
              turnTimeLimit={turnTimeLimitSeconds}
              news={timeline[0]?.text}
              isResyncing={dominoResyncing}
              moveError={dominoMoveError}
            />
          </Rise>
          {dominoResyncing && (
            <Rise by={6} duration={0.2} role="status" className="flex items-center gap-2 text-sm text-muted-foreground">
              <Spinner />
              {t('common.reconnecting')}
            </Rise>
          )}
          {dominoMoveError && (
            <Rise by={6} duration={0.2} role="alert" className="flex items-center gap-2 text-sm text-destructive-text">
              <CircleAlert className="size-5 shrink-0" aria-hidden />
              {dominoMoveError}
            </Rise>
          )}
          {!compact && (
            <Rise by={8} duration={0.25} className="grid grid-cols-3 gap-3">
              <Figure label={t('domino.tiles')} value={tileCount} />
              <Figure label={t('domino.draw')} value={countOf(boneyard)} />
              <Figure label={t('domino.recentActivity')} value={timeline.length} />
            </Rise>
          )}
          {compact ? (
            <div className="grid auto-cols-fr grid-flow-col gap-2">
              <Figure label={t('domino.recentActivity')} value={timeline.length} />
              {leader && leader.score > 0 && <Figure label={`${t('domino.score')}: ${leader.label}`} value={leader.score} />}
              <Figure label={t('domino.tiles')} value={tileCount} />
            </div>
          ) : (
            <div className="grid gap-3 lg:grid-cols-2">
              <Rise by={10} duration={0.24} delay={0.08}>
                <ActivityCard timeline={timeline} />
              </Rise>
              <Rise by={10} duration={0.24} delay={0.12}>
                <ScoreCard rows={scoreRows} summary={endgameSummary} />
              </Rise>
            </div>
          )}
        </div>
      </MotionConfig>
    </LazyMotion>
  )
}

interface RiseProps {
  /** Pixels. */
  by: number
  /**
   * In seconds, like the delay.
   */
  duration: number
  delay?: number
  /**
   * The size it starts from; it ends at 1, so leaving this out means no scaling.
   */
  scale?: number
  role?: string
  className?: string
  children: ReactNode
}

/**
 * Plays once when it mounts, so a notice that goes away and returns rises again. The remaining
 * props, such as `role`, go onto the element itself.
 */
function Rise({ by, duration, delay = 0, scale = 1, ...props }: RiseProps) {
  return (
    <m.div
      initial={{ opacity: 0, y: by, scale }}
      animate={{ opacity: 1, y: 0, scale: 1 }}
      transition={{ duration, delay, ease }}
      {...props}
    />
  )
}

function Figure({ label, value }: { label: string; value: number | string }) {
  return (
    <div className="flex min-w-0 items-center justify-between gap-2 rounded-lg border bg-card px-3 py-2">
      <span className="line-clamp-2 min-w-0 text-xs text-muted-foreground">{label}</span>
      <b className="tabular text-base font-semibold">{value}</b>
    </div>
  )
}
