import { useI18n } from '@/core/translation/i18n-provider'
import styles from '@/games/backgammon/backgammon.module.css'
import type { Side } from '@/games/backgammon/sides'

interface DoublingCubeProps {
  value: number
  owner: Side | null
  isOwn: boolean
}

export function DoublingCube({ value, owner, isOwn }: DoublingCubeProps) {
  const { t } = useI18n()
  return (
    <span
      role="img"
      aria-label={t('backgammon.doublingCubeValue', { value })}
      title={owner ? `${t('backgammon.cubeOwner')}: ${t(`backgammon.${owner}`)}` : t('backgammon.cubeCenter')}
      data-own={isOwn}
      className={styles.cube}
      data-testid="doubling-cube"
    >
      {value}
    </span>
  )
}
