import { useI18n } from '@/core/translation/i18n-provider'
import type { DominoBoardState } from '@/games/domino/domino-board-state'
import { dominoNews } from '@/games/domino/domino-news'
import { isRoundOver, viewerAt } from '@/games/domino/domino-rules'
import { pipsText } from '@/games/domino/domino-tile'
import { seatLabel } from '@/games/domino/seat-label'
import { TableStatus } from '@/games/match/table-status'
import { useTableNews } from '@/games/match/use-table-news'

interface DominoStatusProps {
  state: DominoBoardState
  /** The listener may act now. */
  isLive: boolean
  isSpectator: boolean
  /** What was played for the listener, in words. */
  playedByTime: string | null
  /** What the held tile asks for. */
  question: string | null
  /** Of the listener's own turn. */
  secondsLeft: number | null
}

/** What happens at the table, for those who listen. */
export function DominoStatus({ state, isLive, isSpectator, playedByTime, question, secondsLeft }: DominoStatusProps) {
  const { t, localized } = useI18n()
  const { lastAction, boardTiles, boneyard, passCount, leftEnd, rightEnd, myHand } = state
  const facts = {
    // Two draws in a row differ only in what they leave in the boneyard.
    action: lastAction && [lastAction.type, lastAction.playerId, boardTiles.length, boneyard, passCount].join(),
    isLive,
    isOver: isRoundOver(state, isSpectator),
    playedByTime,
    question,
  }
  const isOwn = !isSpectator && lastAction?.playerId === viewerAt(state)
  const actionText = () => {
    if (!lastAction) return undefined
    const { type, tile, playerId } = lastAction
    const text = dominoNews(type, tile ? pipsText(tile) : '', isOwn ? null : seatLabel(playerId, state, t), t)
    const drawn = isOwn && type === 'draw' ? myHand.at(-1) : undefined
    return drawn ? `${text}: ${pipsText(drawn)}` : text
  }
  const told = useTableNews(facts, (before, now) => {
    const isNewTurn = now.isLive && !before?.isLive
    const byTime = now.playedByTime !== (before?.playedByTime ?? null) && now.playedByTime
    return [
      byTime,
      now.action !== before?.action && !(byTime && isOwn) && actionText(),
      now.isOver && !before?.isOver && localized('Round over', 'انتهت الجولة'),
      isNewTurn && boardTiles.length > 0 && `${t('domino.leftEnd')}: ${leftEnd}, ${t('domino.rightEnd')}: ${rightEnd}`,
      isNewTurn && t('domino.yourTurn'),
      now.question !== before?.question && now.question,
    ]
  })
  return <TableStatus {...told} secondsLeft={secondsLeft} />
}
