import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useState } from 'react'
import { askApi, sendApiRequest } from '@/core/api/send-api-request'
import { forgetUnlock, isUnlockedHere, PIN_STATUS, rememberUnlock } from '@/core/notifications/chat-lock'
import { numberOf, type Read, readText, recordOf } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { chatAction } from '@/messaging/chat/chat-action-result'

type ChatPinStatus = Read<typeof readStatus>

function readStatus(value: unknown) {
  const status = recordOf(value)
  return {
    pinEnabled: status.pinEnabled === true,
    /** After too many wrong attempts. */
    lockedUntil: readText(status.lockedUntil),
    failedAttempts: numberOf(status.failedAttempts),
  }
}

/** The PIN that protects the chats. Once `isConnected`, a status that couldn't be read without a network is read again. */
export function useChatPinLock(isConnected: boolean) {
  const { t } = useI18n()
  const cache = useQueryClient()
  // An answer from an earlier visit could show the chats for a moment before the lock.
  const { data: status, error, refetch } = useQuery({ queryKey: PIN_STATUS, select: readStatus, gcTime: 0 })
  const recover = useEffectEvent(() => {
    if (status === undefined && error !== null) void refetch()
  })
  useEffect(() => {
    if (isConnected) recover()
  }, [isConnected])
  const [judged, setJudged] = useState<ChatPinStatus>()
  const [isUnlocked, setUnlocked] = useState(false)
  const unreachable = t('chess.connectionError')

  // Once open, the chats stay open for this visit, also when a PIN is set meanwhile.
  if (status !== undefined && status !== judged) {
    setJudged(status)
    if (!status.pinEnabled || isUnlockedHere()) setUnlocked(true)
  }

  const readAgain = () => void cache.invalidateQueries({ queryKey: PIN_STATUS })
  const change = async (send: () => Promise<unknown>, refused: string) => {
    const result = await chatAction(send, { refused, unreachable })
    if (result.success) readAgain()
    return result
  }

  const unlock = async (pin: string) => {
    const refused = t('chat.wrongPin')
    let token: string | undefined
    const result = await chatAction(
      async () => {
        const answer = await askApi('POST', '/api/chat/pin/unlock', { pin })
        token = readText(recordOf(answer).token)
      },
      { refused, unreachable },
    )
    // The platform counts the wrong ones, and may have locked the chats for a while.
    readAgain()
    if (!result.success) return result
    if (!token) return { success: false as const, error: refused }
    rememberUnlock(token, Date.now())
    setUnlocked(true)
    return result
  }
  const setupPin = (pin: string, password: string) =>
    change(
      () => sendApiRequest('POST', '/api/chat/pin/set', { pin, password }),
      t('chat.pinNotSet'),
    )
  const changePin = (currentPin: string, newPin: string) =>
    change(
      () => sendApiRequest('PUT', '/api/chat/pin/change', { currentPin, newPin }),
      t('chat.pinNotChanged'),
    )
  const removePin = async (password: string) => {
    const result = await change(
      () => sendApiRequest('DELETE', '/api/chat/pin/remove', { password }),
      t('chat.pinNotRemoved'),
    )
    if (!result.success) return result
    forgetUnlock()
    setUnlocked(true)
    return result
  }
  const lock = () => {
    forgetUnlock()
    setUnlocked(false)
    // Without a PIN there is nothing to lock.
    setJudged(undefined)
    readAgain()
  }
  return {
    status,
    statusError: status === undefined ? error : null,
    refreshStatus: () => void refetch(),
    hasPinEnabled: status?.pinEnabled === true,
    isLocked: !isUnlocked,
    unlock,
    setupPin,
    changePin,
    removePin,
    lock,
  }
}
