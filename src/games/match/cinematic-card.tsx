/*
 * Draws one player's card for the start of a match, with picture, name and win rate. The parent
 * moves it by changing `isIn`: the card is rendered outside first, and the CSS transition brings
 * it in from its own side.
 */
import { Crown } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { type CinematicPlayer, winRateText } from '@/games/match/cinematic-player'
import { cn } from '@/kit/cn'

interface CinematicCardProps {
  player: CinematicPlayer
  side: 'left' | 'right'
  isLarge?: boolean
  /** False: it still waits outside the screen. */
  isIn: boolean
}

export function CinematicCard({ player, side, isLarge = false, isIn }: CinematicCardProps) {
  const { localized } = useI18n()
  const isRight = side === 'right'
  // The percentage is of the card's own width: one of 200 pixels starts 240 pixels away.
  const outside = isRight ? 'translate-x-[120%]' : '-translate-x-[120%]'
  // The right card follows 150 ms later and is mirrored, with its picture at the outer edge. A
  // large one is mirrored from `sm` up, since below that it stacks its content in a column.
  return (
    <div
      className={cn(
        'flex min-w-0 flex-1 items-center gap-3 rounded-lg border border-white/12 bg-white/8 p-3',
        'transition-[translate,scale,opacity] duration-700 ease-out',
        isLarge && 'max-sm:flex-col max-sm:px-2 max-sm:text-center sm:p-4',
        isRight && 'text-end delay-150 sm:flex-row-reverse',
        isRight && !isLarge && 'flex-row-reverse',
        !isLarge && 'sideways:py-1.5',
        !isIn && `scale-90 opacity-0 ${outside}`,
      )}
    >
      <CardPicture player={player} isLarge={isLarge} />
      <div className={cn('min-w-0 flex-1', isLarge && 'max-sm:w-full')}>
        <p className="truncate text-sm font-semibold sm:text-base">{player.username}</p>
        <p className="tabular truncate text-xs text-slate-300" dir="auto">
          {localized('Win: ', 'فوز: ')}
          {winRateText(player)}
        </p>
      </div>
    </div>
  )
}

function CardPicture({ player, isLarge }: { player: CinematicPlayer; isLarge: boolean }) {
  const { avatarUrl, username, vipLevel = 0 } = player
  // Destructuring takes a whole code point, so an emoji at the start isn't cut in half. An empty
  // name gives `P`.
  const [initial = 'P'] = username
  // A missing or empty `avatarUrl` shows the initial instead, and a `vipLevel` of 0 has no badge.
  return (
    <span className={cn('relative shrink-0', isLarge ? 'size-16' : 'size-10')}>
      {avatarUrl ? (
        <img src={avatarUrl} alt="" className="size-full rounded-full object-cover" />
      ) : (
        <span className="flex size-full items-center justify-center rounded-full bg-linear-to-br from-blue-600 to-purple-700 text-lg font-semibold">
          {initial.toLocaleUpperCase()}
        </span>
      )}
      {vipLevel > 0 && (
        <span className="absolute -end-1 -bottom-1 flex items-center gap-0.5 rounded-full bg-amber-400 px-1.5 text-xs font-semibold text-black">
          <Crown className="size-3" aria-hidden />
          {vipLevel}
        </span>
      )}
    </span>
  )
}
