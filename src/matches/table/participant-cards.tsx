import type { ChallengeSeat } from '@/challenges/challenge-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { cn } from '@/kit/cn'
import { unnamedSeat } from '@/matches/room/seat-names'
import { ParticipantFace, type ParticipantFigures } from '@/matches/table/participant-face'
import { SpeechBubble } from '@/matches/table/player-bars'
import type { VoiceSwitches } from '@/matches/table/use-voice-switches'
import { ListenAvatar, ListenButton, MicAvatar } from '@/matches/table/voice-buttons'

interface ParticipantCardsProps extends ParticipantFigures {
  voice: VoiceSwitches
  /** For spectators: a press on a card opens the player's profile. */
  onOpen?: (playerId: string) => void
}

/** The players of a card table or of domino. */
export function ParticipantCards({ onOpen, ...props }: ParticipantCardsProps) {
  const { localized } = useI18n()
  const { seats, session, isPlaying } = props.scene
  return (
    <div className="@container">
      <ul
        aria-label={localized('Participants', 'المشاركون')}
        tabIndex={seats.length > 2 ? 0 : undefined}
        className={cn(
          'grid grid-cols-2 gap-2',
          // On a narrow page four cards stand in one row that scrolls, so that the table stays in sight.
          seats.length > 2 &&
            'snap-x @max-xl:-mx-3 @max-xl:flex @max-xl:overflow-x-auto @max-xl:px-3 @max-xl:*:w-[min(44vw,11rem)] @max-xl:*:shrink-0 @max-xl:*:snap-center @xl:grid-cols-4',
        )}
      >
        {seats.map((seat) => {
          const card = {
            ...props,
            seat,
            name: seat.name || unnamedSeat(seat.seat, localized),
            className: cn(
              'flex min-w-0 flex-col gap-1.5 rounded-lg border bg-card p-2',
              isPlaying && session?.currentTurn === seat.id && 'border-primary/60',
            ),
          }
          return onOpen ? <ProfileCard key={seat.id} onOpen={onOpen} {...card} /> : <PlayCard key={seat.id} {...card} />
        })}
      </ul>
    </div>
  )
}

interface CardProps extends Omit<ParticipantCardsProps, 'onOpen'> {
  seat: ChallengeSeat
  name: string
  className: string
}

/** A press on its picture mutes the player's voice, or one's own microphone. */
function PlayCard({ voice, className, ...face }: CardProps) {
  const { scene, seat, name } = face
  const { id, player } = seat
  const picture = { voice, name, src: player?.avatarUrl }
  const bubble = scene.room.bubbles[id]?.text
  return (
    <li className={cn('@container relative', className)} data-testid={`participant-play-card-${id}`}>
      {bubble && <SpeechBubble text={bubble} />}
      <ParticipantFace
        {...face}
        picture={
          id === scene.userId ? (
            <MicAvatar {...picture} testId={`participant-self-mic-${id}`} />
          ) : (
            <ListenAvatar {...picture} playerId={id} testId={`participant-peer-listen-${id}`} />
          )
        }
      />
    </li>
  )
}

/** A press on it opens the profile; the switch for the player's voice lies above it. */
function ProfileCard({ voice, className, onOpen, ...face }: CardProps & { onOpen: (playerId: string) => void }) {
  const { id, player } = face.seat
  return (
    <li className="@container relative flex min-w-0">
      <button
        type="button"
        onClick={() => onOpen(id)}
        className={cn('w-full text-start transition-colors duration-150 hover:border-input', className)}
        data-testid={`participant-watch-card-${id}`}
      >
        <ParticipantFace
          {...face}
          picture={<Avatar src={player?.avatarUrl} name={face.name} size={32} />}
          vipLevel={player?.vipLevel}
        >
          <span className="ms-auto size-9 @min-[16rem]:order-last" />
        </ParticipantFace>
      </button>
      <ListenButton
        voice={voice}
        playerId={id}
        name={face.name}
        className="absolute end-2 top-14.5"
        testId={`participant-watch-listen-${id}`}
      />
    </li>
  )
}
