/*
 * Shows a full-screen dialog that introduces the sides of a match, counts down and then gives way
 * to the game. `useStartTimeline` supplies the phase and the count, and the phase decides what is
 * drawn: a number at 'countdown', a word at 'go', an empty cover at 'done'. A click or one of the
 * skip keys goes to the timeline's `skip`. `onComplete` is handed to the timeline too and isn't
 * called here.
 */
import { Eye } from 'lucide-react'
import type { KeyboardEvent } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Duel, TeamDuel } from '@/games/match/cinematic-lineup'
import type { CinematicPlayer } from '@/games/match/cinematic-player'
import styles from '@/games/match/game-start-cinematic.module.css'
import { holdsFocus } from '@/games/match/focus-board'
import { StartParticles } from '@/games/match/start-particles'
import { useStartTimeline } from '@/games/match/start-timeline'
import { cn } from '@/kit/cn'

interface GamePreset {
  icon: string
  name: string
  nameAr: string
}

/**
 * Stands apart from the table because it is also the fallback for a game type without an entry.
 */
const chess: GamePreset = { icon: '♟️', name: 'Chess', nameAr: 'شطرنج' }

const presets: Readonly<Record<string, GamePreset>> = {
  chess,
  backgammon: { icon: '🎲', name: 'Backgammon', nameAr: 'طاولة' },
  domino: { icon: '🁣', name: 'Domino', nameAr: 'دومينو' },
  tarneeb: { icon: '🃏', name: 'Tarneeb', nameAr: 'طرنيب' },
  baloot: { icon: '🂡', name: 'Baloot', nameAr: 'بلوت' },
}

const TEAM_GAMES = ['tarneeb', 'baloot']
/**
 * Values of `KeyboardEvent.key`, where the space bar is a single space.
 */
const SKIP_KEYS = ['Enter', ' ', 'Escape']

interface GameStartCinematicProps {
  gameType: string
  player: CinematicPlayer
  opponent?: CinematicPlayer
  /**
   * Read only for the games in `TEAM_GAMES`, which show no line-up without it; the others use
   * `player` and `opponent`.
   */
  teams?: readonly [readonly CinematicPlayer[], readonly CinematicPlayer[]]
  spectatorCount?: number
  onComplete: () => void
}

/** Introduces the players over the whole screen before a match. */
export function GameStartCinematic(props: GameStartCinematicProps) {
  const { gameType, player, opponent, teams, spectatorCount = 0, onComplete } = props
  const { localized } = useI18n()
  const { phase, count, skip } = useStartTimeline(onComplete)
  // The second half of a double press would offer a draw.
  if (phase === 'done') return <div className="fixed inset-0 z-60" />

  // False only in the first phase, while the title and the footer are transparent; turning true
  // starts their transitions.
  const isIn = phase !== 'enter'
  const isTeamGame = TEAM_GAMES.includes(gameType)
  const preset = presets[gameType] ?? chess
  const skipByKey = (event: KeyboardEvent) => {
    // Other keys, such as Tab, keep their usual effect.
    if (!SKIP_KEYS.includes(event.key)) return
    // Keeps the space bar from scrolling the page as well.
    event.preventDefault()
    skip()
  }
  // `holdsFocus` takes the focus when the dialog appears, so the skip keys work without a click
  // first; `tabIndex` makes the div focusable for that. At 'done' the ref goes, and its cleanup
  // passes the focus to the board if the dialog still has it. The `key` on the count gives each
  // number a new span, so its styles start over instead of carrying on from the number before.
  return (
    <div
      ref={holdsFocus}
      role="dialog"
      aria-modal
      aria-label="Game starting"
      tabIndex={-1}
      onClick={skip}
      onKeyDown={skipByKey}
      className={cn(
        'fixed inset-0 z-60 flex cursor-pointer flex-col items-center justify-center overflow-hidden px-4 text-white outline-none select-none',
        styles.backdrop,
      )}
      data-testid="game-start-cinematic"
    >
      <div aria-hidden className="pointer-events-none absolute inset-0 overflow-hidden">
        <div className={styles.grid} />
        <StartParticles />
      </div>
      <div dir="ltr" className="relative flex w-full max-w-2xl flex-col items-center gap-[min(1.5rem,2.5dvh)]">
        <p
          dir="auto"
          className={cn(
            'flex items-center gap-2 rounded-full border border-white/15 bg-white/10 px-5 py-2 text-base sideways:py-1 font-semibold transition-[translate,opacity] duration-500',
            !isIn && '-translate-y-6 opacity-0',
          )}
        >
          <span aria-hidden>{preset.icon}</span>
          {localized(preset.name, preset.nameAr)}
        </p>
        {!isTeamGame && <Duel player={player} opponent={opponent} phase={phase} />}
        {isTeamGame && teams && <TeamDuel teams={teams} phase={phase} />}
        <div className="flex h-[min(7rem,19dvh)] items-center justify-center" aria-hidden>
          {phase === 'countdown' && (
            <span key={count} className={styles.count}>
              {count}
            </span>
          )}
          {phase === 'go' && <span className={styles.go}>{localized('GO!', '!ابدأ')}</span>}
        </div>
        <div
          className={cn(
            'flex h-12 flex-col items-center gap-1 text-sm text-slate-300 transition-opacity duration-500 sideways:h-5 sideways:flex-row sideways:gap-4',
            !isIn && 'opacity-0',
          )}
        >
          {spectatorCount > 0 && (
            <p dir="auto" className="tabular flex items-center gap-1.5">
              <Eye className="size-4" aria-hidden />
              {`${spectatorCount} ${localized('watching', 'مشاهد')}`}
            </p>
          )}
          <p dir="auto">{localized('Tap to skip', 'اضغط للتخطي')}</p>
        </div>
      </div>
    </div>
  )
}
