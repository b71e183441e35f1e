import { Gift, HandHeart } from 'lucide-react'
import type { ReactNode } from 'react'
import type { ChallengeSeat, ChallengeSupport } from '@/competition/challenges/challenge-records'
import { useI18n } from '@/core/translation/i18n-provider'
import type { DominoScoreRow } from '@/games/domino/domino-summaries'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { dominoScores } from '@/matches/table/domino-texts'
import type { PlayScene } from '@/matches/table/play-scene'
import { SpeechBubble } from '@/matches/table/player-bars'
import { SeatSeconds } from '@/matches/table/seat-time'
import type { VoiceSwitches } from '@/matches/table/use-voice-switches'
import { ListenAvatar, MicAvatar } from '@/matches/table/voice-buttons'
import { type SeatTally, tally } from '@/matches/room/received-gifts'
import { unnamedSeat } from '@/matches/room/seat-names'

interface ParticipantCardsProps {
  scene: PlayScene
  voice: VoiceSwitches
  supports: readonly ChallengeSupport[]
}

/** Who sits at the table, where no bars stand around it. */
export function ParticipantCards({ scene, voice, supports }: ParticipantCardsProps) {
  const i18n = useI18n()
  const { seats, challenge } = scene
  const scores = challenge.gameType === 'domino' ? dominoScores(scene, i18n) : null
  return (
    // Four of them would push the table off a phone: there they stand in one row that moves.
    <ul
      aria-label={i18n.localized('Participants', 'المشاركون')}
      tabIndex={seats.length > 2 ? 0 : undefined}
      className={cn(
        'grid grid-cols-2 gap-2',
        seats.length > 2 && 'max-sm:-mx-3 max-sm:flex max-sm:snap-x max-sm:overflow-x-auto max-sm:px-3 max-sm:*:w-[44vw] max-sm:*:shrink-0 max-sm:*:snap-center md:grid-cols-4',
      )}
    >
      {seats.map((seat) => (
        <ParticipantCard key={seat.id} scene={scene} seat={seat} voice={voice} scores={scores} supports={supports} />
      ))}
    </ul>
  )
}

interface ParticipantCardProps extends ParticipantCardsProps {
  seat: ChallengeSeat
  scores: readonly DominoScoreRow[] | null
}

function ParticipantCard({ scene, seat, voice, scores, supports }: ParticipantCardProps) {
  const { t, localized } = useI18n()
  const { room, session, userId } = scene
  const { id, seat: number, player } = seat
  const name = seat.name || unnamedSeat(number, localized)
  const isOnMove = scene.isPlaying && session?.currentTurn === id
  const bubble = room.bubbles[id]?.text
  const picture = { voice, name, src: player?.avatarUrl }
  return (
    <li
      className={cn('@container relative flex min-w-0 flex-col gap-1.5 rounded-lg border bg-card p-2', isOnMove && 'border-primary/60')}
      data-testid={`participant-play-card-${id}`}
    >
      {bubble && <SpeechBubble text={bubble} />}
      <div className="flex min-w-0 items-center gap-2">
        {id === userId ? (
          <MicAvatar {...picture} testId={`participant-self-mic-${id}`} />
        ) : (
          <ListenAvatar {...picture} playerId={id} testId={`participant-peer-listen-${id}`} />
        )}
        <div className="flex min-w-0 flex-1 flex-col">
          <span dir="auto" className="truncate text-sm leading-5 font-medium">
            {name}
          </span>
          <span className="text-xs text-muted-foreground">{localized(`Seat ${number}`, `المقعد ${number}`)}</span>
        </div>
      </div>
      <div className="flex flex-wrap items-center gap-x-2.5 gap-y-1 text-xs text-muted-foreground">
        <Badge variant="secondary">
          {scores ? (
            <span className="tabular">
              {t('domino.score')}: {scores.find((row) => row.id === id)?.score ?? 0}
            </span>
          ) : (
            <>
              {localized('Time', 'الوقت')}: <SeatSeconds scene={scene} seat={number} />
            </>
          )}
        </Badge>
        {/* On a narrow card they have a line of their own, so that a gift that comes and goes moves nothing. */}
        <div className="flex gap-x-3 whitespace-nowrap @max-[16rem]:basis-full">
          <Tally
            icon={<Gift aria-hidden />}
            label={localized('Gifts', 'الهدايا')}
            {...tally(room.gifts.live.filter(({ recipientId }) => recipientId === id))}
          />
          <Tally
            icon={<HandHeart aria-hidden />}
            label={localized('Support', 'الدعم')}
            {...tally(supports.filter(({ playerId }) => playerId === id))}
          />
        </div>
      </div>
    </li>
  )
}

function Tally({ icon, label, count, total }: SeatTally & { icon: ReactNode; label: string }) {
  return (
    <span title={label} className="tabular inline-flex items-center gap-1 [&_svg]:size-3.5">
      {icon}
      <span className="@max-[16rem]:sr-only">{label}</span>
      <span className={cn(count > 0 && 'font-medium text-foreground')}>
        {count}
        {total > 0 && ` · ${total.toFixed(2)}`}
      </span>
    </span>
  )
}
