import { useQuery, useQueryClient } from '@tanstack/react-query'
import { sendApiRequest } from '@/core/api/send-api-request'
import { readNumber, recordOf } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { chatAction, type ChatActionResult } from '@/messaging/chat/chat-action-result'

/** What is bought once and kept for good. */
export type ChatFeature = 'media' | 'auto-delete'

const DEFAULT_MINUTES = 60
const defaultPrices = { media: 100, 'auto-delete': 50 }
const accessFields = { media: 'mediaEnabled', 'auto-delete': 'autoDeleteEnabled' }

/** Whether the player holds a feature of the chat; undefined until that is known. */
export function useChatFeature(feature: ChatFeature) {
  const { t, localized } = useI18n()
  const cache = useQueryClient()
  const queryKey = [`/api/chat/${feature}/status`]
  const { data, error, refetch } = useQuery({
    queryKey,
    select: (answer: unknown) => {
      const status = recordOf(answer)
      return {
        hasAccess: status[accessFields[feature]] === true,
        price: readNumber(status.price) ?? defaultPrices[feature],
        deleteAfterMinutes: readNumber(status.deleteAfterMinutes) ?? DEFAULT_MINUTES,
      }
    },
  })
  const act = async (send: () => Promise<unknown>, refused: string) => {
    const result = await chatAction(send, { refused, unreachable: t('chess.connectionError') })
    // Without an answer it may have gone through.
    await cache.invalidateQueries({ queryKey })
    return result
  }
  return {
    status: data,
    error: data === undefined ? error : null,
    readAgain: () => void refetch(),
    /** Buys it for the price that the player saw, and for no other. */
    purchase: async (agreedPrice: number): Promise<ChatActionResult> => {
      const { data: newest, isError } = await refetch()
      if (isError) return { success: false, error: t('common.termsUnread') }
      if (newest !== undefined && newest.price !== agreedPrice) {
        return {
          success: false,
          error: t('chat.priceChanged'),
        }
      }
      const result = await act(
        () => sendApiRequest('POST', `/api/chat/${feature}/purchase`),
        t('chat.purchaseFailed'),
      )
      void cache.invalidateQueries({ queryKey: ['/api/user'] })
      return result
    },
    updateSettings: (deleteAfterMinutes: number) =>
      act(
        () => sendApiRequest('PUT', '/api/chat/auto-delete/settings', { deleteAfterMinutes }),
        localized(t('settings.updateFailed'), 'فشل في الحفظ'),
      ),
  }
}

export type ChatFeatureView = ReturnType<typeof useChatFeature>
