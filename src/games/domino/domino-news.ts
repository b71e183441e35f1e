import type { I18n } from '@/core/translation/i18n-provider'

/** What somebody did; without a name it was the player, for whom most languages need another form of the verb. */
export function dominoNews(type: string, tile: string, name: string | null, t: I18n['t']): string | undefined {
  if (type === 'draw') return name === null ? t('domino.youDrew') : `${name} ${t('domino.drewTile')}`
  if (type === 'pass') return name === null ? t('domino.youPassed') : `${name} ${t('domino.passedTurn')}`
  if (type !== 'play') return undefined
  return (name === null ? t('domino.youPlayed', { tile }) : `${name} ${t('domino.played')} ${tile}`).trimEnd()
}
