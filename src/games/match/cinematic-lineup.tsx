/*
 * Lays out the two sides of a match for its opening scene, as two single players or as two teams
 * with a badge between them. The current phase comes from the parent and drives everything: during
 * `enter` cards, rows and badge are hidden, and any later phase lets their transitions run. There
 * is no timer or state here.
 */
import { Swords } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { CinematicCard } from '@/games/match/cinematic-card'
import type { CinematicPlayer } from '@/games/match/cinematic-player'
import styles from '@/games/match/game-start-cinematic.module.css'
import type { StartPhase } from '@/games/match/start-timeline'
import { cn } from '@/kit/cn'

interface DuelProps {
  player: CinematicPlayer
  /**
   * While it is missing, an empty span fills its half, so the badge stays in the middle.
   */
  opponent?: CinematicPlayer
  phase: StartPhase
}

export function Duel({ player, opponent, phase }: DuelProps) {
  const isIn = phase !== 'enter'
  return (
    <div className="flex w-full items-center gap-3 sm:gap-5">
      <CinematicCard player={player} side="left" isLarge isIn={isIn} />
      <VersusBadge phase={phase} />
      {opponent ? <CinematicCard player={opponent} side="right" isLarge isIn={isIn} /> : <span className="flex-1" />}
    </div>
  )
}

interface TeamDuelProps {
  /**
   * The order counts: the first team is labelled 1, is blue and comes from above.
   */
  teams: readonly [readonly CinematicPlayer[], readonly CinematicPlayer[]]
  phase: StartPhase
}

export function TeamDuel({ teams, phase }: TeamDuelProps) {
  const { localized } = useI18n()
  const isIn = phase !== 'enter'
  return (
    <div className="flex w-full flex-col items-center gap-[min(1rem,2dvh)] sideways:flex-row">
      <TeamRow label={localized('Team 1', 'الفريق ١')} players={teams[0]} isIn={isIn} isFirst />
      <VersusBadge phase={phase} />
      <TeamRow label={localized('Team 2', 'الفريق ٢')} players={teams[1]} isIn={isIn} />
    </div>
  )
}

/**
 * Goes through three looks: shrunk to nothing in `enter`, enlarged to 125% with pulse and ring in
 * `vs`, and at its plain size in any other phase.
 */
function VersusBadge({ phase }: { phase: StartPhase }) {
  const isMeeting = phase === 'vs'
  return (
    <span
      className={cn(
        'relative flex size-12 shrink-0 items-center justify-center rounded-full bg-linear-to-br from-blue-500 to-purple-600 transition-[scale,opacity] duration-300 sm:size-14',
        phase === 'enter' && 'scale-0 opacity-0',
        isMeeting && `scale-125 ${styles.pulse}`,
      )}
    >
      {isMeeting && <span className={styles.ring} />}
      <Swords className="size-6" aria-hidden />
    </span>
  )
}

interface TeamRowProps {
  label: string
  players: readonly CinematicPlayer[]
  isIn: boolean
  /**
   * Left out for the second team, which is red, comes from below and starts 150 ms later.
   */
  isFirst?: boolean
}

/**
 * Two movements overlap here: the row slides in vertically while its cards come from the sides, as
 * both get the same `isIn`. The first player comes from the left and any other from the right.
 */
function TeamRow({ label, players, isIn, isFirst = false }: TeamRowProps) {
  return (
    <div
      className={cn(
        'w-full min-w-0 rounded-lg border p-3 transition-[translate,opacity] duration-700 ease-out',
        isFirst ? 'border-blue-400/30 bg-blue-500/15' : 'border-red-400/30 bg-red-500/15 delay-150',
        !isIn && `opacity-0 ${isFirst ? '-translate-y-12' : 'translate-y-12'}`,
      )}
    >
      <p dir="auto" className={cn('mb-2 text-center text-sm font-semibold', isFirst ? 'text-blue-200' : 'text-red-200')}>
        {label}
      </p>
      <div className="flex gap-3 sideways:flex-col sideways:gap-2">
        {players.map((player, index) => (
          <CinematicCard key={player.id} player={player} side={index === 0 ? 'left' : 'right'} isIn={isIn} />
        ))}
      </div>
    </div>
  )
}
