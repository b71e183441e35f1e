import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { askApi, sendApiRequest } from '@/core/api/send-api-request'
import { isRecord, readNumber, readText } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { chatAction } from '@/messaging/chat/chat-action-result'
import { isUnlockedHere, rememberUnlock } from '@/messaging/chat/pin/unlock-marker'

const STATUS = ['/api/chat/pin/status']

interface ChatPinStatus {
  pinEnabled: boolean
  /** After too many wrong attempts. */
  lockedUntil?: string
  failedAttempts: number
}

function readStatus(value: unknown): ChatPinStatus {
  const status = isRecord(value) ? value : {}
  return {
    pinEnabled: status.pinEnabled === true,
    lockedUntil: readText(status.lockedUntil),
    failedAttempts: readNumber(status.failedAttempts) ?? 0,
  }
}

/** The PIN that a player may put before the chats. */
export function useChatPinLock() {
  const { localized } = useI18n()
  const cache = useQueryClient()
  // An answer from an earlier visit could show the chats for a moment before the lock.
  const { data: status, error, refetch } = useQuery({ queryKey: STATUS, select: readStatus, gcTime: 0 })
  const [judged, setJudged] = useState<ChatPinStatus>()
  const [isUnlocked, setUnlocked] = useState(false)
  const unreachable = localized('Connection error', 'خطأ في الاتصال')

  // Once open, the chats stay open for this visit, also when a PIN is set meanwhile.
  if (status !== undefined && status !== judged) {
    setJudged(status)
    if (!status.pinEnabled || isUnlockedHere()) setUnlocked(true)
  }

  const unlock = async (pin: string) => {
    const refused = localized('Wrong PIN', 'رمز خاطئ')
    let token: string | undefined
    const result = await chatAction(
      async () => {
        const answer = await askApi('POST', '/api/chat/pin/unlock', { pin })
        token = isRecord(answer) ? readText(answer.token) : undefined
      },
      { refused, unreachable },
    )
    if (!result.success) return result
    if (!token) return { success: false as const, error: refused }
    rememberUnlock(token, Date.now())
    setUnlocked(true)
    return result
  }
  const setupPin = async (pin: string, password: string) => {
    const refused = localized('The PIN could not be set', 'فشل في تعيين الرمز')
    const send = () => sendApiRequest('POST', '/api/chat/pin/set', { pin, password })
    const result = await chatAction(send, { refused, unreachable })
    if (result.success) void cache.invalidateQueries({ queryKey: STATUS })
    return result
  }
  return {
    status,
    statusError: status === undefined ? error : null,
    refreshStatus: () => void refetch(),
    hasPinEnabled: status?.pinEnabled === true,
    isLocked: !isUnlocked,
    unlock,
    setupPin,
  }
}
