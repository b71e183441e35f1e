import { fetchFromPlatform } from '@/core/api/fetch-from-platform'

interface PostOptions extends Omit<RequestInit, 'method' | 'body'> {
  headers?: Record<string, string>
}

/** Sends the body as JSON and answers with the response as it is, refusals included. */
export function postJson(address: string, body: unknown, { headers, ...options }: PostOptions = {}): Promise<Response> {
  return fetchFromPlatform(address, {
    ...options,
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...headers },
    body: JSON.stringify(body),
  })
}
