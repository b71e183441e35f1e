import { noteServerDate } from '@/core/api/server-now'

/** The platform's fetch, through which every request of the client passes. */
export async function nativeAwareFetch(input: RequestInfo | URL, init?: RequestInit): Promise<Response> {
  const response = await fetch(input, init)
  noteServerDate(response)
  return response
}
