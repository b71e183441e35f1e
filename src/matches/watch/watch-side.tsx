/*
 * Fills the match's side panel for a spectator from three sources: the scene for players, session
 * and gifts, the list of supports for the betting totals, and the watch for sending gifts and chat
 * lines. It holds no state of its own.
 */
import { type ChallengeSupport, formatChallengeAmount } from '@/competition/challenges/challenge-records'
import { useAuth } from '@/core/session/auth-provider'
import type { PlayScene } from '@/matches/table/play-scene'
import { tally } from '@/matches/room/received-gifts'
import type { RoomChatLine } from '@/matches/room/room-records'
import { MatchSidePanel } from '@/matches/side-panel/match-side-panel'
import type { ChallengeWatch } from '@/matches/watch/use-challenge-watch'

interface WatchSideProps {
  scene: PlayScene
  watch: ChallengeWatch
  lines: readonly RoomChatLine[]
  supports: readonly ChallengeSupport[]
}

/** What goes on around the match: beside the board, or below it on narrow screens. */
export function WatchSide({ scene, watch, lines, supports }: WatchSideProps) {
  const { user } = useAuth()
  // The session may be null. The spectator count then shows as 0, while moves, turn and status are
  // passed on as undefined.
  const { challenge, session, room } = scene
  // Supports are summed up here, whereas the gifts in `room` already carry a running count and
  // total. The sum is written in the challenge's own currency.
  const backed = tally(supports)
  // Chat lines can be sent only by somebody signed in; `user` is null for everybody else.
  return (
    <aside className="min-w-0">
      <MatchSidePanel
        challengeId={challenge.id}
        player1={challenge.player1}
        player2={challenge.player2}
        player3={challenge.player3}
        player4={challenge.player4}
        spectatorCount={session?.spectatorCount ?? 0}
        totalMoves={session?.totalMoves}
        currentTurn={session?.currentTurn}
        gameStatus={session?.status}
        panelMode="spectator"
        chatMessages={lines}
        supportCount={backed.count}
        supportTotalText={formatChallengeAmount(backed.total, challenge.currencyType)}
        giftCount={room.gifts.count}
        giftTotalText={`${room.gifts.total.toFixed(2)} QDC`}
        onSendGift={watch.sendGift}
        onSendChat={watch.sendChat}
        canSendChat={user !== null}
      />
    </aside>
  )
}
