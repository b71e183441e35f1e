/*
 * Shows the final dialog of a match: the winner or a draw, the reason where it says something new,
 * and the viewer's own bets. It is open for as long as it is mounted, so the parent must render it
 * only after the end. Closing it and pressing the button both lead to the challenges.
 */
import { Handshake, Trophy } from 'lucide-react'
import { useLocation } from 'wouter'
import type { ChallengeSupport } from '@/challenges/challenge-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { reasonText } from '@/games/match/end-reason'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogDescription } from '@/kit/dialog'
import { isDrawReason } from '@/matches/room/match-result'
import { seatNameOf } from '@/matches/room/seat-names'
import { OwnBets } from '@/matches/supports/own-bets'
import type { PlayScene } from '@/matches/table/play-scene'
import { ResultFooter, ResultHeader, resultStyle } from '@/matches/table/result-header'

/** Reasons that aren't shown: they add nothing to the winner's name or to "Draw". */
const SILENT_REASONS = ['normal', 'draw', 'blocked', 'stalemate']

/** The end of the match for those who watched it; the only way on leads to the challenges. */
export function WatchResult({ scene, supports }: { scene: PlayScene; supports: readonly ChallengeSupport[] }) {
  const { localized } = useI18n()
  const [, navigate] = useLocation()
  // The defaults turn a missing session and missing fields alike into null, so the lines below
  // have one empty value to check.
  const { winnerId = null, winReason = null } = scene.session ?? {}
  // The reason outweighs the winner: a draw reason shows "Draw" even if a winnerId is present. No
  // winner at all counts as a draw too.
  const isDraw = winnerId === null || isDrawReason(winReason)
  // With "stalemate" the reason is left out and only "Draw" shows. A null reason becomes "" for
  // this check, which isn't in the list, so reasonText still decides what to make of it.
  const reason = SILENT_REASONS.includes(winReason ?? '') ? undefined : reasonText(winReason, localized)
  const Icon = isDraw ? Handshake : Trophy
  // Shared by the button and the dialog's own closing, so no way out leaves the viewer on the
  // finished match.
  const leave = () => navigate('/challenges')
  return (
    // "Back" leads to the challenges too.
    <Dialog open onOpenChange={leave} dismissible="deliberately">
      <DialogContent showClose={false} dimsPage={false} className={resultStyle} data-testid="watch-result">
        <ResultHeader icon={Icon} mark="bg-muted" title={localized('Match Ended!', 'انتهت المباراة!')}>
          <p className="text-base font-medium wrap-anywhere">
            {isDraw ? (
              localized('Draw', 'تعادل')
            ) : (
              <>
                {localized('Winner:', 'الفائز:')} <bdi>{seatNameOf(scene.challenge, winnerId, localized) ?? winnerId}</bdi>
              </>
            )}
          </p>
          {reason && <DialogDescription>{reason}</DialogDescription>}
        </ResultHeader>
        <OwnBets scene={scene} supports={supports} />
        <ResultFooter>
          <Button onClick={leave} data-testid="button-back-to-challenges">
            {localized('Back to Challenges', 'العودة للتحديات')}
          </Button>
        </ResultFooter>
      </DialogContent>
    </Dialog>
  )
}
