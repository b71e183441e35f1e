import { useContext, useEffect, useEffectEvent } from 'react'
import { UntilLoaded } from '@/core/loading/lazy-page'
import { ErrorBoundary } from '@/core/loading/error-boundary'
import { NotFoundPage } from '@/core/shell/not-found-page'
import { PageLoader } from '@/core/loading/page-loader'
import { PageModulesContext } from '@/core/shell/page-modules'
import { useI18n } from '@/core/translation/i18n-provider'
import { useBackCloses } from '@/kit/back-closes'

/** The direct messages over any page of a phone, above the tab bar that closes them again. */
export function ChatOverlay({ onClose }: { onClose: () => void }) {
  const { chat: ChatPage } = useContext(PageModulesContext)
  const { t } = useI18n()
  const close = useEffectEvent(onClose)
  useBackCloses(true, onClose)

  useEffect(() => {
    const closeOnEscape = (event: KeyboardEvent) => event.key === 'Escape' && !event.defaultPrevented && close()
    window.addEventListener('keydown', closeOnEscape)
    return () => window.removeEventListener('keydown', closeOnEscape)
  }, [])

  return (
    <div>
      <div className="fixed inset-0 z-40 bg-black/60" onClick={onClose} aria-hidden data-testid="chat-overlay-backdrop" />
      <section
        aria-label={t('nav.chat')}
        className="animate-enter fixed inset-x-0 bottom-[calc(61px+env(safe-area-inset-bottom))] z-40 h-[70dvh] overflow-y-auto rounded-t-lg [--chat-height:100%] border-t bg-background [[data-keyboard]_&]:bottom-0 [[data-keyboard]_&]:h-[90dvh]"
      >
        <ErrorBoundary>
          <UntilLoaded fallback={<PageLoader />}>{ChatPage === null ? <NotFoundPage /> : <ChatPage />}</UntilLoaded>
        </ErrorBoundary>
      </section>
    </div>
  )
}
