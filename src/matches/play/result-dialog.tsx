import { Flag, Handshake, type LucideIcon, Trophy } from 'lucide-react'
import { useLocation } from 'wouter'
import { formatChallengeAmount } from '@/challenges/challenge-records'
import { StakeLine, useStakeOutcome } from '@/challenges/stake-line'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { reasonText } from '@/games/match/end-reason'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Dialog, DialogContent, DialogDescription, DialogFooter } from '@/kit/dialog'
import { Money } from '@/kit/money'
import { Celebration } from '@/matches/play/celebration'
import { WonSum } from '@/matches/play/won-sum'
import type { ChallengeOutcome } from '@/matches/room/match-result'
import type { PlayScene } from '@/matches/table/play-scene'
import { ResultHeader, resultStyle } from '@/matches/table/result-header'

const looks: Record<ChallengeOutcome, { icon: LucideIcon; mark: string; title: [string, string] }> = {
  finished: { icon: Trophy, mark: 'bg-muted text-foreground', title: ['Match Finished', 'انتهت المباراة'] },
  draw: { icon: Handshake, mark: 'bg-muted text-foreground', title: ['Match Draw', 'انتهت المباراة بالتعادل'] },
  won: {
    icon: Trophy,
    mark: 'bg-success text-success-foreground',
    title: ['Congratulations! You Won!', 'مبروك! فزت!'],
  },
  lost: { icon: Flag, mark: 'bg-muted text-muted-foreground', title: ['You Lost', 'للأسف خسرت'] },
}

/** Only who was there when it happened knows that it wasn't their own doing. */
const hasPartnerResigned = ({ room, seats }: PlayScene, outcome: ChallengeOutcome) =>
  outcome === 'lost' && seats.length === 4 && room.end?.reason === 'resignation' && !room.hasResigned

/** Their own tables let confetti fall. */
const CARD_TABLES = ['tarneeb', 'baloot']

interface ResultDialogProps {
  scene: PlayScene
  outcome: ChallengeOutcome
  /** An old result is only looked up. */
  isNews: boolean
}

/** The end of the match; the only way on leads to the challenges. */
export function ResultDialog({ scene, outcome, isNews }: ResultDialogProps) {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  const { icon: Icon, mark, title } = looks[outcome]
  const reason = hasPartnerResigned(scene, outcome)
    ? t('challenge.partnerResigned')
    : reasonText(scene.session?.winReason ?? null, localized)
  const leave = () => navigate('/challenges')
  return (
    // "Back" is a way on too.
    <Dialog open onOpenChange={leave} dismissible="deliberately">
      {outcome === 'won' && isNews && !CARD_TABLES.includes(scene.challenge.gameType) && <Celebration />}
      <DialogContent
        showClose={false}
        dimsPage={false}
        // Chess has no column there, only the room that its board leaves.
        className={cn(resultStyle, scene.challenge.gameType === 'chess' && 'lg:max-w-72')}
        data-testid="match-result"
      >
        <ResultHeader icon={Icon} mark={mark} title={localized(...title)}>
          {reason && <DialogDescription>{reason}</DialogDescription>}
        </ResultHeader>
        {outcome === 'won' && scene.challenge.betAmount > 0 && <Payout scene={scene} isNews={isNews} />}
        {(outcome === 'lost' || outcome === 'draw') && (
          <StakeLine
            challenge={scene.challenge}
            when={outcome === 'lost' ? 'lost' : 'drawn'}
            winReason={scene.session?.winReason}
            className="text-center text-sm"
          />
        )}
        <DialogFooter className="*:flex-1 short:flex-row lg:flex-col-reverse sideways:flex-col-reverse">
          <Button variant="secondary" onClick={leave} data-testid="button-back-to-challenges">
            {localized('Back to Challenges', 'العودة للتحديات')}
          </Button>
          <Button onClick={leave} data-testid="button-new-match">
            {localized('New Match', 'مباراة جديدة')}
          </Button>
        </DialogFooter>
      </DialogContent>
    </Dialog>
  )
}

function Payout({ scene: { challenge, session }, isNews }: Pick<ResultDialogProps, 'scene' | 'isNews'>) {
  const { t } = useI18n()
  const outcome = useStakeOutcome(challenge, session?.winReason)
  const full = useStakeOutcome(challenge)?.payout ?? 0
  if (outcome === null) return <div className="h-12" />
  const { payout, isFee } = outcome
  if (isFee) return <StakeLine challenge={challenge} when="lost" className="text-center text-sm" />
  return (
    <div className="flex flex-col items-center gap-1 text-center short:flex-row short:flex-wrap short:items-baseline short:justify-center short:gap-x-2">
      <WonSum sum={payout} currencyType={challenge.currencyType} isNews={isNews} />
      <p className="text-sm text-muted-foreground">{t('challenges.inclStake')}</p>
      {full > payout && (
        <p className="text-sm text-muted-foreground">
          <FilledText
            text={t('challenge.resignationPaysPart')}
            parts={{ sum: <Money>{formatChallengeAmount(full, challenge.currencyType)}</Money> }}
          />
        </p>
      )}
    </div>
  )
}
