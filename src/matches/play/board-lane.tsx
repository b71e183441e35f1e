import { Activity, Suspense, useState } from 'react'
import { lazyPage } from '@/core/shell/lazy-page'
import { useI18n } from '@/core/translation/i18n-provider'
import { LoadingPanel } from '@/kit/states'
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
  const { t } = useI18n()
  const { gameType } = scene.challenge
  const { canAct } = scene
  const [actsAs, setActsAs] = useState(canAct)
  if (!isKnown(gameType)) return null
  const Board = boards[gameType]
  return (
    <Suspense fallback={<LoadingPanel label={t('common.loading')} className="min-h-80" />}>
      {/* Hidden for one commit and never seen so: a turn's time that ran out while nothing could be played runs out again. */}
      <Activity mode={actsAs === canAct ? 'visible' : 'hidden'}>
        <Board scene={scene} play={canAct ? play : nothing} />
      </Activity>
      {actsAs !== canAct && <span hidden ref={() => setActsAs(canAct)} />}
    </Suspense>
  )
}
