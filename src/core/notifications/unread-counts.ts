import { useQuery } from '@tanstack/react-query'
import { queryClient } from '@/core/api/query-client'
import { isRecord, recordOf } from '@/core/records/read-values'
import { useAfterPage } from '@/core/loading/after-page'
import { useAuth } from '@/core/session/auth-provider'

function readCount(answer: unknown): number {
  return isRecord(answer) && typeof answer.count === 'number' ? answer.count : 0
}

function readSectionCounts(answer: unknown): Record<string, number> {
  const counts = recordOf(recordOf(answer).counts)
  return Object.fromEntries(Object.entries(counts).filter((entry): entry is [string, number] => typeof entry[1] === 'number'))
}

/** The counts come after the page, which is what the player came for. */
function useMayCount(): boolean {
  const isDrawn = useAfterPage('drawn')
  return useAuth().token !== null && isDrawn
}

/** Meanwhile the player may have read them on another device. */
const onReturn = { refetchOnWindowFocus: true }

/** How many notifications the player hasn't read, asked again at that interval. */
export function useUnreadCount(refetchInterval: number): number {
  const enabled = useMayCount()
  const queryKey = ['/api/notifications/unread-count']
  return useQuery({ queryKey, enabled, refetchInterval, ...onReturn, select: readCount }).data ?? 0
}

const NO_COUNTS: Record<string, number> = {}

const SECTION_COUNTS = ['/api/notifications/section-counts']

/** Shows none at once, so that what arrives before the next read counts from one. */
export function clearSectionCount(section: string): void {
  queryClient.setQueryData(SECTION_COUNTS, (answer: unknown) => ({ counts: { ...readSectionCounts(answer), [section]: 0 } }))
}

export function useSectionCounts(refetchInterval: number): Record<string, number> {
  const enabled = useMayCount()
  return useQuery({ queryKey: SECTION_COUNTS, enabled, refetchInterval, ...onReturn, select: readSectionCounts }).data ?? NO_COUNTS
}
