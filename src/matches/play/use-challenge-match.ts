import { type QueryKey, useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useLocation } from 'wouter'
import { challengeKeys } from '@/challenges/challenge-reads'
import type { Challenge } from '@/challenges/challenge-records'
import { useQuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { leaveUnasked } from '@/core/links/leave-question'
import { useDraft } from '@/core/actions/drafts'
import { freshKey } from '@/core/helpers/fresh-key'
import { type I18n, useI18n } from '@/core/translation/i18n-provider'
import type { SendGameChat } from '@/games/match/game-chat-records'
import { toast } from '@/kit/toast-manager'
import type { SendGift } from '@/matches/gifts/gift-picker-sheet'
import { challengeSounds } from '@/matches/play/challenge-sounds'
import { createErrorToast } from '@/matches/room/error-toast'
import type { RoomNews, RoomRefusal } from '@/matches/room/player-room-state'
import { type Sent, withLostLines } from '@/matches/room/unanswered'
import { usePlayerRoom } from '@/matches/room/use-player-room'
import { coinRefusalText, coinsNeeded, isCoinRefusal } from '@/matches/table/coin-shortfall'
import { roomRefusalText } from '@/matches/table/domino-texts'
import { moneyKeys } from '@/wallet/wallet-reads'

function lostText(sent: Sent, isCertain: boolean, t: I18n['t']): string {
  switch (sent.type) {
    case 'line':
      return t('challenge.messageLost', { message: sent.text })
    case 'gift':
      return t(isCertain ? 'challenge.giftLost' : 'challenge.giftUnanswered')
    default:
      return t(sent.type === 'move' ? 'challenge.moveLost' : 'challenge.resignationLost')
  }
}

/** A challenge's room with everything that the play screen says, plays and sends around it. */
export function useChallengeMatch(challengeId: string, userId: string, challenge: Challenge | null | undefined) {
  const i18n = useI18n()
  const { t, localized } = i18n
  const cache = useQueryClient()
  const [, navigate] = useLocation()
  const [toastErrorOnce] = useState(createErrorToast)
  const lastGiftPrice = useRef(0)
  const [draft, setDraft] = useDraft(`chat of match ${challengeId}`, '')
  const [needsCoins, setNeedsCoins] = useState(false)
  const closeCard = () => setNeedsCoins(false)
  const conversion = useQuickConversion({ screen: 'play', onOpen: closeCard, onConverted: closeCard })

  const refresh = (keys: readonly QueryKey[]) => {
    for (const queryKey of keys) void cache.invalidateQueries({ queryKey })
  }

  const tellRefusal = (refusal: RoomRefusal) => {
    // The page itself says that the challenge can't be read.
    if (!challenge) return
    const text = roomRefusalText(refusal, challenge.gameType === 'domino', i18n)
    const isAboutCoins = isCoinRefusal(refusal, text)
    toastErrorOnce(t('common.error'), isAboutCoins ? coinRefusalText(text, localized) : text, refusal.code)
    if (!isAboutCoins) return
    const needed = coinsNeeded(refusal, lastGiftPrice.current)
    if (needed) void conversion.open({ coins: needed.price, shortfall: needed.shortfall })
    else void conversion.readAgain().then(() => setNeedsCoins(true))
  }

  const tellLost = (sent: Sent, isCertain: boolean) => {
    if (sent.type === 'gift') refresh(moneyKeys)
    toast({ variant: 'destructive', title: t('common.error'), description: lostText(sent, isCertain, t) })
  }

  const tellNews = (news: RoomNews) => {
    switch (news.type) {
      case 'refused':
        return tellRefusal(news.refusal)
      case 'unreadable':
        return toastErrorOnce(t('common.error'), t('common.retry'), 'invalid_server_message')
      case 'login-refused': {
        const text = news.message || localized('Session authentication failed', 'فشل توثيق الجلسة')
        return toastErrorOnce(t('common.error'), text, 'auth_error')
      }
      case 'players-only':
        return toast({
          variant: 'destructive',
          title: localized('Spectator mode', 'وضع المشاهدة'),
          description: localized('This action is available to players only.', 'هذا الإجراء متاح للاعبين فقط.'),
        })
      case 'draw-offered':
        return toast({ title: t('challenge.drawOffered'), description: t('challenge.opponentOffersDraw'), isNews: true })
      case 'draw-declined':
        return toast({ title: t('challenge.drawDeclined'), description: t('challenge.drawDeclinedDesc'), isNews: true })
      case 'gift': {
        const { senderId, senderName, giftName } = news.gift
        if (senderId === userId) refresh(moneyKeys)
        // The mark keeps the English sentence left to right, also with an Arabic name at its start.
        const description = `\u200e${senderName || 'Supporter'} sent ${giftName || 'Gift'}`
        return toast({ title: t('challenge.newGift'), description, isNews: senderId !== userId })
      }
      case 'lost':
        setDraft(withLostLines(news.sent))
        for (const sent of news.sent) tellLost(sent, news.isCertain)
        return undefined
      case 'replaced':
        return toast({
          variant: 'destructive',
          title: t('challenge.openedOtherTab'),
          description: t('challenge.redirecting'),
        })
    }
  }

  const { room, tell, send, connect } = usePlayerRoom({
    challengeId,
    userId,
    challenge,
    onEffect: (effect) => {
      if ('play' in effect) challengeSounds[effect.play]()
      else if ('leave' in effect) leaveUnasked(() => navigate(effect.leave))
      else tellNews(effect.tell)
    },
  })

  const isFinished = room.session?.status === 'finished'
  const settle = useEffectEvent(() => refresh([...challengeKeys, ...moneyKeys]))
  useEffect(() => {
    if (isFinished) settle()
  }, [isFinished])

  const sendChat: SendGameChat = (message, _isQuickMessage, quickMessageKey) => tell({ type: 'say', message, quickMessageKey })

  const sendGift: SendGift = (giftId, recipientId, { price }) => {
    const isSent = send({ type: 'gift_to_player', challengeId, giftId, recipientId, idempotencyKey: freshKey() })
    if (isSent) {
      tell({ type: 'gift-sent' })
      lastGiftPrice.current = Number.isFinite(price) ? price : 0
    } else {
      toast({
        variant: 'destructive',
        title: localized('Connection not ready', 'الاتصال غير جاهز'),
        description: localized('Please try again in a moment.', 'أعد المحاولة خلال لحظة.'),
      })
    }
  }

  return {
    room,
    connect,
    /** What is typed into the chat. */
    draft,
    setDraft,
    sendChat,
    sendGift,
    makeMove: (move: object) => tell({ type: 'move', move }),
    offerDraw: () => tell({ type: 'offer-draw' }),
    answerDraw: (accept: boolean) => tell({ type: 'answer-draw', accept }),
    resign: () => tell({ type: 'resign' }),
    dismissAbsence: () => tell({ type: 'change', room: { absence: null } }),
    endGift: () => tell({ type: 'change', room: { giftOnShow: null } }),
    conversion,
    /** A refusal asked for coins, but didn't tell how many. */
    needsCoins,
    closeCard,
  }
}

export type ChallengeMatch = ReturnType<typeof useChallengeMatch>
