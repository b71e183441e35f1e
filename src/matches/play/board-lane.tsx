import { Activity, Suspense, useState } from 'react'
import { lazyPage } from '@/core/shell/lazy-page'
import { BoardLoading } from '@/matches/play/boards/board-loading'
import type { BoardProps } from '@/matches/play/boards/board-props'

/** Whoever plays one game doesn't load the others. */
const boards = {
  chess: lazyPage<BoardProps>(() => import('@/matches/play/boards/chess')),
  backgammon: lazyPage<BoardProps>(() => import('@/matches/play/boards/backgammon')),
  domino: lazyPage<BoardProps>(() => import('@/matches/play/boards/domino')),
  tarneeb: lazyPage<BoardProps>(() => import('@/matches/play/boards/tarneeb')),
  baloot: lazyPage<BoardProps>(() => import('@/matches/play/boards/baloot')),
  languageduel: lazyPage<BoardProps>(() => import('@/matches/play/boards/language-duel')),
}

const isKnown = (gameType: string): gameType is keyof typeof boards => Object.hasOwn(boards, gameType)

const nothing = () => false

export function BoardLane({ scene, play }: BoardProps) {
  const { gameType } = scene.challenge
  const { canAct } = scene
  const [actsAs, setActsAs] = useState(canAct)
  if (!isKnown(gameType)) return null
  const Board = boards[gameType]
  return (
    <Suspense fallback={<BoardLoading gameType={gameType} />}>
      {/* Hidden for one commit and never seen so: a turn's time that ran out while nothing could be played runs out again. */}
      <Activity mode={actsAs === canAct ? 'visible' : 'hidden'}>
        <Board scene={scene} play={canAct ? play : nothing} />
      </Activity>
      {actsAs !== canAct && <span hidden ref={() => setActsAs(canAct)} />}
    </Suspense>
  )
}
