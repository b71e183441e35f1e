import { isValidElement, type ReactElement } from 'react'
import { toSafeInternalPath } from '@/core/links/internal-links'
import { shownText } from '@/core/records/read-values'
import { type Priority, readPriority } from '@/core/notifications/user-notification'

export const POPUP_EVENT = 'jebo-show-popup'

export interface PopupNotification {
  type: string
  priority: Priority
  title: string
  titleAr?: string
  message: string
  messageAr?: string
  /** Followed on a press. */
  link?: string
  /** How long the card stays, in milliseconds. */
  duration?: number
  timestamp?: number
  icon?: ReactElement
}

export function raisePopup(popup: PopupNotification): void {
  window.dispatchEvent(new CustomEvent(POPUP_EVENT, { detail: popup }))
}

const numberOr = (value: unknown, otherwise: number) => (Number.isFinite(value) ? Number(value) : otherwise)

/** Any part of the client may raise a popup, with texts that came from outside. */
export function readPopup(detail: Record<string, unknown>, now: number) {
  const priority = readPriority(detail.priority)
  return {
    type: shownText(detail.type) || 'system',
    priority,
    title: shownText(detail.title),
    titleAr: shownText(detail.titleAr),
    message: shownText(detail.message),
    messageAr: shownText(detail.messageAr),
    link: toSafeInternalPath(detail.link),
    duration: numberOr(detail.duration, priority === 'urgent' ? 10_000 : 5000),
    createdAt: numberOr(detail.timestamp, now),
    icon: isValidElement(detail.icon) ? detail.icon : null,
  }
}

export type ReadPopup = ReturnType<typeof readPopup>
