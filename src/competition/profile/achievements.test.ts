import { expect, test } from 'vitest'
import { readPlayerStats } from '@/competition/player-records'
import { ACHIEVEMENTS, achievementState } from '@/competition/profile/achievements'

const stateOf = (id: string, stats: object) => {
  const achievement = ACHIEVEMENTS.find((known) => known.id === id)
  if (achievement === undefined) throw new Error(`There is no ${id}.`)
  const { named, currentTier, progress, nextThreshold } = achievementState(achievement, readPlayerStats(stats))
  return [named?.label, currentTier, Math.round(progress * 10) / 10, nextThreshold]
}

const won = (...games: [string, number][]) => ({ gameStats: games.map(([game, count]) => ({ game, played: 9, won: count })) })

test.each([
  ['first_steps', {}, ['First Steps', -1, 0, 1]],
  ['first_steps', { gamesPlayed: '10' }, ['Getting Started', 1, 0, 50]],
  ['first_steps', { gamesPlayed: 7 }, ['First Steps', 0, 66.7, 10]],
  ['accuracy', { winRate: 72.5 }, ['Skilled', 2, 50, 80]],
  ['accuracy', { winRate: 100 }, ['Perfectionist', 4, 100, undefined]],
  ['earner', { totalEarnings: '250.4' }, ['Pocket Change', 0, 16.7, 1000]],
  ['earner', { totalEarnings: 'much' }, ['Pocket Change', -1, 0, 100]],
  ['card_master', won(['tarneeb', 3], ['baloot', 2]), ['Dealer', 0, 0, 20]],
  ['all_rounder', won(['chess', 8], ['domino', 0]), ['Explorer', -1, 50, 2]],
  ['vip_status', { vipLevel: 7 }, ['VIP Diamond', 4, 100, undefined]],
])('%s of %o', (id, stats, state) => {
  expect(stateOf(id, stats)).toEqual(state)
})
