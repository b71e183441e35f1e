import { type I18n, useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { moverOf, type PlayScene } from '@/matches/table/play-scene'

type Side = 'white' | 'black'

export const sideMarks = { white: '⚪', black: '⚫' } as const

/** A colour in the words of the game; undefined where colours mean nothing. */
export function sideText({ challenge: { gameType } }: PlayScene, side: Side, { t }: Pick<I18n, 't'>): string | undefined {
  return gameType === 'chess' || gameType === 'backgammon' ? `${sideMarks[side]} ${t(`${gameType}.${side}`)}` : undefined
}

/** Who is on the move and with which colour, for those who watch. */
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

/** Whose move it is, in chess and backgammon. */
export function TurnBadge({ scene }: { scene: PlayScene }) {
  const { t } = useI18n()
  const { challenge, session, isSpectator, userId } = scene
  const { gameType } = challenge
  if ((gameType !== 'chess' && gameType !== 'backgammon') || !session?.currentTurn || !scene.isPlaying) return null
  if (isSpectator) return <MoverBadge scene={scene} testId="turn-badge" />
  const isMine = session.currentTurn === userId
  const [text, otherText] = [t(`${gameType}.yourTurn`), t(`${gameType}.opponentTurn`)]
  // As wide as the longer text, or the line beside it would wrap and move the board with every turn.
  return (
    <Badge variant={isMine ? 'default' : 'secondary'} className="h-5 min-w-0 shrink px-2" data-testid="turn-badge">
      <span
        data-other={isMine ? otherText : text}
        className="grid min-w-0 text-center *:[grid-area:1/1] after:invisible after:truncate after:[grid-area:1/1] after:content-[attr(data-other)]"
      >
        <span className="truncate">{isMine ? text : otherText}</span>
      </span>
    </Badge>
  )
}
