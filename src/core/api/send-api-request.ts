import { fetchFromPlatform } from '@/core/api/fetch-from-platform'
import { readJson } from '@/core/api/read-json'
import { RequestFailure } from '@/core/api/request-failure'
import { adminHeaders, endAdminAccess, getAdminToken } from '@/core/access/staff-token'
import { readStoredToken } from '@/core/access/stored-token'

export type ApiMethod = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'

interface ApiRequestOptions {
  headers?: Record<string, string>
  /** The staff's token goes as a bearer too, for the endpoints that read it there. */
  asBearer?: boolean
  signal?: AbortSignal
}

/** Whoever plays on the same device has no part in what staff ask for; announcements are kept by players who administrate. */
function credentials(url: string, asBearer: boolean): Record<string, string> {
  const isStaffs = url.startsWith('/api/admin/')
  const isPlayers = !isStaffs || url.startsWith('/api/admin/announcements')
  const token = asBearer ? getAdminToken() : isPlayers ? readStoredToken() : null
  return {
    ...(token !== null && { Authorization: `Bearer ${token}` }),
    ...(isStaffs && adminHeaders()),
  }
}

export async function sendApiRequest(
  method: ApiMethod,
  url: string,
  body?: unknown,
  { headers, asBearer = false, signal }: ApiRequestOptions = {},
): Promise<Response> {
  const access = credentials(url, asBearer)
  const response = await fetchFromPlatform(url, {
    method,
    headers: { ...access, ...(body !== undefined && { 'Content-Type': 'application/json' }), ...headers },
    body: body === undefined ? undefined : JSON.stringify(body),
    signal,
  })
  if (response.status === 401) endAdminAccess(access['x-admin-token'] ?? '', url)
  if (!response.ok) throw new RequestFailure(response.status, await response.text())
  return response
}

/** A request with the player's or the staff's access, and its JSON; null for an empty answer. */
export async function askApi(...request: Parameters<typeof sendApiRequest>): Promise<unknown> {
  return readJson(await sendApiRequest(...request))
}
