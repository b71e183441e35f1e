import { nativeAwareFetch } from '@/core/api/native-aware-fetch'

export interface ApiClientSettings {
  /** The header that carries the caller's access, worked out for each request. */
  credentials: () => Record<string, string>
  /** The failure for an answer outside 2xx. */
  failure: (response: Response) => Error | Promise<Error>
  /** What a refused login means for this caller, before the request fails. */
  onUnauthorized?: () => void
}

/** A request function that answers the parsed body. */
export function createApiClient({ credentials, failure, onUnauthorized }: ApiClientSettings) {
  return async function request<T>(address: string, options: RequestInit = {}): Promise<T> {
    const headers = new Headers({ 'Content-Type': 'application/json', ...credentials() })
    new Headers(options.headers).forEach((value, name) => headers.set(name, value))
    const response = await nativeAwareFetch(address, { ...options, headers })
    if (response.status === 401) onUnauthorized?.()
    if (!response.ok) throw await failure(response)
    return response.json()
  }
}
