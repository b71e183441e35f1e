/*
 * Decides what a visitor to one challenge sees: a loading panel, a failure, a cancelled or unknown
 * challenge, a waiting table, or the match itself. The record comes from a query and the live
 * state from the room inside `useChallengeMatch`; the checks run in a fixed order, since later
 * ones rely on earlier ones. Once they pass, `Match` merges record and room into one scene for the
 * header, the layout and the dialogs. What the player does there goes back through `match`, such
 * as resigning, reconnecting or closing a gift.
 */
import { useQuery } from '@tanstack/react-query'
import { SearchX } from 'lucide-react'
import { useEffect, useState } from 'react'
import { useLocation, useParams } from 'wouter'
import { challengeQuery, playGiftPolicyQuery } from '@/challenges/challenge-reads'
import { type Challenge, formatChallengeAmount, isChallengeParticipant } from '@/challenges/challenge-records'
import { ConversionDialogs } from '@/challenges/conversion/conversion-dialogs'
import { useLeaveQuestion } from '@/core/links/leave-question'
import { readNewsOfMatch } from '@/core/notifications/news-of-players'
import { useRunningMatch } from '@/core/notifications/running-match'
import { useAuth } from '@/core/session/auth-provider'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { EmptyState } from '@/core/parts/empty-state'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { ConnectionLine } from '@/games/match/connection-line'
import { GiftAnimation, type ShownGift } from '@/games/match/gift-animation'
import { useBackCloses } from '@/kit/back-closes'
import { Money } from '@/kit/money'
import { Spinner } from '@/kit/spinner'
import { LoadingPanel } from '@/kit/states'
import { ResignButton } from '@/matches/play/action-row'
import { ConversionCard } from '@/matches/play/conversion-card'
import { PlayLayout } from '@/matches/play/play-layout'
import { ResultDialog } from '@/matches/play/result-dialog'
import { type ChallengeMatch, useChallengeMatch } from '@/matches/play/use-challenge-match'
import { WaitingTable } from '@/matches/play/waiting-table'
import type { ReceivedGift } from '@/matches/room/received-gifts'
import { AbsenceBanner } from '@/matches/table/absence-banner'
import { CancelledMatch } from '@/matches/table/cancelled-match'
import { ChallengeFailure } from '@/matches/table/challenge-failure'
import { PlayHeader } from '@/matches/table/play-header'
import { hasPlayerBars, moverOf, playScene } from '@/matches/table/play-scene'
import { useVoiceSwitches } from '@/matches/table/use-voice-switches'
import { MatchVoiceChat } from '@/matches/voice/match-voice-chat'

export default function ChallengeGamePage() {
  const { id = '' } = useParams()
  const { user } = useAuth()
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const read = useQuery(challengeQuery(id))
  // Runs before the early returns, as hooks must run in the same order on each render, so it has
  // to accept a record that is still undefined.
  const match = useChallengeMatch(id, String(user?.id ?? ''), read.data)
  const { room } = match
  // `void` drops the call's result: React would take a returned value for the effect's cleanup.
  useEffect(() => void readNewsOfMatch(id), [id])

  if (read.isPending) return <LoadingPanel label={t('common.loading')} className="min-h-[60dvh]" />
  // Past the pending check, undefined means that the read failed with nothing in the cache. Null
  // is a successful answer, that there is no such challenge, and is handled below. When a later
  // refetch fails, the earlier data stays and so does the page.
  if (read.data === undefined) return <ChallengeFailure error={read.error} onRetry={() => void read.refetch()} />
  if (read.data?.status === 'cancelled') return <CancelledMatch challenge={read.data} />
  if (read.data === null) {
    return (
      <EmptyState
        icon={SearchX}
        title={t('challenge.notFound')}
        action={{ label: t('challenge.backToChallenges'), onClick: () => navigate('/challenges') }}
      />
    )
  }
  // The room can be ahead of the queried record: as soon as it has a session, the match is shown
  // even if the record still says 'waiting'.
  if (read.data.status === 'waiting' && room.session === null) return <WaitingTable challenge={read.data} />
  // Until the role is known, a player could be shown the page as a spectator. A completed match
  // doesn't wait for it and goes straight on to its result.
  if (room.role === null && room.connection === 'connecting' && read.data.status !== 'completed') {
    return <LoadingPanel label={t('challenge.determiningRole')} aria-live="off" className="min-h-[60dvh]" />
  }
  // Without the room's session the board would show the first position of the game.
  const isUntold = room.session === null && read.data.status === 'active' && isChallengeParticipant(read.data, room.userId)
  // Only these two states wait here. A participant whose connection is lost falls through to
  // `Match`, which has the line to reconnect and the cover shown while reconnecting.
  if (isUntold && (room.connection === 'connected' || room.isReplaced)) {
    // Being replaced by another window is left to the panel's own announcement, while the short
    // wait for the role is kept silent for screen readers.
    const label = t(room.isReplaced ? 'challenge.redirecting' : 'challenge.determiningRole')
    return <LoadingPanel label={label} aria-live={room.isReplaced ? undefined : 'off'} className="min-h-[60dvh]" />
  }
  // A component of its own, so that its state begins only now: its first render settles whether
  // the match was already over, which can't be told while record and room are loading.
  return <Match challenge={read.data} match={match} />
}

/**
 * Lays out a match for players and spectators alike. `wasOver` keeps its first value: if the match
 * ends while the page is open, it stays false, so the result is shown as news and the voice chat
 * stays mounted. A match opened after its end has no voice chat, and its result isn't news.
 */
function Match({ challenge, match }: { challenge: Challenge; match: ChallengeMatch }) {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  const voice = useVoiceSwitches()
  // Undefined until loaded, and the conversion card stays away until then, even if coins are
  // already needed.
  const { data: policy } = useQuery(playGiftPolicyQuery)
  const { room, conversion } = match
  // Built anew on each render from record and room, so nothing below has to keep the two in step.
  const scene = playScene(challenge, room)
  const { isPlaying, outcome } = scene
  // An old match: the player reads its result, and needs neither microphone nor confetti.
  const [wasOver] = useState(outcome !== null)
  // Watching doesn't count as having a match running.
  useRunningMatch(isPlaying && !scene.isSpectator)
  // When another window takes over, this page leaves without a question.
  const asksToLeave = isPlaying && !scene.isSpectator && !room.isReplaced
  // From a domino table "Back" always leads to the challenges.
  useBackCloses(challenge.gameType === 'domino' && !asksToLeave, () => navigate('/challenges'))
  // The dialog below checks `asksToLeave` once more beside `isAsking`: a question that is already
  // open closes when the match ends or another window takes over.
  const leaving = useLeaveQuestion(asksToLeave, '/challenges')
  return (
    <div className="relative mx-auto flex w-full max-w-6xl min-w-0 flex-col gap-2 px-3 py-1 sm:gap-3 sm:px-6 sm:py-4 sideways:gap-1 sideways:py-1">
      {room.absence && (
        <AbsenceBanner
          notice={room.absence}
          isPlaying={isPlaying}
          mover={moverOf(scene)?.name}
          onDismiss={match.dismissAbsence}
        />
      )}
      <PlayHeader scene={scene}>
        {/* Card tables have no room below them for `ActionRow`. */}
        {scene.canAct && isPlaying && !hasPlayerBars(challenge.gameType) && (
          <ResignButton
            challenge={challenge}
            onResign={match.resign}
            className="order-1 border border-input bg-transparent text-destructive-text @max-2xl:size-11 @max-2xl:border-0 @max-2xl:px-0 @max-2xl:[&>span]:sr-only"
          />
        )}
        {!scene.isSpectator && !wasOver && (
          <MatchVoiceChat
            challengeId={challenge.id}
            isEnabled
            role="player"
            isMicMuted={voice.isMicMuted}
            peerAudioMutedOverride={voice.mutedPlayers}
            onConnectedPeersChange={voice.setConnectedPlayers}
            onTrouble={voice.onTrouble}
            onJoined={voice.onJoined}
            attempt={voice.attempt}
          />
        )}
      </PlayHeader>
      {room.connection === 'disconnected' && outcome === null && (
        <ConnectionLine error={t('challenge.openedOtherTab')} onReconnect={match.connect} />
      )}
      <PlayLayout scene={scene} match={match} voice={voice} />

      {room.connection === 'reconnecting' && outcome === null && <Reconnecting />}
      {outcome && <ResultDialog scene={scene} outcome={outcome} isNews={!wasOver} />}
      {match.needsCoins && policy?.projectOnly && <ConversionCard conversion={conversion} onClose={match.closeCard} />}
      <ConversionDialogs conversion={conversion} />
      <GiftAnimation gift={room.giftOnShow && shownGift(room.giftOnShow)} onComplete={match.endGift} />
      <ConfirmDialog
        open={leaving.isAsking && asksToLeave}
        title={localized(t('common.leaveConfirm'), 'هل تريد مغادرة اللعبة؟')}
        description={<LeavingCosts challenge={challenge} />}
        onConfirm={leaving.leave}
        onCancel={leaving.stay}
      />
    </div>
  )
}

/**
 * Tells what leaving means. With a stake of 5 it adds a second sentence that names the amount;
 * with a stake of 0 or less only the first remains.
 */
function LeavingCosts({ challenge: { betAmount, currencyType } }: { challenge: Challenge }) {
  const { t } = useI18n()
  const goesOn = t('challenge.goesOnWithoutYou')
  if (betAmount <= 0) return goesOn
  return (
    <>
      {goesOn}{' '}
      <FilledText
        text={t('challenge.stayingAwayCosts')}
        parts={{ stake: <Money>{formatChallengeAmount(betAmount, currencyType)}</Money> }}
      />
    </>
  )
}

/**
 * Fits a gift from the room to the shape that the animation takes. The whole amount becomes the
 * price of a single gift, so an amount of 50 is one gift at 50.
 */
function shownGift({ key, senderName, giftName, amount }: ReceivedGift): ShownGift {
  // `||` rather than `??`, so that an empty name gets the fallback too. A given name serves both
  // languages unchanged; only the fallback differs between them.
  const giftItem = { name: giftName || 'Gift', nameAr: giftName || 'هدية', icon: 'sparkles', price: amount }
  return { id: key, senderUsername: senderName || 'Supporter', quantity: 1, giftItem }
}

/** Covers the page: without a connection no move would reach the server. */
function Reconnecting() {
  const { t } = useI18n()
  return (
    <div
      role="status"
      className="fixed inset-0 z-55 flex flex-col items-center justify-center gap-3 bg-black/80 p-6 text-center text-white backdrop-blur-xs"
    >
      <Spinner className="size-10" />
      <p className="text-lg font-semibold">{t('challenge.reconnecting')}</p>
      <p className="text-sm text-white/80">{t('challenge.dontClose')}</p>
    </div>
  )
}
