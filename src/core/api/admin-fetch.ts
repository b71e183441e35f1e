import { createApiClient } from '@/core/api/create-api-client'
import { safeStorage } from '@/core/storage/safe-storage'

export const ADMIN_TOKEN_KEY = 'adminToken'

export function getAdminToken(): string | null {
  return safeStorage.local.get(ADMIN_TOKEN_KEY)
}

/** The access of whoever is signed in to the staff console. */
export const adminHeaders = () => ({ 'x-admin-token': getAdminToken() ?? '' })

/** The staff console's requests, with its own token. */
export const adminFetch = createApiClient({
  credentials: adminHeaders,
  refusal: 'Failed to fetch',
})
