import type { DominoBoardState } from '@/games/domino/domino-board-state'

/** What the last view was like, for which the sounds have been heard. */
interface Heard {
  tileCount: number
  handSize: number
  isMyTurn: boolean
  action: string
}

export const NOTHING_HEARD: Heard = { tileCount: 0, handSize: 0, isMyTurn: false, action: '' }

type TableSound = 'placeTile' | 'yourTurn' | 'drawTile' | 'pass'

/** The sounds of a new view. Whatever lay on the table before makes none. */
export function tableSounds(heard: Heard, state: DominoBoardState, isMyTurn: boolean) {
  const { boardTiles, myHand, lastAction } = state
  const action = lastAction ? `${lastAction.type}-${lastAction.playerId}` : heard.action
  const now: Heard = { tileCount: boardTiles.length, handSize: myHand.length, isMyTurn, action }
  const sounds: TableSound[] = []
  if (heard.tileCount > 0 && now.tileCount > heard.tileCount) sounds.push('placeTile')
  if (isMyTurn && !heard.isMyTurn) sounds.push('yourTurn')
  if (heard.handSize > 0 && now.handSize > heard.handSize) sounds.push('drawTile')
  if (lastAction?.type === 'pass' && action !== heard.action) sounds.push('pass')
  return { sounds, heard: now }
}
