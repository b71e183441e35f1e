import type { QueryFilters } from '@tanstack/react-query'
import { queryClient } from '@/core/api/query-client'

/**
 * Reads anew what messages make stale, one read after the other. While thirty players write, each message would break
 * off the read that the last one had begun, and none would ever arrive.
 */
export function readInTurn(...stale: readonly QueryFilters[]): () => void {
  let isReading = false
  let isAsked = false
  const read = async () => {
    isReading = true
    while (isAsked) {
      isAsked = false
      await Promise.all(stale.map((filters) => queryClient.invalidateQueries(filters)))
    }
    isReading = false
  }
  return () => {
    isAsked = true
    if (!isReading) void read()
  }
}
