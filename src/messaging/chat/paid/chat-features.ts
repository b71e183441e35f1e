import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { sessionUserKey } from '@/core/access/session-events'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useTerms } from '@/core/actions/use-terms'
import { readNumber, recordOf } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { chatAction } from '@/messaging/chat/chat-action-result'

/** What is bought once and kept for good. */
export type ChatFeature = 'media' | 'auto-delete'

const DEFAULT_MINUTES = 60
const defaultPrices = { media: 100, 'auto-delete': 50 }
const accessFields = { media: 'mediaEnabled', 'auto-delete': 'autoDeleteEnabled' }

const featureQuery = (feature: ChatFeature) =>
  queryOptions({
    queryKey: [`/api/chat/${feature}/status`],
    select: (answer: unknown) => {
      const status = recordOf(answer)
      return {
        hasAccess: status[accessFields[feature]] === true,
        price: readNumber(status.price) ?? defaultPrices[feature],
        deleteAfterMinutes: readNumber(status.deleteAfterMinutes) ?? DEFAULT_MINUTES,
      }
    },
  })

/** Whether the player holds a feature of the chat; undefined until that is known. */
export function useChatFeature(feature: ChatFeature) {
  const { t, localized } = useI18n()
  const cache = useQueryClient()
  const query = featureQuery(feature)
  const { data, error, refetch } = useQuery(query)
  const price = useTerms(query, (status) => status?.price, t('chat.priceChanged'))
  const act = async (send: () => Promise<unknown>, refused: string) => {
    const result = await chatAction(send, { refused, unreachable: t('chess.connectionError') })
    const { data: now } = await refetch()
    return { result, now }
  }
  return {
    status: data,
    error: data === undefined ? error : null,
    readAgain: () => void refetch(),
    /** Buys it for the price that the player saw, and for no other. */
    purchase: async () => {
      const buy = async () => {
        await price.confirm()
        await sendApiRequest('POST', `/api/chat/${feature}/purchase`)
      }
      const { result, now } = await act(buy, t('chat.purchaseFailed'))
      void cache.invalidateQueries({ queryKey: sessionUserKey })
      // Without an answer it may have gone through: who holds the feature has bought it.
      return now?.hasAccess ? ({ success: true } as const) : result
    },
    updateSettings: async (deleteAfterMinutes: number) => {
      const save = () => sendApiRequest('PUT', '/api/chat/auto-delete/settings', { deleteAfterMinutes })
      return (await act(save, localized(t('settings.updateFailed'), 'فشل في الحفظ'))).result
    },
  }
}

export type ChatFeatureView = ReturnType<typeof useChatFeature>
