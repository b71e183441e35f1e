/*
 * Carries window events to the popup cards on screen. Both kinds of event end in one `PopupStack`,
 * made once per provider, and `PopupCards` draws what the stack holds. Code outside React can
 * raise a popup too, but it is heard only while the provider is mounted.
 */
import { createContext, type ReactNode, useContext, useEffect, useState, useSyncExternalStore } from 'react'
import { laterPart } from '@/core/loading/later-part'
import { POPUP_EVENT, POPUP_OVER_EVENT } from '@/core/notifications/popup-notification'
import { PopupStack } from '@/core/notifications/popup-stack'
import { isRecord } from '@/core/records/read-values'

/** The cards' look comes on demand, so that the first page doesn't wait for it. */
export const loadPopupRegion = () => import('@/core/notifications/popup-region')
const PopupRegion = laterPart(loadPopupRegion)

const DismissPopupsContext = createContext(() => {})

/** Takes every open card away. */
export const useDismissPopups = () => useContext(DismissPopupsContext)

/**
 * Subscribes by itself, so a change in the stack renders this component and not the whole
 * provider. While the stack is empty, the region isn't rendered.
 */
function PopupCards({ stack }: { stack: PopupStack }) {
  // Both methods are passed without their object, so they must work unbound. `snapshot` has to
  // return the same array until the cards change, or React would keep rendering.
  const cards = useSyncExternalStore(stack.subscribe, stack.snapshot)
  return cards.length > 0 && <PopupRegion cards={cards} onDismiss={stack.dismiss} />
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
