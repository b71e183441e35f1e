import { Eye, Swords } from 'lucide-react'
import { type KeyboardEvent, useEffect, useRef } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { CinematicCard } from '@/games/match/cinematic-card'
import type { CinematicPlayer } from '@/games/match/cinematic-player'
import styles from '@/games/match/game-start-cinematic.module.css'
import { StartParticles } from '@/games/match/start-particles'
import { useStartTimeline } from '@/games/match/start-timeline'
import { cn } from '@/kit/cn'

interface GamePreset {
  icon: string
  name: string
  nameAr: string
}

const chess: GamePreset = { icon: '♟️', name: 'Chess', nameAr: 'شطرنج' }

const presets: Readonly<Record<string, GamePreset>> = {
  chess,
  backgammon: { icon: '🎲', name: 'Backgammon', nameAr: 'طاولة' },
  domino: { icon: '🁣', name: 'Domino', nameAr: 'دومينو' },
  tarneeb: { icon: '🃏', name: 'Tarneeb', nameAr: 'طرنيب' },
  baloot: { icon: '🂡', name: 'Baloot', nameAr: 'بلوت' },
}

const TEAM_GAMES = ['tarneeb', 'baloot']
const SKIP_KEYS = ['Enter', ' ', 'Escape']

interface GameStartCinematicProps {
  gameType: string
  player: CinematicPlayer
  opponent?: CinematicPlayer
  teams?: readonly [readonly CinematicPlayer[], readonly CinematicPlayer[]]
  spectatorCount?: number
  onComplete: () => void
}

/** Introduces the players over the whole screen before a match. */
export function GameStartCinematic(props: GameStartCinematicProps) {
  const { gameType, player, opponent, teams, spectatorCount = 0, onComplete } = props
  const { localized } = useI18n()
  const { phase, count, skip } = useStartTimeline(onComplete)
  const overlay = useRef<HTMLDivElement>(null)
  useEffect(() => overlay.current?.focus(), [])
  if (phase === 'done') return null

  const isIn = phase !== 'enter'
  const isTeamGame = TEAM_GAMES.includes(gameType)
  const preset = presets[gameType] ?? chess
  const skipByKey = (event: KeyboardEvent) => {
    if (!SKIP_KEYS.includes(event.key)) return
    event.preventDefault()
    skip()
  }
  return (
    <div
      ref={overlay}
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
      <div dir="ltr" className="relative flex w-full max-w-2xl flex-col items-center gap-6">
        <p
          dir="auto"
          className={cn(
            'flex items-center gap-2 rounded-full border border-white/15 bg-white/10 px-5 py-2 text-base font-semibold transition-[translate,opacity] duration-500',
            !isIn && '-translate-y-6 opacity-0',
          )}
        >
          <span aria-hidden>{preset.icon}</span>
          {localized(preset.name, preset.nameAr)}
        </p>
        {!isTeamGame && (
          <div className="flex w-full items-center gap-3 sm:gap-5">
            <CinematicCard player={player} side="left" isLarge isIn={isIn} />
            <VersusBadge phase={phase} />
            {opponent ? <CinematicCard player={opponent} side="right" isLarge isIn={isIn} /> : <span className="flex-1" />}
          </div>
        )}
        {isTeamGame && teams && (
          <div className="flex w-full flex-col items-center gap-4">
            <TeamRow label={localized('Team 1', 'الفريق ١')} players={teams[0]} isIn={isIn} isFirst />
            <VersusBadge phase={phase} />
            <TeamRow label={localized('Team 2', 'الفريق ٢')} players={teams[1]} isIn={isIn} />
          </div>
        )}
        <div className="flex h-28 items-center justify-center" aria-live="polite">
          {phase === 'countdown' && (
            <span key={count} className={styles.count}>
              {count}
            </span>
          )}
          {phase === 'go' && <span className={styles.go}>{localized('GO!', '!ابدأ')}</span>}
        </div>
        <div className={cn('flex h-12 flex-col items-center gap-1 text-sm text-slate-300 transition-opacity duration-500', !isIn && 'opacity-0')}>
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

function VersusBadge({ phase }: { phase: string }) {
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
  isFirst?: boolean
}

function TeamRow({ label, players, isIn, isFirst = false }: TeamRowProps) {
  return (
    <div
      className={cn(
        'w-full rounded-lg border p-3 transition-[translate,opacity] duration-700 ease-out',
        isFirst ? 'border-blue-400/30 bg-blue-500/15' : 'border-red-400/30 bg-red-500/15 delay-150',
        !isIn && `opacity-0 ${isFirst ? '-translate-y-12' : 'translate-y-12'}`,
      )}
    >
      <p dir="auto" className={cn('mb-2 text-center text-sm font-semibold', isFirst ? 'text-blue-200' : 'text-red-200')}>
        {label}
      </p>
      <div className="flex gap-3">
        {players.map((player, index) => (
          <CinematicCard key={player.id} player={player} side={index === 0 ? 'left' : 'right'} isIn={isIn} />
        ))}
      </div>
    </div>
  )
}
