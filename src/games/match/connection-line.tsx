/*
 * Renders an inline alert with the text for a connection error and a button that leaves the
 * reconnecting to the caller through `onReconnect`; it keeps no state of its own.
 */
import { WifiOff } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { connectionErrorText } from '@/games/match/connection-error'
import { Button } from '@/kit/button'

/** Tells beside a table that it no longer follows the match. */
export function ConnectionLine({ error, onReconnect }: { error: string | null; onReconnect: () => void }) {
  // Kept whole, because `connectionErrorText` needs the language as well as `t`.
  const i18n = useI18n()
  return (
    <div
      role="alert"
      className="animate-enter flex flex-wrap items-center gap-x-3 gap-y-2 rounded-lg border border-warning/40 bg-warning/12 py-2 ps-4 pe-2 text-sm"
    >
      <WifiOff className="size-5 shrink-0 text-warning" aria-hidden />
      <p className="min-w-0 flex-1 basis-40">
        <bdi>{connectionErrorText(error, i18n)}</bdi>
      </p>
      <Button size="sm" onClick={onReconnect} data-testid="button-reconnect">
        {i18n.t('common.reconnect')}
      </Button>
    </div>
  )
}
