import { laterPart } from '@/core/loading/later-part'
import { cn } from '@/kit/cn'

const GROUNDS = {
  chess: 'bg-[repeating-conic-gradient(#b58863_0_25%,#f0d9b5_0_50%)] bg-size-[var(--squares)_var(--squares)]',
  domino: 'bg-linear-to-b from-[#1f6b4d] to-[#0f3d2b]',
  backgammon: 'bg-[#5b3a26]',
  tarneeb: 'bg-linear-to-b from-[#4b3a8f] to-[#241a4d]',
  baloot: 'bg-linear-to-b from-[#8c2f45] to-[#471422]',
  languageduel: 'bg-linear-to-b from-[#0e6f86] to-[#083846]',
  snake: 'bg-linear-to-b from-[#39459c] to-[#1a2054]',
  puzzle: 'bg-linear-to-b from-[#2c6a8f] to-[#143247]',
  memory: 'bg-linear-to-b from-[#5c2257] to-[#280d26]',
}

export type DrawnGame = keyof typeof GROUNDS

export const hasArt = (game: string): game is DrawnGame => Object.hasOwn(GROUNDS, game)

// Until they have come, the coloured ground is the picture.
const GameScene = laterPart(() => import('@/games/art/game-scenes'))
const GameEmblem = laterPart(() => import('@/games/art/game-emblems'))

/** A strip shows a scene; a side and a tile show the one thing that stands for the game. */
const SHAPES = {
  strip: '[--squares:56px]',
  side: '[--emblem-scale:2] [--squares:40px]',
  tile: '[--emblem-scale:1] [--squares:20px]',
}

interface GameArtProps {
  game: DrawnGame
  shape?: keyof typeof SHAPES
  className?: string
}

/** A game's picture; the class gives its size. */
export function GameArt({ game, shape = 'strip', className }: GameArtProps) {
  const Drawing = shape === 'strip' ? GameScene : GameEmblem
  return (
    <span
      aria-hidden
      className={cn('pointer-events-none block overflow-hidden select-none', SHAPES[shape], GROUNDS[game], className)}
    >
      <span dir="ltr" className="relative block size-full">
        <Drawing game={game} />
      </span>
    </span>
  )
}
