/*
 * Lays out the whole spectator page and holds what its parts share. The challenge and the live
 * room are merged into one scene on each render, and the board, header, side panel and result all
 * read from it. Which dialog is open is local state here, while the chat draft and the sending
 * come from the watch hook. The chat dialog and the side panel get the same draft, so a line begun
 * in one continues in the other.
 */
import { useQuery } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { oddsQuery, supportsQuery } from '@/challenges/challenge-reads'
import { type Challenge, takesSupports } from '@/challenges/challenge-records'
import { ConversionDialogs } from '@/challenges/conversion/conversion-dialogs'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { GiftPickerSheet } from '@/matches/gifts/gift-picker-sheet'
import { MatchSidePanel } from '@/matches/side-panel/match-side-panel'
import { AbsenceBanner } from '@/matches/table/absence-banner'
import { PlayHeader } from '@/matches/table/play-header'
import { moverOf } from '@/matches/table/play-scene'
import { useVoiceSwitches } from '@/matches/table/use-voice-switches'
import { MatchVoiceChat } from '@/matches/voice/match-voice-chat'
import { FloatingGifts } from '@/matches/watch/floating-gifts'
import { PlayerProfile } from '@/matches/watch/player-profile'
import type { ChallengeWatch } from '@/matches/watch/use-challenge-watch'
import { WatchButtons } from '@/matches/watch/watch-buttons'
import { WatchChat } from '@/matches/watch/watch-chat'
import { WatchResult } from '@/matches/watch/watch-result'
import { shownLines, watchScene } from '@/matches/watch/watch-scene'
import { WatchTable } from '@/matches/watch/watch-table'
import { watchAbsenceTexts } from '@/matches/watch/watch-texts'

interface WatchLayoutProps {
  challenge: Challenge
  /**
   * Has to come from useChallengeWatch for the same challenge, as the scene mixes both.
   */
  watch: ChallengeWatch
}

/** A match as spectators follow it. */
export function WatchLayout({ challenge, watch }: WatchLayoutProps) {
  const { localized } = useI18n()
  const { user } = useAuth()
  // An empty list while loading or after a failure, so the parts below never have to deal with
  // undefined.
  const { data: supports = [] } = useQuery(supportsQuery(challenge.id))
  const odds = useQuery(oddsQuery(challenge.id))
  // No bets until the odds query has settled. After that only an explicit isOpen of false closes
  // them: if the query failed, data is undefined, which isn't false, and betting stays on offer.
  const areBetsTaken = !odds.isPending && odds.data?.isOpen !== false
  // One set of switches for both sides: the voice chat reports who is connected and reads who is
  // muted, and the table shows and changes the same state.
  const voice = useVoiceSwitches()
  // Null means that the profile dialog is closed; an id opens it for that player.
  const [profileId, setProfileId] = useState<string | null>(null)
  const [isPickingGift, setPickingGift] = useState(false)
  const [isChatting, setChatting] = useState(false)
  // Handed to the table and to the floating buttons, which scroll to the panel and watch whether
  // it is in view. It is null as long as no panel is mounted.
  const betPanel = useRef<HTMLDivElement>(null)

  const { room } = watch
  const scene = watchScene(challenge, room)
  const { isPlaying } = scene
  const lines = shownLines(room.chat, challenge, localized)
  // All four have to hold: a second player, a match being played, a game that takes bets and open
  // betting. A match still waiting for its opponent fails at the first.
  const canSupport = challenge.player2Id !== null && isPlaying && takesSupports(challenge.gameType) && areBetsTaken

  // The name in group/watch is used by the floating buttons, whose styles hide them when this
  // element contains the bet form. Renaming it here alone would leave them lying over the form.
  // The result is mounted only once the scene has an outcome.
  return (
    <div className="group/watch relative mx-auto flex w-full max-w-7xl min-w-0 flex-col gap-3 px-3 pt-1 pb-20 sm:px-6 sm:pt-4 lg:pb-6">
      {room.absence && (
        <AbsenceBanner
          notice={room.absence}
          isPlaying={isPlaying}
          mover={moverOf(scene)?.name}
          textsOf={watchAbsenceTexts}
          onDismiss={watch.dismissAbsence}
        />
      )}
      <PlayHeader scene={scene} backTo="/">
        <MatchVoiceChat
          challengeId={challenge.id}
          isEnabled
          role="spectator"
          isMicMuted
          peerAudioMutedOverride={voice.mutedPlayers}
          onConnectedPeersChange={voice.setConnectedPlayers}
        />
      </PlayHeader>
      <div className="grid min-w-0 gap-4 lg:grid-cols-[minmax(0,1fr)_20rem]">
        <WatchTable
          scene={scene}
          watch={watch}
          voice={voice}
          supports={supports}
          canSupport={canSupport}
          betPanel={betPanel}
          onOpenProfile={setProfileId}
        />
        <aside className="min-w-0">
          <MatchSidePanel
            scene={scene}
            chat={lines}
            supports={supports}
            giftTotalText={`${room.gifts.total.toFixed(2)} QDC`}
            onSendGift={watch.sendGift}
            chatField={{
              text: watch.draft,
              onTextChange: watch.setDraft,
              onSend: watch.sendChat,
              canSend: user !== null,
            }}
          />
        </aside>
      </div>

      <FloatingGifts gifts={room.gifts.live.map(({ key, giftId = 'heart', senderName }) => ({ id: key, giftId, senderName }))} />
      <WatchButtons
        lineCount={lines.length}
        canSupport={canSupport}
        betPanel={betPanel}
        onGift={() => setPickingGift(true)}
        onChat={() => setChatting(true)}
      />
      <GiftPickerSheet
        seats={scene.seats}
        open={isPickingGift}
        onClose={() => setPickingGift(false)}
        onSendGift={watch.sendGift}
        disabled={user === null}
      />
      <WatchChat open={isChatting} onClose={() => setChatting(false)} lines={lines} watch={watch} />
      <PlayerProfile challenge={challenge} playerId={profileId} onClose={() => setProfileId(null)} />
      <ConversionDialogs conversion={watch.conversion} />
      {scene.outcome && <WatchResult scene={scene} supports={supports} />}
    </div>
  )
}
