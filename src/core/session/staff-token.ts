import { safeStorage } from '@/core/storage/safe-storage'

export const ADMIN_TOKEN_KEY = 'adminToken'
export const ADMIN_USER_KEY = 'adminUser'

/** The access of whoever is signed in to the staff console; read afresh each time. */
export const getAdminToken = (): string | null => safeStorage.local.get(ADMIN_TOKEN_KEY) || null

export const adminHeaders = () => ({ 'x-admin-token': getAdminToken() ?? '' })
