import { Activity, useState } from 'react'
import { UntilLoaded } from '@/core/loading/lazy-page'
import { BoardLoading } from '@/matches/table/boards/board-loading'
import type { BoardProps } from '@/matches/table/boards/board-props'
import { hasBoard, lazyBoards } from '@/matches/table/boards/lazy-boards'

const nothing = () => false

export function BoardLane({ scene, play }: BoardProps) {
  const { gameType } = scene.challenge
  const { canAct } = scene
  const [actsAs, setActsAs] = useState(canAct)
  if (!hasBoard(gameType)) return null
  const Board = lazyBoards[gameType]
  return (
    <UntilLoaded fallback={<BoardLoading gameType={gameType} />}>
      {/* A turn's time ran out while the connection was lost: hiding the board for one commit restarts its effects, and the
          automatic move goes out now. */}
      <Activity mode={actsAs === canAct ? 'visible' : 'hidden'}>
        <Board scene={scene} play={canAct ? play : nothing} />
      </Activity>
      {actsAs !== canAct && <span hidden ref={() => setActsAs(canAct)} />}
    </UntilLoaded>
  )
}
