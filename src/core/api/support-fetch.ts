import { createApiClient } from '@/core/api/create-api-client'
import { TOKEN_KEY } from '@/core/session/stored-token'
import { safeStorage } from '@/core/storage/safe-storage'

/** The support chat's requests, with the player's token. */
export const supportFetch = createApiClient({
  credentials: () => ({ Authorization: `Bearer ${safeStorage.local.get(TOKEN_KEY) ?? ''}` }),
  refusal: 'Failed',
})
