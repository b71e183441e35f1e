import type { QueryFilters } from '@tanstack/react-query'
import { queryClient } from '@/core/api/query-client'

/**
 * Reads anew what many messages make stale. One read after the other: begun afresh by each message, none would ever
 * arrive while many people write. The last one has begun after the last message.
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
