import { laterPart } from '@/core/loading/later-part'
import { cn } from '@/kit/cn'

const GROUNDS: Readonly<Record<string, string>> = {
  chess: 'bg-[repeating-conic-gradient(#b58863_0_25%,#f0d9b5_0_50%)] bg-size-[56px_56px]',
  domino: 'bg-linear-to-b from-[#1f6b4d] to-[#0f3d2b]',
  backgammon: 'bg-[#5b3a26]',
  tarneeb: 'bg-linear-to-b from-[#4b3a8f] to-[#241a4d]',
  baloot: 'bg-linear-to-b from-[#8c2f45] to-[#471422]',
  languageduel: 'bg-linear-to-b from-[#0e6f86] to-[#083846]',
  snake: 'bg-linear-to-b from-[#39459c] to-[#1a2054]',
}

export const hasArt = (game: string): boolean => Object.hasOwn(GROUNDS, game)

// The ground alone does for a picture.
const GameDrawing = laterPart(() => import('@/competition/art/game-drawings'))

/** What is played, seen at a glance. The class gives the size; the drawing comes after the text and moves nothing. */
export function GameArt({ game, className }: { game: string; className?: string }) {
  return (
    <span aria-hidden dir="ltr" className={cn('pointer-events-none block overflow-hidden select-none', GROUNDS[game], className)}>
      <span className="relative block size-full">
        <GameDrawing game={game} />
      </span>
    </span>
  )
}
