import { refuse } from '../refusal'
import type { World } from '../world'
import { worldPart } from '../world-part'

const WINDOW = 3000

/** What staff ask of everybody who writes. */
export const chatRulesOf = worldPart(() => ({
  longest: 2000,
  /** Messages in three seconds; what a tunnel held back may come at once. */
  rate: 30,
  bannedWords: [] as string[],
  /** When each player wrote last. */
  sent: new Map<string, number[]>(),
}))

const escaped = (word: string): string => word.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')

/** Whole words, in any case; letters of every script count. */
export function masked(world: World, text: string): string {
  return chatRulesOf(world).bannedWords.reduce(
    (clean, word) => clean.replace(new RegExp(`(?<![\\p{L}\\p{N}])${escaped(word)}(?![\\p{L}\\p{N}])`, 'giu'), '***'),
    text,
  )
}

export function requireChatRules(world: World, senderId: string, text: string): void {
  const { longest, rate, sent } = chatRulesOf(world)
  if (text.length > longest) refuse(400, `A message has ${longest} characters at most.`, 'too_long')
  const now = world.clock.now()
  const recent = (sent.get(senderId) ?? []).filter((at) => now - at < WINDOW)
  if (recent.length >= rate) refuse(429, 'You are writing too fast. Wait a moment.', 'rate_limited')
  sent.set(senderId, [...recent, now])
}
