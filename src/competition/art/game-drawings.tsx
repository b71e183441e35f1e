import type { ReactNode } from 'react'
import { CardFace } from '@/games/cards/card-face'
import type { PlayingCard } from '@/games/cards/cards'
import { PieceImage } from '@/games/chess/piece-image'
import { DominoTileFace } from '@/games/domino/domino-tile-face'

// The top 36 px stay free of pieces: badges lie there.
const row = 'absolute inset-x-0 top-9 flex justify-center'

function Fan({ cards }: { cards: PlayingCard[] }) {
  return (
    <span className="absolute top-10 left-1/2 block w-13 -translate-x-1/2">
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

function Checkers({ x, count, dark = false }: { x: number; count: number; dark?: boolean }) {
  const [body, edge] = dark ? ['#26303f', '#7585a3'] : ['#f4ecdc', '#b9a98a']
  return Array.from({ length: count }, (_, index) => (
    <g key={index} fill={body} stroke={edge} strokeWidth={1.5}>
      <circle cx={x} cy={92 - index * 21} r={10} />
      <circle cx={x} cy={92 - index * 21} r={5.5} />
    </g>
  ))
}

/** Drawn for a strip of 104 px; what is wider shows more of the ground. */
const Scene = ({ children }: { children: ReactNode }) => (
  <svg viewBox="0 0 168 104" className="absolute top-0 left-1/2 h-26 w-42 -translate-x-1/2 overflow-visible">
    {children}
  </svg>
)

const POINTS = Array.from({ length: 25 }, (_, index) => index - 9)

const DRAWINGS: Readonly<Record<string, ReactNode>> = {
  chess: (
    <span className={row}>
      <PieceImage piece={{ type: 'n', color: 'w' }} className="size-16 drop-shadow-lg" />
      <PieceImage piece={{ type: 'q', color: 'b' }} className="size-16 drop-shadow-lg" />
    </span>
  ),
  domino: (
    <span className={`${row} gap-4`}>
      <span className="translate-y-1 -rotate-12">
        <DominoTileFace tile={{ left: 6, right: 4 }} size="hand" />
      </span>
      <span className="translate-y-2 rotate-9">
        <DominoTileFace tile={{ left: 5, right: 6 }} size="hand" />
      </span>
    </span>
  ),
  backgammon: (
    <Scene>
      {POINTS.map((point) => (
        <path key={point} d={`M${point * 24} 104h24l-12-70z`} fill={point % 2 ? '#d9b27c' : '#8f4526'} />
      ))}
      <Checkers x={36} count={3} />
      <Checkers x={84} count={2} dark />
      <Checkers x={132} count={3} />
    </Scene>
  ),
  tarneeb: (
    <Fan
      cards={[
        { suit: 'clubs', rank: 'Q' },
        { suit: 'hearts', rank: 'K' },
        { suit: 'spades', rank: 'A' },
      ]}
    />
  ),
  baloot: (
    <Fan
      cards={[
        { suit: 'diamonds', rank: 'A' },
        { suit: 'spades', rank: '9' },
        { suit: 'hearts', rank: 'J' },
      ]}
    />
  ),
  languageduel: (
    <span className={`${row} gap-2 pt-1 text-2xl leading-none font-semibold`}>
      <span className="flex size-13 -rotate-6 items-center justify-center rounded-2xl rounded-bl-sm bg-[#f4ecdc] text-[#112233]">
        A
      </span>
      <span className="mt-2 flex size-13 rotate-6 items-center justify-center rounded-2xl rounded-br-sm bg-[#f5b544] text-[#221300]">
        ع
      </span>
    </span>
  ),
  snake: (
    <Scene>
      <path
        d="M20 88h34q10 0 10-10V62q0-10 10-10h12q10 0 10 10v16q0 10 10 10h2q10 0 10-10V56"
        fill="none"
        stroke="#5fd38a"
        strokeWidth={15}
        strokeLinecap="round"
      />
      <g fill="#10251a">
        <circle cx={114} cy={54} r={2} />
        <circle cx={122} cy={54} r={2} />
      </g>
      <circle cx={146} cy={62} r={8} fill="#ef5a5a" />
      <path d="M146 54q1-6 6-7" fill="none" stroke="#8fdc9f" strokeWidth={2.5} strokeLinecap="round" />
    </Scene>
  ),
}

export default function GameDrawing({ game }: { game: string }) {
  return DRAWINGS[game]
}
