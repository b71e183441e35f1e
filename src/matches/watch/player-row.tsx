import { formatClockShort } from '@/games/match/clock-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { TurnClock } from '@/kit/turn-clock'
import type { PlayScene } from '@/matches/table/play-scene'
import { SpeechBubble } from '@/matches/table/player-bars'
import type { VoiceSwitches } from '@/matches/table/use-voice-switches'
import { ListenAvatar } from '@/matches/table/voice-buttons'
import { type ClockSeat, reportedClock, runningSeat } from '@/matches/room/match-clocks'
import { OddsBadge } from '@/matches/supports/odds-badge'

const LAST_SECONDS = 30

/** The session has two clocks: every seat but the first shows the second. They stand still between updates. */
export function watchedSeconds({ session, challenge }: PlayScene, seat: ClockSeat): number {
  return reportedClock(session, challenge, seat === 1 ? 1 : 2)
}

const sides = { 1: { mark: '⚪', key: 'white' }, 2: { mark: '⚫', key: 'black' } } as const

/** The colour that a seat plays; nothing in games without colours. */
function useSideLabel({ challenge: { gameType } }: PlayScene) {
  const { t } = useI18n()
  return (seat: 1 | 2): string | undefined => {
    if (gameType !== 'chess' && gameType !== 'backgammon') return undefined
    const { mark, key } = sides[seat]
    return `${mark} ${t(`${gameType}.${key}`)}`
  }
}

interface PlayerRowProps {
  scene: PlayScene
  seat: 1 | 2
  voice: VoiceSwitches
  /** The rate for backing this player, where there is one. */
  odds: number | null | undefined
}

/** One of two players, above or below their board. */
export function PlayerRow({ scene, seat, voice, odds }: PlayerRowProps) {
  const { localized } = useI18n()
  const sideLabel = useSideLabel(scene)
  const { challenge, seats, session, room } = scene
  const player = seats.find((each) => each.seat === seat)
  const seconds = watchedSeconds(scene, seat)
  const isRunning = runningSeat(session, challenge) === seat
  const bubble = player && room.bubbles[player.id]?.text
  return (
    <div className="relative flex min-h-11 min-w-0 items-center gap-2 sm:gap-2.5" data-testid={`watch-player${seat}-row`}>
      {bubble && <SpeechBubble text={bubble} />}
      <ListenAvatar
        voice={voice}
        playerId={player?.id}
        label={localized(`Toggle player ${seat} voice`, `الاستماع لصوت اللاعب ${seat}`)}
        name={player?.name ?? ''}
        src={player?.player?.avatarUrl}
        testId={`watch-player${seat}-avatar-voice-toggle`}
      />
      <div className="flex min-w-0 flex-1 flex-col">
        <p dir="auto" className="max-w-full self-start truncate text-sm leading-5 font-medium">
          {player?.name || (seat === 1 ? 'Player 1' : 'Waiting...')}
        </p>
        <p className="flex flex-wrap items-center gap-x-2 text-xs text-muted-foreground">
          {sideLabel(seat) ?? localized(`Seat ${seat}`, `المقعد ${seat}`)}
          {player && odds ? <OddsBadge seat={seat} rate={odds} /> : null}
        </p>
      </div>
      <TurnClock
        state={seconds < LAST_SECONDS ? 'last' : isRunning ? 'running' : 'waiting'}
        className="h-9 px-3 text-base"
        data-testid={`clock-seat-${seat}`}
      >
        {formatClockShort(seconds)}
      </TurnClock>
    </div>
  )
}

/** Whose move it is, where colours say it. */
export function TurnLine({ scene }: { scene: PlayScene }) {
  const { localized } = useI18n()
  const sideLabel = useSideLabel(scene)
  const { session, seats } = scene
  const mover = seats.find(({ id }) => id === session?.currentTurn)
  if (mover === undefined || (mover.seat !== 1 && mover.seat !== 2)) return null
  const label = sideLabel(mover.seat)
  if (label === undefined) return null
  return (
    <p className="flex justify-center">
      <Badge variant="secondary" data-testid="watch-turn">
        <bdi className="max-w-40 truncate">{mover.name || localized(`Player ${mover.seat}`, `اللاعب ${mover.seat}`)}</bdi>· {label}
      </Badge>
    </p>
  )
}
