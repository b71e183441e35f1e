import { Gift, HandHeart } from 'lucide-react'
import type { ReactNode } from 'react'
import type { ChallengeSeat, ChallengeSupport } from '@/challenges/challenge-records'
import { type I18n, useI18n } from '@/core/translation/i18n-provider'
import type { DominoScoreRow } from '@/games/domino/domino-summaries'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { tints } from '@/kit/tints'
import { type SeatTally, tally } from '@/matches/room/received-gifts'
import type { PlayScene } from '@/matches/table/play-scene'
import { SeatSeconds } from '@/matches/table/seat-time'

export interface ParticipantFigures {
  scene: PlayScene
  supports: readonly ChallengeSupport[]
  /** For domino. The other games show clocks, which only the first two seats have. */
  scoresOf: (scene: PlayScene, texts: I18n) => readonly DominoScoreRow[]
}

interface ParticipantFaceProps extends ParticipantFigures {
  seat: ChallengeSeat
  name: string
  picture: ReactNode
  vipLevel?: number
  /** Stands beside the time. */
  children?: ReactNode
}

/** What a participant's card shows; the card may be a button. */
export function ParticipantFace(props: ParticipantFaceProps) {
  const { scene, seat, name, picture, vipLevel = 0, supports, scoresOf, children } = props
  const i18n = useI18n()
  const { t, localized } = i18n
  const { id, seat: number } = seat
  const isScored = scene.challenge.gameType === 'domino'
  return (
    <>
      <span className="flex h-11 min-w-0 items-center gap-2">
        {picture}
        <span className="flex min-w-0 flex-1 flex-col items-start">
          <span dir="auto" className="max-w-full truncate text-sm leading-5 font-medium">
            {name}
          </span>
          <span className="flex items-center gap-1.5 text-xs text-muted-foreground">
            {localized(`Seat ${number}`, `المقعد ${number}`)}
            {vipLevel > 0 && <Badge className={cn('h-4.5 px-1.5', tints.amber.soft)}>VIP {vipLevel}</Badge>}
          </span>
        </span>
      </span>
      <span className="flex flex-wrap items-center gap-x-2.5 gap-y-1 text-xs text-muted-foreground">
        {(isScored || number <= 2) && (
          <Badge variant="secondary" className="tabular">
            {isScored ? (
              `${t('domino.score')}: ${scoresOf(scene, i18n).find((row) => row.id === id)?.score ?? 0}`
            ) : (
              <>
                {localized('Time', 'الوقت')}: <SeatSeconds scene={scene} seat={number} />
              </>
            )}
          </Badge>
        )}
        {children}
        {/* On a narrow card they have a line of their own: a gift's sum appears for a moment and would move the rest. */}
        <span className="flex gap-x-3 whitespace-nowrap @max-[16rem]:basis-full">
          <Tally
            icon={<Gift aria-hidden />}
            label={localized('Gifts', 'الهدايا')}
            {...tally(scene.room.gifts.live.filter(({ recipientId }) => recipientId === id))}
          />
          <Tally icon={<HandHeart aria-hidden />} label={localized('Support', 'الدعم')} {...tally(supports.filter(({ playerId }) => playerId === id))} />
        </span>
      </span>
    </>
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
