import { isValidElement, type ReactElement } from 'react'
import { toSafeInternalPath } from '@/core/links/internal-links'
import { shownText } from '@/core/records/read-values'
import { shortened } from '@/core/helpers/shortened'
import { type Priority, readPriority } from '@/core/notifications/user-notification'

export const POPUP_EVENT = 'jebo-show-popup'
export const POPUP_OVER_EVENT = 'jebo-popup-over'

export interface PopupNotification {
  type: string
  priority: Priority
  title: string
  titleAr?: string
  message: string
  messageAr?: string
  /** Followed on a press. */
  link?: string
  /** What a press opens that has no address. */
  onOpen?: () => void
  /** How long the card stays, in milliseconds; `Infinity` until somebody presses it or opens what it leads to. */
  duration?: number
  timestamp?: number
  icon?: ReactElement
  /** A button in the card; pressing it takes the card away. */
  action?: ReactElement
}

export function raisePopup(popup: PopupNotification): void {
  window.dispatchEvent(new CustomEvent(POPUP_EVENT, { detail: popup }))
}

/** Takes the lasting cards away that lead to that page. */
export function dropPopupsTo(path: string): void {
  window.dispatchEvent(new CustomEvent(POPUP_OVER_EVENT, { detail: path }))
}

const isAction = (value: unknown): value is () => void => typeof value === 'function'

const numberOr = (value: unknown, otherwise: number) => (Number.isFinite(value) ? Number(value) : otherwise)

/** Any part of the client may raise a popup, with texts that came from outside. */
export function readPopup(detail: Record<string, unknown>, now: number) {
  const priority = readPriority(detail.priority)
  return {
    type: shownText(detail.type) || 'system',
    priority,
    title: shortened(shownText(detail.title)),
    titleAr: shortened(shownText(detail.titleAr)),
    message: shortened(shownText(detail.message)),
    messageAr: shortened(shownText(detail.messageAr)),
    link: toSafeInternalPath(detail.link),
    onOpen: isAction(detail.onOpen) ? detail.onOpen : undefined,
    duration: detail.duration === Infinity ? Infinity : numberOr(detail.duration, priority === 'urgent' ? 10_000 : 5000),
    createdAt: numberOr(detail.timestamp, now),
    icon: isValidElement(detail.icon) ? detail.icon : null,
    action: isValidElement(detail.action) ? detail.action : null,
  }
}

export type ReadPopup = ReturnType<typeof readPopup>
