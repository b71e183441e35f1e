import { type ComponentType, createContext, type ReactNode, useContext, useEffect, useState, useSyncExternalStore } from 'react'
import { POPUP_EVENT, POPUP_OVER_EVENT } from '@/core/notifications/popup-notification'
import type { PopupRegionProps } from '@/core/notifications/popup-region'
import { PopupStack } from '@/core/notifications/popup-stack'
import { importAgain } from '@/core/releases/import-again'
import { isRecord } from '@/core/records/read-values'

/** The cards' look comes on demand, so that the first page doesn't wait for it. */
export const loadPopupRegion = () => importAgain(() => import('@/core/notifications/popup-region'))

const DismissPopupsContext = createContext(() => {})

/** Takes every open card away. */
export const useDismissPopups = () => useContext(DismissPopupsContext)

function PopupCards({ stack }: { stack: PopupStack }) {
  const cards = useSyncExternalStore(stack.subscribe, stack.snapshot)
  const isNeeded = cards.length > 0
  const [Region, setRegion] = useState<ComponentType<PopupRegionProps> | null>(null)
  useEffect(() => {
    if (!isNeeded) return
    loadPopupRegion().then(
      (module) => setRegion(() => module.default),
      () => undefined,
    )
  }, [isNeeded])
  return isNeeded && Region !== null && <Region cards={cards} onDismiss={stack.dismiss} />
}

/** Shows a card for every window event that announces something. */
export function PopupNotificationProvider({ children }: { children: ReactNode }) {
  const [stack] = useState(() => new PopupStack())

  useEffect(() => {
    const show = (event: Event) => {
      if (event instanceof CustomEvent && isRecord(event.detail)) stack.show(event.detail)
    }
    const drop = (event: Event) => {
      if (event instanceof CustomEvent) stack.dismissTo(String(event.detail))
    }
    window.addEventListener(POPUP_EVENT, show)
    window.addEventListener(POPUP_OVER_EVENT, drop)
    return () => {
      window.removeEventListener(POPUP_EVENT, show)
      window.removeEventListener(POPUP_OVER_EVENT, drop)
    }
  }, [stack])

  return (
    <DismissPopupsContext value={stack.dismissAll}>
      {children}
      <PopupCards stack={stack} />
    </DismissPopupsContext>
  )
}
