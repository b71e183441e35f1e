import type { I18n } from '@/core/translation/i18n-provider'

export const CONNECTION_LOST = 'Connection lost. Please refresh the page to reconnect.'
export const CONNECTION_REFUSED = 'The match could not be opened. Please try again.'

/** Why there is no connection, in the server's words. The two above exist in English only. */
export function connectionErrorText(error: string | null, { t, language }: Pick<I18n, 't' | 'language'>): string {
  const isUntranslated = language !== 'en' && (error === CONNECTION_LOST || error === CONNECTION_REFUSED)
  return isUntranslated || !error ? t('chess.connectionError') : error
}
