import { CardFace } from '@/games/cards/card-face'
import type { PlayingCard } from '@/games/cards/cards'

/** Cards as a hand holds them; the class gives the place and the width of one. */
export function Fan({ cards, className }: { cards: readonly PlayingCard[]; className: string }) {
  return (
    <span className={`absolute left-1/2 block -translate-x-1/2 ${className}`}>
      {cards.map((card, index) => (
        <span
          key={card.rank}
          className="absolute inset-x-0 top-0 origin-[50%_140%]"
          style={{ rotate: `${(index - (cards.length - 1) / 2) * 17}deg` }}
        >
          <CardFace card={card} className="w-full" />
        </span>
      ))}
    </span>
  )
}

interface CheckersProps {
  x: number
  /** The middle of the lowest one. */
  y: number
  count: number
  radius?: number
  dark?: boolean
}

/** A pile on a point, from the board's edge up. */
export function Checkers({ x, y, count, radius = 10, dark = false }: CheckersProps) {
  const [body, edge] = dark ? ['#26303f', '#7585a3'] : ['#f4ecdc', '#b9a98a']
  return Array.from({ length: count }, (_, index) => (
    <g key={index} fill={body} stroke={edge} strokeWidth={radius * 0.15}>
      <circle cx={x} cy={y - index * radius * 2.1} r={radius} />
      <circle cx={x} cy={y - index * radius * 2.1} r={radius * 0.55} />
    </g>
  ))
}

const letter = 'flex size-[2.2em] items-center justify-center rounded-[0.67em]'

/** A letter each of two languages, as large as the text around them. */
export const Letters = ({ className }: { className: string }) => (
  <span className={`absolute inset-x-0 flex justify-center gap-[0.33em] leading-none font-semibold ${className}`}>
    <span className={`${letter} -rotate-6 rounded-bl-[0.17em] bg-[#f4ecdc] text-[#112233]`}>A</span>
    <span className={`${letter} mt-[0.33em] rotate-6 rounded-br-[0.17em] bg-[#f5b544] text-[#221300]`}>ع</span>
  </span>
)

/** Two pieces of 24 units: the knob of the first fits into the second. */
const JIGSAW = {
  knob: { d: 'M0 0h24v8a5 5 0 1 1 0 8v8h-8a5 5 0 1 0-8 0H0z', fill: '#f5b544', stroke: '#a9741b' },
  gap: { d: 'M0 0h24v24H0v-8a5 5 0 1 0 0-8z', fill: '#f4ecdc', stroke: '#b9a98a' },
}

export const JigsawPiece = ({ side, transform }: { side: keyof typeof JIGSAW; transform: string }) => (
  <path {...JIGSAW[side]} strokeLinejoin="round" transform={transform} />
)

/** Clockwise from the upper left one; the second is lit. */
const PADS = ['#6f70ff', '#b8f2ff', '#f09a0c', '#b05cf5']

/** The four pads of a sequence around the origin, 38 units wide. */
export const ColourPads = ({ transform }: { transform: string }) => (
  <g transform={transform}>
    {PADS.map((fill, index) => (
      <path
        key={fill}
        d="M-3-1h-13a3 3 0 0 1-3-3v-6a9 9 0 0 1 9-9h6a3 3 0 0 1 3 3v13a2 2 0 0 1-2 2z"
        fill={fill}
        transform={`rotate(${index * 90})`}
      />
    ))}
  </g>
)
