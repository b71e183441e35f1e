import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Headset } from 'lucide-react'
import { useEffect, useEffectEvent, useId, useState } from 'react'
import { useLocation } from 'wouter'
import { supportFetch } from '@/core/api/support-fetch'
import { importAgain } from '@/core/shell/import-again'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { Spinner } from '@/kit/spinner'
import { toast } from '@/kit/toast'

type PanelModule = typeof import('@/core/support/support-panel')
type Panel = PanelModule['default']

const loadPanel = () => importAgain<PanelModule>(() => import('@/core/support/support-panel'))
const loadAhead = () => void loadPanel().catch(() => undefined)

interface SupportButtonProps {
  unread: number
  isLoading: boolean
  autoFocus: boolean
  onClick: () => void
}

function SupportButton({ unread, isLoading, autoFocus, onClick }: SupportButtonProps) {
  const { t } = useI18n()
  const badgeId = useId()
  const Icon = isLoading ? Spinner : Headset
  return (
    <button
      type="button"
      onClick={onClick}
      onPointerEnter={loadAhead}
      autoFocus={autoFocus}
      aria-label={t('support.supportLabel')}
      aria-busy={isLoading}
      aria-describedby={unread > 0 ? badgeId : undefined}
      className={cn(
        'pointer-events-auto relative flex size-12 items-center justify-center rounded-full bg-primary text-primary-foreground shadow-lg shadow-black/30 transition-opacity duration-150',
        unread === 0 && !isLoading && 'opacity-50 hover:opacity-100 focus-visible:opacity-100',
      )}
      data-testid="button-support-chat"
    >
      {unread > 0 && <span className="absolute inset-0 -z-1 animate-ping rounded-full bg-primary/50 [animation-duration:2s]" aria-hidden />}
      <Icon className="size-6" aria-hidden />
      {unread > 0 && (
        <span
          id={badgeId}
          dir="ltr"
          className="tabular absolute -end-1 -top-1 flex h-5 min-w-5 items-center justify-center rounded-full bg-destructive px-1.5 text-xs font-semibold text-destructive-foreground"
          data-testid="badge-support-unread"
        >
          {unread > 9 ? '9+' : unread}
        </span>
      )}
    </button>
  )
}

function SupportChat() {
  const { t } = useI18n()
  const cache = useQueryClient()
  const [isOpen, setOpen] = useState(false)
  const [Panel, setPanel] = useState<Panel | null>(null)
  const { data: unread = 0 } = useQuery({
    queryKey: ['support-unread'],
    queryFn: async () => (await supportFetch<{ unread?: number }>('/api/support-chat/unread')).unread ?? 0,
    refetchInterval: 60_000,
  })

  const open = () => {
    setOpen(true)
    if (Panel !== null) return
    loadPanel().then(
      (module) => setPanel(() => module.default),
      () => {
        setOpen(false)
        toast({ variant: 'destructive', title: t('common.error') })
      },
    )
  }
  const close = () => {
    setOpen(false)
    void cache.invalidateQueries({ queryKey: ['support-unread'] })
  }

  const openOnRequest = useEffectEvent(open)
  useEffect(() => {
    const listener = () => openOnRequest()
    window.addEventListener('open-support-chat', listener)
    return () => window.removeEventListener('open-support-chat', listener)
  }, [])

  return (
    <>
      {(!isOpen || Panel === null) && (
        <SupportButton unread={unread} isLoading={isOpen} autoFocus={Panel !== null} onClick={open} />
      )}
      {Panel !== null && <Panel isOpen={isOpen} onClose={close} />}
    </>
  )
}

/** The floating support chat, beside the side navigation and above the tab bar. */
export function SupportChatWidget({ isLoggedIn = false }: { isLoggedIn?: boolean }) {
  const [path] = useLocation()
  if (!isLoggedIn) return null
  // Over a phone's table it would cover the player's cards: there it waits at the page's end.
  const isAtTable = /^\/(game|challenge|play)\//.test(path)
  return (
    <div
      className={cn(
        'pointer-events-none sticky bottom-[calc(5rem+env(safe-area-inset-bottom))] z-30 mx-3 h-12 md:bottom-4 md:mx-4',
        isAtTable && 'max-md:relative',
      )}
    >
      <SupportChat />
    </div>
  )
}
