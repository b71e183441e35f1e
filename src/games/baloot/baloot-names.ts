import { shortPlayerName } from '@/games/match/cinematic-player'

export const isBot = (id: string): boolean => id.startsWith('bot-')

/** For the seats and whoever is waited for. */
export function seatName(id: string, names: Readonly<Record<string, string>>, botName: string): string {
  return names[id] || (isBot(id) ? botName : shortPlayerName(id))
}

/** Where there is less room. */
export function shortName(id: string, names: Readonly<Record<string, string>>, botName: string): string {
  return names[id] || (isBot(id) ? botName : id.slice(-4))
}
