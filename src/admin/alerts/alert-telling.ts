import { useEffect, useEffectEvent } from 'react'
import type { AdminAlert } from '@/admin/alerts/alert-records'
import type { ToastRecord } from '@/kit/toast-manager'

/** The words and the sound of one alert, for its toast and its system notification. */
export interface AlertTelling {
  title: string
  message: string
  variant?: ToastRecord['variant']
  sound: string
  noticeTitle: string
  /** A newer alert with the same tag takes the place of the older one. */
  tag: string
}

/** A page's own words for an alert, in place of the usual ones; "seen" when the page shows what it is about. */
type PageWords = (alert: AdminAlert) => Partial<AlertTelling> | 'seen' | undefined

const pages = new Set<PageWords>()

/** Lets the open page tell the alerts that are about its records, in place of the bell. */
export function useAlertWords(words: PageWords): void {
  const read = useEffectEvent(words)
  useEffect(() => {
    const page: PageWords = (alert) => read(alert)
    pages.add(page)
    return () => {
      pages.delete(page)
    }
  }, [])
}

export const wordsOfPage: PageWords = (alert) => [...pages].map((words) => words(alert)).find((words) => words !== undefined)
