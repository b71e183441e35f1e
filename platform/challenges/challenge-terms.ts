import type { Challenge } from './challenge'

/** The time controls of chess, in seconds. */
export const TIME_CONTROLS: Readonly<Record<string, { clock: number; increment: number }>> = {
  bullet_1_0: { clock: 60, increment: 0 },
  blitz_3_2: { clock: 180, increment: 2 },
  blitz_5_0: { clock: 300, increment: 0 },
  rapid_10_0: { clock: 600, increment: 0 },
  rapid_15_10: { clock: 900, increment: 10 },
  classical_30_0: { clock: 1800, increment: 0 },
}

/** What a game is played by, under the names that a request to create a challenge uses. */
export function termsOf({ gameType, rules }: Pick<Challenge, 'gameType' | 'rules'>) {
  const { clock, increment, target, languages } = rules
  if (gameType === 'chess') {
    const isAgreed = (control: { clock: number; increment: number }) => control.clock === clock && control.increment === increment
    return { chessSystem: Object.keys(TIME_CONTROLS).find((key) => isAgreed(TIME_CONTROLS[key]!)) }
  }
  if (gameType === 'domino') return { dominoTargetScore: target }
  if (gameType !== 'languageduel') return {}
  return {
    nativeLanguageCode: languages?.native,
    targetLanguageCode: languages?.target,
    languageDuelMode: languages?.mode,
    languageDuelPointsToWin: target,
  }
}
