import { nativeAwareFetch } from '@/core/api/native-aware-fetch'
import { readJson } from '@/core/api/read-json'
import { RequestFailure } from '@/core/api/request-failure'

export interface ApiClientSettings {
  /** The header that carries the caller's access, worked out for each request. */
  credentials: () => Record<string, string>
  /** The failure's `message`, where callers rely on a fixed one. */
  refusal?: string
}

/** A request function that answers the parsed body. */
export function createApiClient({ credentials, refusal }: ApiClientSettings) {
  return async function request<T>(address: string, options: RequestInit = {}): Promise<T> {
    const headers = new Headers({ 'Content-Type': 'application/json', ...credentials() })
    new Headers(options.headers).forEach((value, name) => headers.set(name, value))
    const response = await nativeAwareFetch(address, { ...options, headers })
    if (!response.ok) throw new RequestFailure(response.status, await response.text(), refusal)
    return (await readJson(response)) as T
  }
}
