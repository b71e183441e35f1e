/*
 * Joins the live room of a challenge to everything around it: toasts, cached queries, the chat
 * draft and the coin conversion. Frames come in through onFrame, which reports refusals, settles
 * what was sent and refreshes what the frame has changed. Gifts and chat lines go out through
 * send, and each one that leaves is noted in a shared list until an answer or a lost connection
 * settles it. Lines that are lost return to the draft, so the viewer can send them again.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { challengeKeys, oddsQuery, supportsKey } from '@/challenges/challenge-reads'
import { useQuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { normalizeServerError } from '@/core/api/normalize-server-error'
import type { Frame } from '@/core/realtime/create-realtime-socket'
import { isErrorFrame } from '@/core/realtime/error-frames'
import { useAuth } from '@/core/session/auth-provider'
import { useDraft } from '@/core/actions/drafts'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast } from '@/kit/toast-manager'
import type { SendGift } from '@/matches/gifts/gift-picker-sheet'
import { createErrorToast } from '@/matches/room/error-toast'
import type { RoomRefusal } from '@/matches/room/player-room-state'
import { readRefusal, REJOIN_CODES } from '@/matches/room/room-frames'
import { readGiftEvent } from '@/matches/room/room-records'
import { followAnswers, giveUp, type Sent, withLostLines } from '@/matches/room/unanswered'
import { coinRefusalText, coinsNeeded, isCoinRefusal } from '@/matches/table/coin-shortfall'
import { useWatchRoom } from '@/matches/watch/use-watch-room'
import { moneyKeys } from '@/wallet/wallet-reads'

/**
 * Written in lower case, since tellRefusal lowers the refusal's code before it looks here.
 */
const COIN_CODES = ['project_currency_required', 'project_currency_wallet_required']

/** A challenge's room with everything that the watch screen says and sends around it. */
export function useChallengeWatch(challengeId: string, hasFailed: boolean) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const cache = useQueryClient()
  // The function is given as the initializer, so one toaster is made per mount and the same one
  // serves all renders.
  const [toastErrorOnce] = useState(createErrorToast)
  // A ref, because it is read when a refusal arrives, perhaps many renders after the gift was
  // sent, and showing it is never needed.
  const lastGiftPrice = useRef(0)
  const [draft, setDraft] = useDraft(`chat of match ${challengeId}`, '')
  // What has gone out and has no answer yet. It is replaced and never changed in place, and it is
  // a ref so that a frame sees the newest list without waiting for a render.
  const unanswered = useRef<readonly Sent[]>([])
  const conversion = useQuickConversion({ screen: 'watch' })
  const error = localized('Error', 'خطأ')

  const complain = (title: string, description: string) => toast({ variant: 'destructive', title, description })

  const refreshMoney = () => {
    for (const queryKey of moneyKeys) void cache.invalidateQueries({ queryKey })
  }

  /** The odds move with the bets. */
  const refreshSupports = () => {
    void cache.invalidateQueries({ queryKey: supportsKey(challengeId) })
    void cache.invalidateQueries({ queryKey: oddsQuery(challengeId).queryKey })
  }

  const tellRefusal = (refusal: RoomRefusal) => {
    // The page itself says that the challenge can't be read.
    if (hasFailed) return
    const text = normalizeServerError(refusal.message, localized('Unexpected error occurred', 'حدث خطأ غير متوقع'))
    // Either the code or the check on the refusal and its text is enough. A missing code becomes
    // "", which matches nothing in the list.
    const isAboutCoins = COIN_CODES.includes(refusal.code?.toLowerCase() ?? '') || isCoinRefusal(refusal, text)
    toastErrorOnce(error, isAboutCoins ? coinRefusalText(text, localized) : text, refusal.code)
    if (!isAboutCoins) return
    // The price of the last gift goes along with the refusal to work out the sum. Without a result
    // the toast stands alone and no conversion opens.
    const needed = coinsNeeded(refusal, lastGiftPrice.current)
    if (needed) void conversion.open({ coins: needed.price, shortfall: needed.shortfall })
  }

  const refuse = (frame: Frame) => {
    const refusal = readRefusal(frame)
    // A refused join needs no toast: the player pressed nothing, and it is repeated by itself.
    const isJoin = unanswered.current.length === 0 && REJOIN_CODES.includes(refusal?.code ?? '')
    if (refusal && !isJoin) tellRefusal(refusal)
  }

  // The refusal has to be handled before the list is replaced. refuse takes an empty list as the
  // sign of a refused join, so a refusal that settled the last open gift could otherwise pass in
  // silence.
  const onFrame = (frame: Frame) => {
    if (isErrorFrame(frame.type)) refuse(frame)
    const { open, lost } = followAnswers(unanswered.current, frame, String(user?.id))
    unanswered.current = open
    if (lost.length > 0) setDraft(withLostLines(lost))
    const gift = frame.type === 'gift_received' ? readGiftEvent(frame.gift) : null
    if (gift) {
      if (gift.senderId === String(user?.id)) refreshMoney()
      const sender = gift.senderName || localized('Viewer', 'مشاهد')
      // The mark keeps the English sentence left to right, also with an Arabic name at its start.
      toast({
        title: localized('Gift!', 'هدية!'),
        description: `\u200e${sender} sent ${gift.giftName || 'Gift'}`,
        isNews: gift.senderId !== String(user?.id),
      })
    }
    if (frame.type === 'support_added') refreshSupports()
  }

  const onUnreadable = () =>
    toastErrorOnce(error, localized('Invalid server message', 'رسالة غير صالحة من الخادم'), 'invalid_server_message')

  const { room, connection, send, connect, dismissAbsence } = useWatchRoom({ challengeId, onFrame, onUnreadable })

  // At the end of the match bets and stakes are paid out.
  const isFinished = room.session?.status === 'finished'
  // An effect event reads the newest closures without being a dependency, so the effect below runs
  // when isFinished changes and not on each render.
  const refreshAll = useEffectEvent(() => {
    for (const queryKey of challengeKeys) void cache.invalidateQueries({ queryKey })
    refreshMoney()
  })
  useEffect(() => {
    if (isFinished) refreshAll()
  }, [isFinished])

  const isLost = connection === 'lost'
  const catchUp = useEffectEvent(refreshSupports)
  // Nobody will answer over the lost connection, so all that is open is settled here and the list
  // emptied. Typed lines go back to the draft. A gift may or may not have been paid for, so the
  // balance is read again and the viewer is told.
  const giveUpWaiting = useEffectEvent(() => {
    const { lost } = giveUp(unanswered.current)
    unanswered.current = []
    setDraft(withLostLines(lost))
    if (!lost.some(({ type }) => type === 'gift')) return
    refreshMoney()
    complain(error, t('challenge.giftUnanswered'))
  })
  // Runs once when the connection becomes lost. The cleanup runs when it leaves that state, or on
  // unmount, and reads bets and odds again, since support_added frames may have been missed in
  // between.
  useEffect(() => {
    if (!isLost) return undefined
    giveUpWaiting()
    return () => catchUp()
  }, [isLost])

  const sendGift: SendGift = (giftId, recipientId, { price }) => {
    const isSent = send({ type: 'send_gift', giftId, recipientId })
    if (isSent) {
      unanswered.current = [...unanswered.current, { type: 'gift' }]
      // Noted only for a gift that went out, as tellRefusal may need it later. A price such as NaN
      // becomes 0.
      lastGiftPrice.current = Number.isFinite(price) ? price : 0
    } else complain(error, localized('Not connected', 'غير متصل'))
  }

  /** False: the text hasn't gone out and stays. */
  const sendChat = (text: string): boolean => {
    // Blank text is dropped without a word, before the sign-in check, so pressing send on an empty
    // field raises no toast.
    const message = text.trim()
    if (message === '') return false
    if (user === null) {
      complain(
        localized('Login required', 'سجل الدخول أولاً'),
        localized('Sign in to join the live chat.', 'سجّل الدخول للمشاركة في الدردشة المباشرة.'),
      )
      return false
    }
    const isSent = send({ type: 'challenge_chat', message })
    if (isSent) unanswered.current = [...unanswered.current, { type: 'line', text: message, isTyped: true }]
    else complain(error, localized('Connection is not ready right now', 'الاتصال غير جاهز الآن'))
    return isSent
  }

  return { room, connection, connect, dismissAbsence, sendGift, draft, setDraft, sendChat, conversion }
}

export type ChallengeWatch = ReturnType<typeof useChallengeWatch>
