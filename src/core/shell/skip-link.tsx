import { useI18n } from '@/core/translation/i18n-provider'

/** The first stop of every frame leads past its navigation. */
export function SkipLink() {
  const { t } = useI18n()
  return (
    <a
      href="#main-content"
      className="sr-only z-60 rounded-md bg-primary px-4 py-2 text-primary-foreground focus:not-sr-only focus:fixed focus:start-4 focus:top-4"
    >
      {t('nav.skipToContent')}
    </a>
  )
}
