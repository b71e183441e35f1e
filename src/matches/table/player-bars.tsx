import type { ReactNode } from 'react'
import { personName } from '@/core/records/person-name'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { WrittenText } from '@/kit/written-text'
import type { ClockSeat } from '@/matches/room/match-clocks'
import type { PlayScene } from '@/matches/table/play-scene'
import { SeatClock } from '@/matches/table/seat-time'
import { sideMarks, sideText, TurnBadge } from '@/matches/table/turn-badge'
import type { VoiceSwitches } from '@/matches/table/use-voice-switches'
import { ListenAvatar, MicAvatar } from '@/matches/table/voice-buttons'

interface BarProps {
  scene: PlayScene
  voice: VoiceSwitches
}

/** The width at which a chess or backgammon board is whole in sight together with both players' bars. */
export const FLAT_BOARD = 'max-w-[min(44rem,max(20rem,100dvh-22rem))] sideways:max-w-none'

/** On a phone held sideways the players stand beside the board, which is the second child. */
export const BESIDE_BOARD = [
  'sideways:grid sideways:grid-cols-[calc(100dvh-var(--around-board,7.25rem))_minmax(0,1fr)] sideways:content-start sideways:gap-x-4',
  'sideways:*:col-start-2 sideways:[&>:nth-child(2)]:col-start-1! sideways:[&>:nth-child(2)]:row-span-5 sideways:[&>:nth-child(2)]:row-start-1',
]

const otherSide = { white: 'black', black: 'white' } as const

/** The colours of both players; in games without colours only a mark for one's own side. */
function useSideText(scene: PlayScene) {
  const i18n = useI18n()
  const { challenge, room, myColor } = scene
  const seen = challenge.gameType === 'backgammon' && room.view?.myColor !== undefined ? room.view.myColor : myColor
  const own = seen === 'white' ? 'white' : 'black'
  return {
    own: sideText(scene, own, i18n) ?? sideMarks[own],
    other: sideText(scene, otherSide[own], i18n),
  }
}

const ownSeat = ({ myColor }: PlayScene): ClockSeat => (myColor === 'white' ? 1 : 2)

export function OpponentBar({ scene, voice }: BarProps) {
  const sides = useSideText(scene)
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
    >
      {sides.other}
      {rating && (
        <span dir="ltr" className="tabular max-md:hidden">
          {rating.wins}W / {rating.losses}L
        </span>
      )}
    </PlayerBar>
  )
}

export function OwnBar({ scene, voice }: BarProps) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const sides = useSideText(scene)
  const { isSpectator, userId } = scene
  const username = personName(user)
  return (
    <PlayerBar
      name={
        <>
          <span dir="auto">{username}</span> {isSpectator ? localized('(Watching)', '(مشاهدة)') : t('challenge.you')}
        </>
      }
      avatar={<MicAvatar voice={voice} name={username} src={user?.profilePicture} testId="play-self-avatar-mic-toggle" />}
      bubble={scene.room.bubbles[userId]?.text}
      clock={<SeatClock scene={scene} seat={ownSeat(scene)} />}
      turn={<TurnBadge scene={scene} isOwnBar />}
    >
      {isSpectator ? localized('Spectator mode', 'وضع المشاهدة') : sides.own}
    </PlayerBar>
  )
}

interface PlayerBarProps {
  name: ReactNode
  avatar: ReactNode
  /** What the player says at the moment. */
  bubble: string | undefined
  clock: ReactNode
  /** Whose move it is; stands below the name. */
  turn?: ReactNode
  testId?: string
  /** The line beneath the name. */
  children: ReactNode
}

/** A player above or below the board. */
export function PlayerBar({ name, avatar, bubble, clock, turn, testId, children }: PlayerBarProps) {
  return (
    <div className="relative flex min-h-11 min-w-0 items-center gap-[8px] sm:gap-2.5" data-testid={testId}>
      {bubble && <SpeechBubble text={bubble} />}
      {avatar}
      <div className="flex min-w-[min(4rem,20vw)] flex-1 flex-col">
        <p className="truncate text-sm leading-5 font-medium">{name}</p>
        <div className="flex min-w-0 items-center gap-x-[min(0.5rem,2vw)] text-xs text-muted-foreground">
          {/* Where the words of a turn are long, only the colour's mark stays: the rest wraps into a hidden line. */}
          <p
            className={cn(
              'flex items-center gap-x-1.5 empty:hidden',
              turn ? 'h-[1rem] min-w-[min(1rem,4.5vw)] shrink-[100] items-start overflow-hidden' : 'flex-wrap',
            )}
          >
            {children}
          </p>
          {turn}
        </div>
      </div>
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
      <WrittenText>{text}</WrittenText>
    </p>
  )
}
