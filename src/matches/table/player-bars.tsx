import type { ReactNode } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import type { PlayScene } from '@/matches/table/play-scene'
import { SeatClock } from '@/matches/table/seat-time'
import type { VoiceSwitches } from '@/matches/table/use-voice-switches'
import { ListenAvatar, MicAvatar } from '@/matches/table/voice-buttons'
import type { ClockSeat } from '@/matches/room/match-clocks'

interface BarProps {
  scene: PlayScene
  voice: VoiceSwitches
}

const marks = { white: '⚪', black: '⚫' } as const
const otherSide = { white: 'black', black: 'white' } as const

/** The colour that a side plays, in the words of its game; nothing where colours mean nothing. */
function useSideText({ challenge, room, myColor }: PlayScene) {
  const { t } = useI18n()
  return (whose: 'own' | 'other'): string | undefined => {
    const { gameType } = challenge
    if (gameType !== 'chess' && gameType !== 'backgammon') return whose === 'own' ? marks[myColor] : undefined
    const seen = gameType === 'backgammon' && room.view?.myColor !== undefined ? room.view.myColor : myColor
    const own = seen === 'white' ? 'white' : 'black'
    const side = whose === 'own' ? own : otherSide[own]
    return `${marks[side]} ${t(`${gameType}.${side}`)}`
  }
}

const ownSeat = ({ myColor }: PlayScene): ClockSeat => (myColor === 'white' ? 1 : 2)

export function OpponentBar({ scene, voice }: BarProps) {
  const sideText = useSideText(scene)
  const seat = ownSeat(scene) === 1 ? 2 : 1
  const opponent = scene.seats.find((each) => each.seat === seat)
  const rating = opponent?.rating
  return (
    <PlayerBar
      name={opponent?.name ? <span dir="auto">{opponent.name}</span> : 'Waiting...'}
      avatar={
        <ListenAvatar
          voice={voice}
          playerId={opponent?.id}
          name={opponent?.name ?? ''}
          src={opponent?.player?.avatarUrl}
          testId="play-opponent-avatar-voice-toggle"
        />
      }
      bubble={opponent && scene.room.bubbles[opponent.id]?.text}
      clock={<SeatClock scene={scene} seat={seat} />}
      turn={<TurnBadge scene={scene} />}
      isTurnLong={scene.isSpectator}
    >
      {sideText('other')}
      {rating && (
        <span dir="ltr" className="tabular">
          {rating.wins}W / {rating.losses}L
        </span>
      )}
    </PlayerBar>
  )
}

export function OwnBar({ scene, voice }: BarProps) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const sideText = useSideText(scene)
  const { isSpectator, userId } = scene
  const username = user?.username ?? ''
  return (
    <PlayerBar
      name={
        <>
          <span dir="auto">{username}</span> {isSpectator ? localized('(Watching)', '(مشاهدة)') : t('challenge.you')}
        </>
      }
      avatar={
        <MicAvatar voice={voice} name={username} src={user?.profilePicture} testId="play-self-avatar-mic-toggle" />
      }
      bubble={scene.room.bubbles[userId]?.text}
      clock={<SeatClock scene={scene} seat={ownSeat(scene)} />}
    >
      {isSpectator ? localized('Spectator mode', 'وضع المشاهدة') : sideText('own')}
    </PlayerBar>
  )
}

interface PlayerBarProps {
  name: ReactNode
  avatar: ReactNode
  /** What the player says at the moment. */
  bubble: string | undefined
  clock: ReactNode
  turn?: ReactNode
  /** With a name in it, it takes a line of its own on phones. */
  isTurnLong?: boolean
  /** The line beneath the name. */
  children: ReactNode
}

function PlayerBar({ name, avatar, bubble, clock, turn, isTurnLong = false, children }: PlayerBarProps) {
  return (
    <div className={cn('relative flex min-h-11 min-w-0 items-center gap-2 sm:gap-2.5', isTurnLong && 'max-sm:flex-wrap')}>
      {bubble && <SpeechBubble text={bubble} />}
      {avatar}
      <div className="flex min-w-20 flex-1 flex-col">
        <p className="truncate text-sm leading-5 font-medium">{name}</p>
        <p className="flex flex-wrap gap-x-1.5 text-xs text-muted-foreground empty:hidden">{children}</p>
      </div>
      <div className={cn('flex justify-center empty:hidden', isTurnLong && 'max-sm:order-last max-sm:basis-full')}>{turn}</div>
      {clock}
    </div>
  )
}

export function SpeechBubble({ text }: { text: string }) {
  return (
    <p
      dir="auto"
      className="animate-enter pointer-events-none absolute start-0 bottom-[calc(100%+0.375rem)] z-20 max-w-[min(18rem,80%)] rounded-lg rounded-es-none border bg-popover px-3 py-1.5 text-sm text-popover-foreground shadow-lg shadow-black/25 wrap-anywhere"
      data-testid="speech-bubble"
    >
      {text}
    </p>
  )
}

/** Whose move it is, in chess and backgammon. */
function TurnBadge({ scene }: { scene: PlayScene }) {
  const { t, localized } = useI18n()
  const { challenge, session, isSpectator, seats, userId } = scene
  const { gameType } = challenge
  if ((gameType !== 'chess' && gameType !== 'backgammon') || !session?.currentTurn || !scene.isPlaying) return null
  if (!isSpectator) {
    const isMine = session.currentTurn === userId
    const [text, otherText] = [t(`${gameType}.yourTurn`), t(`${gameType}.opponentTurn`)]
    // As wide as the longer text, or the line beside it would wrap and move the board with every turn.
    return (
      <Badge variant={isMine ? 'default' : 'secondary'} data-testid="turn-badge">
        <span
          data-other={isMine ? otherText : text}
          className="flex flex-col items-center after:invisible after:h-0 after:content-[attr(data-other)]"
        >
          {isMine ? text : otherText}
        </span>
      </Badge>
    )
  }
  const mover = seats.find(({ id }) => id === session.currentTurn)
  if (mover === undefined || mover.seat > 2) return null
  const side = mover.seat === 1 ? 'white' : 'black'
  return (
    <Badge variant="secondary" data-testid="turn-badge">
      <span dir="auto" className="max-w-32 truncate">
        {mover.name || localized(`Player ${mover.seat}`, `اللاعب ${mover.seat}`)}
      </span>
      · {marks[side]} {t(`${gameType}.${side}`)}
    </Badge>
  )
}
