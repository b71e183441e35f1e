/*
 * Draws the wide picture of each game for the strip shape of GameArt. Some scenes are made of HTML
 * pieces and others of an SVG whose units equal pixels, 168 by 104, centred and free to overflow.
 * All of them are constant elements built once at loading, and the component only picks one.
 */
import type { ReactNode } from 'react'
import { Checkers, ColourPads, Fan, JigsawPiece, Letters } from '@/games/art/drawn-pieces'
import type { DrawnGame } from '@/games/art/game-art'
import { PieceImage } from '@/games/chess/piece-image'
import { DominoTileFace } from '@/games/domino/domino-tile-face'

// The top 36 px stay free of pieces: badges lie there.
const row = 'absolute inset-x-0 top-9 flex justify-center'

/** Drawn for a strip of 104 px; what is wider shows more of the ground. */
const Scene = ({ children }: { children: ReactNode }) => (
  <svg viewBox="0 0 168 104" className="absolute top-0 left-1/2 h-26 w-42 -translate-x-1/2 overflow-visible">
    {children}
  </svg>
)

/**
 * Runs from -9 to 15. At 24 units a point that covers -216 to 384, which is 216 units beyond
 * either side of the 168 of the view box, so a wide strip still shows points at its edges.
 */
const POINTS = Array.from({ length: 25 }, (_, index) => index - 9)

/**
 * New pieces have to fit between 36 and 104. The pile of three has its lowest middle at 92 and its
 * highest at 92 - 2 * 21 = 50, so with a radius of 10 it ends near 40. An x of 36 is the middle of
 * point 1, which runs from 24 to 48. An odd point below zero gives -1 for the remainder, which is
 * still truthy, so the colours go on alternating to the left.
 */
const SCENES: Readonly<Record<DrawnGame, ReactNode>> = {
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
      <Checkers x={36} y={92} count={3} />
      <Checkers x={84} y={92} count={2} dark />
      <Checkers x={132} y={92} count={3} />
    </Scene>
  ),
  tarneeb: (
    <Fan
      cards={[
        { suit: 'clubs', rank: 'Q' },
        { suit: 'hearts', rank: 'K' },
        { suit: 'spades', rank: 'A' },
      ]}
      className="top-10 w-13"
    />
  ),
  baloot: (
    <Fan
      cards={[
        { suit: 'diamonds', rank: 'A' },
        { suit: 'spades', rank: '9' },
        { suit: 'hearts', rank: 'J' },
      ]}
      className="top-10 w-13"
    />
  ),
  languageduel: <Letters className="top-10 text-[1.5rem]" />,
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
  puzzle: (
    <Scene>
      <JigsawPiece side="knob" transform="translate(30 49) rotate(-4) scale(1.9)" />
      <JigsawPiece side="gap" transform="translate(95 42) rotate(9) scale(1.9)" />
    </Scene>
  ),
  memory: (
    <Scene>
      <ColourPads transform="translate(84 69) scale(1.65)" />
    </Scene>
  ),
}

/**
 * Nothing wraps the scene: each one is placed absolutely within the relative span of GameArt.
 */
export default function GameScene({ game }: { game: DrawnGame }) {
  return SCENES[game]
}
