import { takeEarlyAnswer } from '@/core/api/early-answers'
import { noteServerDate } from '@/core/api/server-now'

/** The platform's fetch, through which every request of the client passes. */
export async function fetchFromPlatform(input: RequestInfo | URL, init?: RequestInit): Promise<Response> {
  const early = takeEarlyAnswer(input, init)
  const answer = early && (await early)
  // Its date is older than the moment, so the server's clock isn't read from it.
  if (answer) return answer
  const response = await fetch(input, init)
  noteServerDate(response)
  return response
}
