import type { LucideIcon } from 'lucide-react'
import { GameArt, hasArt } from '@/games/art/game-art'
import { cn } from '@/kit/cn'

interface GameIconProps {
  icon: LucideIcon
  /** Classes of the icon and of what lies behind it. */
  color: string
  className?: string
}

/** The game's icon on its picture. */
export function GameMark({ icon: Icon, color, className }: GameIconProps) {
  return (
    <span aria-hidden className={cn('block shrink-0 rounded-full bg-card', className)}>
      <span className={cn('flex size-full items-center justify-center rounded-full', color)}>
        <Icon className="size-3/5" />
      </span>
    </span>
  )
}

/** The picture before a row. A game without one shows its icon, which the class is for. */
export function GameTile({ game, icon: Icon, color, className }: GameIconProps & { game: string }) {
  if (!hasArt(game)) {
    return (
      <span aria-hidden className={cn('flex size-10 shrink-0 items-center justify-center rounded-lg', color, className)}>
        <Icon className="size-5" />
      </span>
    )
  }
  return (
    <span aria-hidden className="relative block size-10 shrink-0">
      <GameArt game={game} shape="tile" className="size-full rounded-lg" />
      <GameMark icon={Icon} color={color} className="absolute -end-1 -bottom-1 size-4.5 ring-2 ring-card" />
    </span>
  )
}
