import { useI18n } from '@/core/translation/i18n-provider'
import { choosesNow } from '@/games/baloot/baloot-rules'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { cardName, projectName } from '@/games/baloot/baloot-texts'
import { bySide } from '@/games/cards/seats'
import { trickNews } from '@/games/cards/trick-news'
import { tricksPlayed } from '@/games/cards/trick-table'
import { type Refusal, TableStatus } from '@/games/match/table-status'
import { useTableNews } from '@/games/match/use-table-news'

interface BalootStatusProps {
  table: BalootTable
  nameOf: (playerId: string) => string
  refusal: Refusal | null
  /** Null while nobody's time runs. */
  secondsLeft: number | null
}

/** What is chosen, played and taken, for those who listen. */
export function BalootStatus({ table, nameOf, refusal, secondsLeft }: BalootStatusProps) {
  const { t } = useI18n()
  const { phase, lastChoice, trick, lastTrick, lastTrickWinner, endedRound, round = 1, myTeam, projects, isMyTurn } = table
  const { chooser, passCount, passRound, hand } = table
  const isToAct = choosesNow(table) || (phase === 'playing' && isMyTurn)
  const facts = {
    chooser: phase === 'choosing' ? chooser : undefined,
    choice: phase === 'playing' ? lastChoice : null,
    projects: projects.length,
    trick: { trick, lastTrick, lastTrickWinner, taken: tricksPlayed(table) },
    round,
    turn: isToAct ? [round, phase, passRound, passCount, hand.length].join() : null,
  }
  const told = useTableNews(facts, (before, now) => {
    const { choice } = now
    const hasPassed = before?.chooser !== undefined && now.chooser !== undefined && before.chooser !== now.chooser && before.round === now.round
    const isNewTurn = now.turn !== null && now.turn !== before?.turn
    const points = endedRound && bySide(endedRound.points, myTeam)
    return [
      hasPassed && `${nameOf(before.chooser ?? '')}: ${t('baloot.pass')}`,
      choice !== null &&
        !before?.choice &&
        `${nameOf(choice.playerId)}: ${choice.gameType === 'sun' || !choice.trumpSuit ? t(`baloot.${choice.gameType}`) : `${t('baloot.hokm')} ${t(`baloot.${choice.trumpSuit}`)}`}`,
      ...projects.slice(before?.projects ?? 0).map(({ playerId, project }) => `${nameOf(playerId)}: ${projectName(project, t)}`),
      ...trickNews(before?.trick ?? null, now.trick, { nameOf, cardName: (card) => cardName(card, t), trickWon: t('baloot.trickWon') }),
      before !== null && now.round > before.round && endedRound?.isKaboot && t('baloot.kaboot'),
      before !== null &&
        now.round > before.round &&
        points &&
        `${t('baloot.roundSummary')}: ${t('baloot.us')} ${points.own}, ${t('baloot.them')} ${points.other}`,
      isNewTurn && t('baloot.yourTurn'),
      isNewTurn && phase === 'choosing' && t('baloot.chooseGameType'),
    ]
  })
  return <TableStatus {...told} refusal={refusal} secondsLeft={isToAct ? secondsLeft : null} />
}
