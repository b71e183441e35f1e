import { type BalootTable, tricksPlayed } from '@/games/baloot/baloot-table'

/** What the match screen has last sounded for. */
export interface SoundedFor {
  tricks: number
  round: number
  projects: number
  kabootRound: number
}

export const NOTHING_SOUNDED: SoundedFor = { tricks: 0, round: 1, projects: 0, kabootRound: 0 }

export type MatchSound = 'trickWon' | 'kaboot' | 'trumpSelected'

/** The sounds of a new view. */
export function soundsOf(last: SoundedFor, table: BalootTable): { sounds: MatchSound[]; last: SoundedFor } {
  const tricks = tricksPlayed(table)
  const round = table.round ?? 1
  const projects = table.projects.length
  const isKaboot = table.endedRound?.isKaboot === true && round > last.kabootRound
  const sounds: MatchSound[] = []
  if (tricks > last.tricks && last.tricks > 0) sounds.push('trickWon')
  if (isKaboot) sounds.push('kaboot')
  if (round > last.round) sounds.push('trumpSelected')
  if (projects > last.projects) sounds.push('trickWon')
  return { sounds, last: { tricks, round, projects, kabootRound: isKaboot ? round : last.kabootRound } }
}
