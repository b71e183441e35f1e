import { useI18n } from '@/core/translation/i18n-provider'
import { LoadingPanel } from '@/kit/states'

/** As high as the board, so that nothing below it moves when it arrives. */
export function BoardLoading({ gameType }: { gameType: string }) {
  const { t } = useI18n()
  return (
    <div className={gameType === 'languageduel' ? undefined : 'pb-10'}>
      <LoadingPanel label={t('common.loading')} aria-live="off" className={gameType === 'languageduel' ? 'min-h-80' : 'aspect-square'} />
    </div>
  )
}
