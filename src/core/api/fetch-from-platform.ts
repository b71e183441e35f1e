import { takeAnswerAhead } from '@/core/api/answers-ahead'
import { noteServerDate } from '@/core/api/server-now'

/** The platform's fetch, through which every request of the client passes. */
export async function fetchFromPlatform(input: RequestInfo | URL, init?: RequestInit): Promise<Response> {
  const ahead = takeAnswerAhead(input, init)
  const early = ahead && (await ahead)
  // Its date is older than the moment, so the server's clock isn't read from it.
  if (early) return early
  const response = await fetch(input, init)
  noteServerDate(response)
  return response
}
