/*
 * Lists the moves in numbered rows, White's beside Black's, and highlights the newest one.
 * movePairs groups the flat records into rows, but ScrollToEnd is given the number of moves: a
 * reply by Black fills up a row without adding one, and would go unnoticed if rows were counted.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import { type ChessMoveRecord, type MovePair, movePairs } from '@/games/chess/move-pairs'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { ScrollToEnd } from '@/kit/scroll-to-end'

interface ChessMoveListProps {
  moves: readonly ChessMoveRecord[]
}

export function ChessMoveList({ moves }: ChessMoveListProps) {
  const { t } = useI18n()
  const pairs = movePairs(moves)
  return (
    <Card className="gap-2 py-3 sm:py-3">
      <CardHeader>
        <CardTitle>{t('chess.moves')}</CardTitle>
      </CardHeader>
      {pairs.length === 0 ? (
        <CardContent className="text-sm text-muted-foreground">{t('chess.noMoves')}</CardContent>
      ) : (
        <ScrollToEnd
          newest={moves.length}
          role="region"
          aria-label={t('chess.moves')}
          className="max-h-[180px] px-2 lg:max-h-[250px]"
        >
          <ol dir="ltr" className="text-sm">
            {pairs.map((pair) => (
              <MoveRow key={pair.number} pair={pair} isLast={pair === pairs.at(-1)} />
            ))}
          </ol>
        </ScrollToEnd>
      )}
    </Card>
  )
}

/**
 * The newest move is Black's if the last row has one, otherwise White's: after 1. e4 the mark is
 * on e4, after 1. e4 e5 on e5. A row without a white move shows three dots in its place.
 */
function MoveRow({ pair, isLast }: { pair: MovePair; isLast: boolean }) {
  return (
    <li
      data-testid={`move-pair-${pair.number}`}
      className="grid grid-cols-[2.5rem_1fr_1fr] items-center gap-1 rounded-md px-2 py-0.5 odd:bg-muted"
    >
      <span className="font-mono text-muted-foreground">{pair.number}.</span>
      <Move notation={pair.w ?? '...'} isNewest={isLast && pair.b === undefined} />
      {pair.b !== undefined && <Move notation={pair.b} isNewest={isLast} />}
    </li>
  )
}

/**
 * False becomes undefined so that React leaves aria-current out instead of writing it as "false".
 */
function Move({ notation, isNewest }: { notation: string; isNewest: boolean }) {
  return (
    <span
      aria-current={isNewest || undefined}
      className={cn('justify-self-start rounded-md px-2 py-0.5 font-medium', isNewest && 'bg-primary text-primary-foreground')}
    >
      {notation}
    </span>
  )
}
