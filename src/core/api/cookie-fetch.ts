import { createApiClient } from '@/core/api/create-api-client'

/** Reads that go with the browser's own credentials and no token. */
export const cookieFetch = createApiClient({ credentials: () => ({}) })
