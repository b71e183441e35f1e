/*
 * Renders the bar of seat 1 or seat 2 from the shared scene, with a fallback for each part when
 * nobody sits there. It holds no state: listening is switched through the voice object that the
 * parent hands in.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import { OddsBadge } from '@/matches/supports/odds-badge'
import type { PlayScene } from '@/matches/table/play-scene'
import { PlayerBar } from '@/matches/table/player-bars'
import { SeatClock } from '@/matches/table/seat-time'
import { sideText } from '@/matches/table/turn-badge'
import type { VoiceSwitches } from '@/matches/table/use-voice-switches'
import { ListenAvatar } from '@/matches/table/voice-buttons'

interface PlayerRowProps {
  scene: PlayScene
  /**
   * Also decides the side: 1 is asked for as white and 2 as black.
   */
  seat: 1 | 2
  voice: VoiceSwitches
  /** The rate for backing this player until the match ends, where there is one. */
  odds: number | null | undefined
}

/** One of two players, above or below their board. */
export function PlayerRow({ scene, seat, voice, odds }: PlayerRowProps) {
  // Kept whole because sideText needs the entire object, not just localized.
  const i18n = useI18n()
  const { localized } = i18n
  const { seats, room } = scene
  // Undefined for an empty seat. Seat 2 then reads "Waiting...", has no bubble and gets no odds
  // badge, even if a rate came in. A rate of 0, null or undefined hides the badge as well.
  const player = seats.find((each) => each.seat === seat)
  return (
    <PlayerBar
      name={<span dir="auto">{player?.name || (seat === 1 ? 'Player 1' : 'Waiting...')}</span>}
      avatar={
        <ListenAvatar
          voice={voice}
          playerId={player?.id}
          label={localized(`Toggle player ${seat} voice`, `الاستماع لصوت اللاعب ${seat}`)}
          name={player?.name ?? ''}
          src={player?.player?.avatarUrl}
          testId={`watch-player${seat}-avatar-voice-toggle`}
        />
      }
      bubble={player && room.bubbles[player.id]?.text}
      clock={<SeatClock scene={scene} seat={seat} />}
      testId={`watch-player${seat}-row`}
    >
      {sideText(scene, seat === 1 ? 'white' : 'black', i18n) ?? localized(`Seat ${seat}`, `المقعد ${seat}`)}
      {player && odds ? <OddsBadge seat={seat} rate={odds} mode="wait_for_match" /> : null}
    </PlayerBar>
  )
}
