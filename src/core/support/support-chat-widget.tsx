import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Headset } from 'lucide-react'
import { type ComponentProps, useEffect, useEffectEvent, useId, useState } from 'react'
import { useLocation } from 'wouter'
import { useAfterPage } from '@/core/loading/after-page'
import { usePartOnDemand } from '@/core/loading/use-part-on-demand'
import { numberOf, recordOf } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { CountBadge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { Spinner } from '@/kit/spinner'
import { onSupportChatAsked } from '@/core/support/open-support-chat'

const loadPanel = () => import('@/core/support/support-panel')

interface SupportButtonProps extends ComponentProps<'button'> {
  unread: number
  isLoading: boolean
  isAtEdge: boolean
}

function SupportButton({ unread, isLoading, isAtEdge, ...props }: SupportButtonProps) {
  const { t } = useI18n()
  const badgeId = useId()
  const Icon = isLoading ? Spinner : Headset
  return (
    <button
      type="button"
      aria-label={t('support.supportLabel')}
      aria-busy={isLoading}
      aria-describedby={unread > 0 ? badgeId : undefined}
      className={cn(
        'pointer-events-auto relative flex size-12 items-center justify-center rounded-full border shadow-lg shadow-black/30 transition-colors duration-150',
        unread > 0 || isLoading
          ? 'border-primary bg-primary text-primary-foreground'
          : 'border-primary/60 bg-popover/60 text-primary-text hover:bg-popover',
        // 28 px of it show, and 44 px can be pressed.
        isAtEdge &&
          'max-[85rem]:-ms-5 max-[85rem]:justify-end max-[85rem]:pe-1 max-[85rem]:after:absolute max-[85rem]:after:inset-y-0 max-[85rem]:after:start-4.75 max-[85rem]:after:w-11',
      )}
      data-testid="button-support-chat"
      {...props}
    >
      {unread > 0 && (
        <span className="absolute inset-0 -z-1 animate-ping rounded-full bg-primary/50 [animation-duration:2s]" aria-hidden />
      )}
      <Icon className={cn('size-6', isAtEdge && 'max-[85rem]:size-5')} aria-hidden />
      <CountBadge id={badgeId} count={unread} most={9} className="absolute -end-1 -top-1" data-testid="badge-support-unread" />
    </button>
  )
}

function SupportChat({ isAtEdge }: { isAtEdge: boolean }) {
  const cache = useQueryClient()
  const [isOpen, setOpen] = useState(false)
  const { Part: Panel, loadPart, loadAhead } = usePartOnDemand(loadPanel)
  const { data: unread = 0 } = useQuery({
    queryKey: ['/api/support-chat/unread'],
    enabled: useAfterPage('drawn'),
    select: (answer) => numberOf(recordOf(answer).unread),
    refetchInterval: 60_000,
  })

  const open = () => {
    setOpen(true)
    loadPart(() => setOpen(false))
  }
  const close = () => {
    setOpen(false)
    void cache.invalidateQueries({ queryKey: ['/api/support-chat/unread'] })
  }

  const openOnRequest = useEffectEvent(open)
  useEffect(() => onSupportChatAsked(() => openOnRequest()), [])

  return (
    <>
      {(!isOpen || Panel === null) && (
        <SupportButton
          unread={unread}
          isLoading={isOpen}
          isAtEdge={isAtEdge}
          autoFocus={Panel !== null}
          onClick={open}
          onPointerEnter={loadAhead}
        />
      )}
      {Panel !== null && <Panel isOpen={isOpen} onClose={close} />}
    </>
  )
}

/** The floating support chat, beside the side navigation and above the tab bar. */
export function SupportChatWidget({ isLoggedIn = false }: { isLoggedIn?: boolean }) {
  const [path] = useLocation()
  if (!isLoggedIn) return null
  // Where no room is left beside a table it would cover cards and buttons: there it waits at the page's end.
  const isAtTable = /^\/(game|challenge|play)\//.test(path)
  // Over a hosted game it would cover a part that can't be scrolled.
  const isOverGame = path.startsWith('/play/')
  return (
    <div
      className={cn(
        'pointer-events-none sticky bottom-[calc(var(--tab-bar)+1.25rem)] z-30 mx-3 h-12 md:bottom-4 min-[85rem]:mx-4 sideways:bottom-[calc(var(--tab-bar)+1.25rem)]',
        isAtTable ? 'max-[96rem]:relative' : 'max-[85rem]:ms-0',
        // The round buttons of a match float where the page ends.
        path.startsWith('/challenge/') && 'max-md:mb-16',
        isOverGame && 'h-0 *:data-[testid=button-support-chat]:hidden',
        // In the chat it would cover the field to write in, except on wide screens, where it lies on the list beside it.
        path === '/chat' && 'lg:-mt-12 max-lg:h-0 max-lg:*:data-[testid=button-support-chat]:hidden',
      )}
    >
      <SupportChat isAtEdge={!isAtTable} />
    </div>
  )
}
