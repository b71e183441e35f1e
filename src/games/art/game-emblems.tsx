/*
 * Draws one small emblem for each game and centres it in the picture that GameArt lays under it.
 * The emblems are constant elements, built once when the module loads, so nothing in them can
 * depend on props or state. Their type asks for an entry for each DrawnGame, and a new ground in
 * GameArt therefore needs an emblem here before it compiles. GameArt takes this drawing for sides
 * and tiles and the wide scene for strips.
 */
import type { ReactNode } from 'react'
import { Checkers, ColourPads, Fan, JigsawPiece, Letters } from '@/games/art/drawn-pieces'
import type { DrawnGame } from '@/games/art/game-art'
import { PieceImage } from '@/games/chess/piece-image'
import { DominoTileFace } from '@/games/domino/domino-tile-face'

/** Its overflow shows: in a picture higher than wide, what comes in from below reaches the lower edge. */
const Square = ({ children }: { children: ReactNode }) => (
  <svg viewBox="0 0 40 40" className="size-full overflow-visible">
    {children}
  </svg>
)

// 40 px wide. The lower right corner stays free of pieces: the game's icon lies there.
const EMBLEMS: Readonly<Record<DrawnGame, ReactNode>> = {
  chess: <PieceImage piece={{ type: 'n', color: 'w' }} className="absolute top-0.5 left-0.5 size-8" />,
  domino: (
    <span className="absolute -top-1 left-1.5 scale-70 rotate-12">
      <DominoTileFace tile={{ left: 6, right: 4 }} size="xs" />
    </span>
  ),
  backgammon: (
    <Square>
      <path d="M1 60h20L11 1z" fill="#8f4526" />
      <path d="M21 60h20L31 1z" fill="#d9b27c" />
      <Checkers x={11} y={50} count={3} radius={7.5} />
    </Square>
  ),
  tarneeb: (
    <Fan
      cards={[
        { suit: 'hearts', rank: 'K' },
        { suit: 'spades', rank: 'A' },
      ]}
      className="top-0.5 -ml-0.5 w-5.5"
    />
  ),
  baloot: (
    <Fan
      cards={[
        { suit: 'spades', rank: '9' },
        { suit: 'hearts', rank: 'J' },
      ]}
      className="top-0.5 -ml-0.5 w-5.5"
    />
  ),
  languageduel: <Letters className="top-1 text-[8px]" />,
  snake: (
    <Square>
      <path d="M9 64V19q0-8 8-8h8" fill="none" stroke="#5fd38a" strokeWidth={8} strokeLinecap="round" />
      <g fill="#10251a">
        <circle cx={25} cy={9} r={1.2} />
        <circle cx={25} cy={13} r={1.2} />
      </g>
      <circle cx={22} cy={26} r={4.5} fill="#ef5a5a" />
    </Square>
  ),
  puzzle: (
    <Square>
      <JigsawPiece side="knob" transform="translate(3 8) rotate(-6)" />
    </Square>
  ),
  memory: (
    <Square>
      <ColourPads transform="translate(18 18) scale(0.82)" />
    </Square>
  ),
}

export default function GameEmblem({ game }: { game: DrawnGame }) {
  // The box is 40 px, the width that the emblems are drawn for. GameArt sets the scale, which
  // works from the centre: a tile keeps 40 px and a side gets 80.
  return <span className="absolute top-1/2 left-1/2 block size-10 -translate-1/2 scale-(--emblem-scale)">{EMBLEMS[game]}</span>
}
