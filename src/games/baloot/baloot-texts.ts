import type { I18n } from '@/core/translation/i18n-provider'
import type { PlayingCard } from '@/games/cards/cards'

export function projectName(project: string, t: I18n['t']): string {
  switch (project) {
    case 'sra':
      return t('baloot.projectSra')
    case "arba'in":
      return t('baloot.projectArbain')
    case 'khamsin':
      return t('baloot.projectKhamsin')
    case "mi'a":
      return t('baloot.projectMia')
    case 'jami':
      return t('baloot.projectJami')
    case 'baloot':
      return t('baloot.projectBaloot')
    default:
      return project
  }
}

export const cardName = ({ rank, suit }: PlayingCard, t: I18n['t']): string => `${rank} ${t(`baloot.${suit}`)}`
