import { type I18n, useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { moverOf, type PlayScene } from '@/matches/table/play-scene'

type Side = 'white' | 'black'

export const sideMarks = { white: '⚪', black: '⚫' } as const

/** "⚪ White"; undefined for games without colours. */
export function sideText({ challenge: { gameType } }: PlayScene, side: Side, { t }: Pick<I18n, 't'>): string | undefined {
  return gameType === 'chess' || gameType === 'backgammon' ? `${sideMarks[side]} ${t(`${gameType}.${side}`)}` : undefined
}

/** For spectators: who is on the move, and with which colour. */
export function MoverBadge({ scene, testId }: { scene: PlayScene; testId: string }) {
  const i18n = useI18n()
  const mover = moverOf(scene)
  if (mover === undefined || mover.seat > 2) return null
  const side = sideText(scene, mover.seat === 1 ? 'white' : 'black', i18n)
  if (side === undefined) return null
  return (
    <Badge variant="secondary" data-testid={testId}>
      <bdi className="max-w-40 truncate">{mover.name || i18n.localized(`Player ${mover.seat}`, `اللاعب ${mover.seat}`)}</bdi>·{' '}
      {side}
    </Badge>
  )
}

/** Whose move it is in chess and backgammon; stands in the bar of that player only. */
export function TurnBadge({ scene, isOwnBar = false }: { scene: PlayScene; isOwnBar?: boolean }) {
  const { t } = useI18n()
  const { challenge, session, isSpectator, userId } = scene
  const { gameType } = challenge
  if ((gameType !== 'chess' && gameType !== 'backgammon') || !session?.currentTurn || !scene.isPlaying) return null
  if (isSpectator) return isOwnBar ? null : <MoverBadge scene={scene} testId="turn-badge" />
  if ((session.currentTurn === userId) !== isOwnBar) return null
  return (
    <Badge variant={isOwnBar ? 'default' : 'secondary'} className="h-5 min-w-0 shrink px-[min(0.5rem,2vw)] text-[min(0.75rem,2.9vw)]" data-testid="turn-badge">
      <span className="truncate">{t(isOwnBar ? `${gameType}.yourTurn` : `${gameType}.opponentTurn`)}</span>
    </Badge>
  )
}
