import { createContext, useContext } from 'react'

export interface NotificationCenter {
  isConnected: boolean
  unreadCount: number
  /** Unread entries by section key, as the navigation's items name them. */
  sectionCounts: Record<string, number>
  markSectionRead: (section: string) => void
}

export const NotificationCenterContext = createContext<NotificationCenter>({
  isConnected: false,
  unreadCount: 0,
  sectionCounts: {},
  markSectionRead: () => undefined,
})

export function useNotificationCenter(): NotificationCenter {
  return useContext(NotificationCenterContext)
}
