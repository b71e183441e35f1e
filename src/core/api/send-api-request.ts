import { getAdminToken } from '@/core/api/admin-fetch'
import { nativeAwareFetch } from '@/core/api/native-aware-fetch'
import { RequestFailure } from '@/core/api/request-failure'
import { readStoredToken } from '@/core/session/stored-token'

export type ApiMethod = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'

function credentials(url: string): Record<string, string> {
  const headers: Record<string, string> = {}
  const token = readStoredToken()
  if (token !== null) headers.Authorization = `Bearer ${token}`
  const adminToken = url.startsWith('/api/admin/') ? getAdminToken() : null
  if (adminToken !== null) headers['x-admin-token'] = adminToken
  return headers
}

export async function sendApiRequest(
  method: ApiMethod,
  url: string,
  body?: unknown,
  options: { headers?: Record<string, string> } = {},
): Promise<Response> {
  const headers = credentials(url)
  if (body !== undefined) headers['Content-Type'] = 'application/json'
  const response = await nativeAwareFetch(url, {
    method,
    headers: { ...headers, ...options.headers },
    body: body === undefined ? undefined : JSON.stringify(body),
  })
  if (!response.ok) throw new RequestFailure(response.status, await response.text())
  return response
}
