import type { BalootTable } from '@/games/baloot/baloot-table'
import { tricksPlayed } from '@/games/cards/trick-table'

/** What the last view was like, for which the sounds have been heard. */
interface Heard {
  tricks: number
  round: number
  projects: number
  kabootRound: number
}

export const NOTHING_HEARD: Heard = { tricks: 0, round: 1, projects: 0, kabootRound: 0 }

type TableSound = 'trickWon' | 'kaboot' | 'trumpSelected'

/** The sounds of a new view. */
export function tableSounds(heard: Heard, table: BalootTable): { sounds: TableSound[]; heard: Heard } {
  const tricks = tricksPlayed(table)
  const round = table.round ?? 1
  const projects = table.projects.length
  const isKaboot = table.endedRound?.isKaboot === true && round > heard.kabootRound
  const sounds: TableSound[] = []
  if (tricks > heard.tricks && heard.tricks > 0) sounds.push('trickWon')
  if (isKaboot) sounds.push('kaboot')
  if (round > heard.round) sounds.push('trumpSelected')
  if (projects > heard.projects) sounds.push('trickWon')
  return { sounds, heard: { tricks, round, projects, kabootRound: isKaboot ? round : heard.kabootRound } }
}
