import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useLocation } from 'wouter'
import {
  type BridgeForm,
  eventMessage,
  type GameRequest,
  type HostEvent,
  readGameRequest,
  replyMessage,
} from '@/arcade/host/bridge-messages'
import { callSession, type ExternalGameSession, type SessionCall } from '@/arcade/host/external-game-session'
import { gameData } from '@/arcade/host/game-data'
import { useBetQuestion } from '@/arcade/host/use-bet-question'
import { leaveUnasked } from '@/core/links/leave-question'
import { numberOf, readNumber, shownText } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast } from '@/kit/toast-manager'

type Status = 'ready' | 'playing' | 'ended'

const deviceType = () => (/Mobi|Android/i.test(navigator.userAgent) ? 'mobile' : 'desktop')

/** Serves what the game in the frame asks for, as long as its session is on the page. */
export function useGameBridge(
  { sessionToken, player, game, frame }: ExternalGameSession,
  title: string,
  element: RefObject<HTMLIFrameElement | null>,
) {
  const { language, t } = useI18n()
  const { user, refreshUser } = useAuth()
  const [, navigate] = useLocation()
  const [status, setStatus] = useState<Status>('ready')
  /** What the session has told last; unknown after an answer that was lost. */
  const [told, setBalance] = useState(readNumber(player.balance))
  const balance = told ?? numberOf(user?.balance)
  /** What the game's bets since its start come to. */
  const [sumOfBets, setSumOfBets] = useState(0)
  const { question, allowsBet, answerBet, forgetBets } = useBetQuestion()
  const form = useRef<BridgeForm>('object')
  const starts = useRef({ isAnswered: false, sinceLoad: false })

  const post = (message: unknown) => {
    if (message !== null) element.current?.contentWindow?.postMessage(message, frame.origin ?? '*')
  }
  const replyToGame = (request: GameRequest, fields: Record<string, unknown>) => post(replyMessage(request, fields))
  const emitToGame = (event: HostEvent, fields?: Record<string, unknown>) => post(eventMessage(form.current, event, fields))

  const leaveGame = () => {
    leaveUnasked(() => navigate('/games'))
    void refreshUser()
  }

  const welcome = (request: GameRequest) => {
    starts.current = { isAnswered: true, sinceLoad: true }
    setStatus('playing')
    replyToGame(request, { success: true, player, sessionToken, config: { language, platform: 'jebo' } })
    emitToGame('ready', { player })
  }

  const tellLostBet = () => {
    forgetBets()
    setBalance(undefined)
    void refreshUser()
    toast({ variant: 'destructive', title, description: t('arcade.betUnknown') })
  }

  const call = async (request: GameRequest, name: SessionCall, fields: Record<string, unknown>) => {
    const result = await callSession(name, { sessionToken, ...fields })
    const newBalance = result.success ? readNumber(result.newBalance) : undefined
    if (newBalance !== undefined) setBalance(newBalance)
    if (result.success && name === 'end') setStatus('ended')
    if (result.success && name === 'debit') setSumOfBets((before) => before + numberOf(fields.amount))
    replyToGame(request, result.success ? result : { success: false, error: result.error })
    if (!result.success) {
      if (name === 'debit' && result.isUncertain) tellLostBet()
      return
    }
    if (name === 'end') void refreshUser()
    else if (newBalance !== undefined) emitToGame('balanceUpdate', { balance: result.newBalance })
  }

  const bet = async (request: GameRequest, fields: { amount: unknown; reason: unknown }) => {
    const sum = readNumber(fields.amount)
    // The server could read a sum where the player was shown none.
    if (sum === undefined) return replyToGame(request, { success: false, error: 'The amount is not valid.' })
    if (await allowsBet(sum)) return call(request, 'debit', fields)
    replyToGame(request, { success: false, error: 'The player declined the bet.' })
  }

  const serve = (request: GameRequest) => {
    const { asks, payload = {} } = request
    const { amount, reason, result = 'none', score, winAmount, metadata } = payload
    const data = gameData(game.id, String(user?.id))
    switch (asks) {
      case 'init':
        return welcome(request)
      case 'ping':
        return starts.current.isAnswered ? undefined : welcome(request)
      case 'get_player':
        return replyToGame(request, { player })
      case 'get_session_token':
        return replyToGame(request, { token: sessionToken })
      case 'debit':
        return void bet(request, { amount, reason })
      case 'credit':
        return void call(request, asks, { amount, reason })
      case 'end_session':
        return void call(request, 'end', { result, score, winAmount, metadata })
      case 'report_score':
        return replyToGame(request, { success: true })
      case 'close':
        return leaveGame()
      case 'show_toast':
        // Under the game's name, since its words could pass for the platform's.
        toast({ title, description: shownText(payload.message), variant: payload.type === 'error' ? 'destructive' : 'default' })
        return
      case 'get_platform_info':
        return replyToGame(request, { platform: 'jebo', version: '1.0', language, deviceType: deviceType() })
      case 'set_data':
        return replyToGame(request, data.set(request.payload))
      case 'get_data':
        return replyToGame(request, data.get(request.payload))
    }
  }

  const handleGameMessage = useEffectEvent((event: MessageEvent) => {
    const isGame = event.source !== null && event.source === element.current?.contentWindow
    if (!isGame || (frame.origin !== null && event.origin !== frame.origin)) return
    const request = readGameRequest(event.data)
    if (request === null) return
    form.current = request.form
    serve(request)
  })
  const tellVisibility = useEffectEvent(() => emitToGame(document.hidden ? 'pause' : 'resume'))

  useEffect(() => {
    const onMessage = (event: MessageEvent) => handleGameMessage(event)
    const onVisibility = () => tellVisibility()
    window.addEventListener('message', onMessage)
    document.addEventListener('visibilitychange', onVisibility)
    return () => {
      window.removeEventListener('message', onMessage)
      document.removeEventListener('visibilitychange', onVisibility)
    }
  }, [])

  /** A start answered while the frame was loading was the start of what has loaded now. */
  const noteLoad = () => {
    starts.current = { isAnswered: starts.current.sinceLoad, sinceLoad: false }
    // Keys go to the game at once, unless the player has turned to something else.
    if (document.activeElement === document.body) element.current?.focus({ preventScroll: true })
  }

  return { status, balance, sumOfBets, question, answerBet, noteLoad }
}
