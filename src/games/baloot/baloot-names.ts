import { shortPlayerName } from '@/games/match/cinematic-player'

export const isBot = (id: string): boolean => id.startsWith('bot-')

export function seatName(id: string, names: Readonly<Record<string, string>>, botName: string): string {
  return names[id] || (isBot(id) ? botName : shortPlayerName(id))
}

/** Where there is less room than at a seat. */
export function shortName(id: string, names: Readonly<Record<string, string>>, botName: string): string {
  return names[id] || (isBot(id) ? botName : id.slice(-4))
}
