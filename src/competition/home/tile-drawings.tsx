import type { ReactNode } from 'react'

/** A round dot wherever a line of no length begins. */
const dots = (points: readonly (readonly [number, number])[]) => points.map(([x, y]) => `M${x} ${y}h0`).join('')

const SIX = dots([[13, 10], [27, 10], [13, 20], [27, 20], [13, 30], [27, 30]])
const FOUR = dots([[13, 52], [27, 52], [13, 68], [27, 68]])

const Drawing = ({ children }: { children: ReactNode }) => (
  <svg viewBox="0 0 64 64" className="h-11 drop-shadow-sm drop-shadow-black/40 sm:h-17">
    {children}
  </svg>
)

const Card = ({ rank, suit, colour, turn }: { rank: string; suit: string; colour: string; turn: number }) => (
  <g transform={`rotate(${turn} 32 86)`} fill={colour}>
    <rect x={16} y={8} width={32} height={46} rx={4} fill="#fbfaf6" stroke="#1b1440" strokeOpacity={0.3} />
    <text x={23.5} y={22} textAnchor="middle" fontSize={13} fontWeight={600}>
      {rank}
    </text>
    <path d={suit} transform="translate(22 26) scale(0.72)" />
  </g>
)

// Drawn here: the pieces of the tables would load files of theirs before the home page shows the balance.
export const knight = (
  <Drawing>
    <g stroke="#2a2724" strokeLinejoin="round" strokeLinecap="round">
      <path
        d="M13 57v-3q0-4 4-4h2C19 42 28 39 30 31C26 34 24 33 21 36C19 38.5 18 40 15.5 39.5C11 38.5 9 34 11 30.5L18 19C19 15 20.5 12.5 24 10.5L24.5 5L30 9C42 10 50 21 49 37C48.7 43 47 47 46 50h1q4 0 4 4v3q0 1-1 1H14q-1 0-1-1z"
        fill="#fff"
        strokeWidth={2.5}
      />
      <path d="M18.5 50.5h27M30 31C33 29 34.5 26 34 22.5M22.5 19.5l2.5-1.5M36 15C42 20 44 28 43.5 37" fill="none" strokeWidth={2} />
    </g>
  </Drawing>
)

export const cards = (
  <Drawing>
    <Card
      rank="K"
      suit="M16 29C14.5 27.2 3 19.6 3 11 3 6.6 6.2 3.6 9.8 3.6c2.7 0 5 1.5 6.2 3.9 1.2-2.4 3.5-3.9 6.2-3.9C25.8 3.6 29 6.6 29 11 29 19.6 17.5 27.2 16 29Z"
      colour="#c0202a"
      turn={-11}
    />
    <Card
      rank="A"
      suit="M16 2C17.5 4.2 29 11.6 29 19c0 3.8-2.8 6.3-6 6.3-2.2 0-4.2-1.1-5.5-3 .3 2.9 1.5 5.4 3.5 7.2H11c2-1.8 3.2-4.3 3.5-7.2-1.3 1.9-3.3 3-5.5 3-3.2 0-6-2.5-6-6.3C3 11.6 14.5 4.2 16 2Z"
      colour="#16202f"
      turn={9}
    />
  </Drawing>
)

export const domino = (
  <Drawing>
    <g transform="translate(17.4 3.5) rotate(12 14.6 28.5) scale(0.73)">
      <rect width={40} height={78} rx={6} fill="#faf5e8" stroke="#503e1c" strokeOpacity={0.35} />
      <path d="M6 39h28" stroke="#a4946f" strokeWidth={2} />
      <path d={SIX + FOUR} stroke="#1d2430" strokeWidth={7.5} strokeLinecap="round" />
    </g>
  </Drawing>
)
