/** In whole percent; 0 for somebody who hasn't played. */
export const winRate = (won: number, played: number): number => (played > 0 ? Math.round((100 * won) / played) : 0)
