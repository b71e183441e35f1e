import { Volume2, VolumeX } from 'lucide-react'
import type { ChallengeSeat, ChallengeSupport } from '@/competition/challenges/challenge-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { formatClockShort } from '@/games/match/clock-text'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { tints } from '@/kit/tints'
import type { PlayScene } from '@/matches/table/play-scene'
import type { VoiceSwitches } from '@/matches/table/use-voice-switches'
import { type SeatTally, tally } from '@/matches/room/received-gifts'
import { unnamedSeat } from '@/matches/room/seat-names'
import { supportsFor } from '@/matches/supports/support-rules'
import { watchedScores } from '@/matches/watch/domino-news'
import { watchedSeconds } from '@/matches/watch/player-row'

interface ParticipantCardsProps {
  scene: PlayScene
  voice: VoiceSwitches
  supports: readonly ChallengeSupport[]
  onOpen: (playerId: string) => void
}

/** Who sits at a table without sides; a press opens a player's profile. */
export function ParticipantCards({ scene, ...props }: ParticipantCardsProps) {
  const { localized } = useI18n()
  return (
    <ul
      aria-label={localized('Participants', 'المشاركون')}
      className={cn('grid grid-cols-1 gap-2 min-[22rem]:grid-cols-2', scene.seats.length > 2 && 'md:grid-cols-4')}
    >
      {scene.seats.map((seat) => (
        <ParticipantCard key={seat.id} scene={scene} seat={seat} {...props} />
      ))}
    </ul>
  )
}

function ParticipantCard({ scene, seat, voice, supports, onOpen }: ParticipantCardsProps & { seat: ChallengeSeat }) {
  const { t, localized } = useI18n()
  const { challenge, room, session, isPlaying } = scene
  const { id, seat: number, player } = seat
  const name = seat.name || unnamedSeat(number, localized)
  const isOnMove = isPlaying && session?.currentTurn === id
  const score = () => watchedScores(scene, { t }).find((row) => row.id === id)?.score ?? 0
  return (
    <li className="relative flex min-w-0">
      <button
        type="button"
        onClick={() => onOpen(id)}
        className={cn(
          'flex w-full min-w-0 flex-col gap-1 rounded-lg border bg-card p-2 text-start transition-colors duration-150 hover:border-input',
          isOnMove && 'border-primary/60',
        )}
        data-testid={`participant-watch-card-${id}`}
      >
        <span className="flex h-9 w-full min-w-0 items-center gap-2">
          <Avatar src={player?.avatarUrl} name={name} size={32} />
          <span className="flex min-w-0 flex-1 flex-col">
            <span dir="auto" className="max-w-full self-start truncate text-sm leading-5 font-medium">
              {name}
            </span>
            <span className="flex items-center gap-1.5 text-xs text-muted-foreground">
              {localized(`Seat ${number}`, `المقعد ${number}`)}
              {player !== null && player.vipLevel > 0 && (
                <Badge className={cn('h-4.5 px-1.5', tints.amber.soft)}>
                  VIP {player.vipLevel}
                </Badge>
              )}
            </span>
          </span>
        </span>
        {/* The listen switch has its place in this row. */}
        <span className="flex h-9 items-center pe-10">
          <Badge variant="secondary" className="tabular">
            {challenge.gameType === 'domino'
              ? `${t('domino.score')}: ${score()}`
              : `${localized('Time:', 'الوقت:')} ${formatClockShort(watchedSeconds(scene, number))}`}
          </Badge>
        </span>
        <span className="grid w-full grid-cols-2 gap-1">
          <Tally
            label={localized('Gifts', 'الهدايا')}
            {...tally(room.gifts.live.filter(({ recipientId }) => recipientId === id))}
          />
          <Tally label={localized('Support', 'الدعم')} {...tally(supportsFor(supports, id))} />
        </span>
      </button>
      <ListenSwitch playerId={id} name={name} voice={voice} />
    </li>
  )
}

function Tally({ label, count, total }: SeatTally & { label: string }) {
  return (
    <span className="flex min-w-0 flex-col rounded-md bg-muted px-2 py-1 text-xs">
      <span className="text-muted-foreground">{label}</span>
      <bdi className="tabular truncate font-medium">
        {count}
        {total > 0 && ` · ${total.toFixed(2)}`}
      </bdi>
    </span>
  )
}

/** Lies over the card, which is a button itself. */
function ListenSwitch({ playerId, name, voice }: { playerId: string; name: string; voice: VoiceSwitches }) {
  const { localized } = useI18n()
  const isMuted = voice.mutedPlayers[playerId] === true
  return (
    <Button
      variant={isMuted ? 'destructive' : 'secondary'}
      size="icon-sm"
      aria-label={localized(`Listen to ${name}`, `الاستماع إلى ${name}`)}
      aria-pressed={!isMuted}
      disabled={!voice.connectedPlayers.includes(playerId)}
      onClick={() => voice.togglePlayer(playerId)}
      // A press on it while nobody speaks isn't meant for the card below.
      className="absolute end-2 top-12 disabled:pointer-events-auto"
      data-testid={`participant-watch-listen-${playerId}`}
    >
      {isMuted ? <VolumeX /> : <Volume2 />}
    </Button>
  )
}
