import { Flag, Handshake, type LucideIcon, Trophy } from 'lucide-react'
import { useLocation } from 'wouter'
import { formatChallengeAmount } from '@/challenges/challenge-records'
import { StakeLine } from '@/challenges/stake-line'
import { useOwnSum } from '@/challenges/use-own-sum'
import { useStakeOutcome } from '@/challenges/use-stake-outcome'
import { wholeCents } from '@/core/money/money'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { reasonText } from '@/games/match/end-reason'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Dialog, DialogContent, DialogDescription } from '@/kit/dialog'
import { Money } from '@/kit/money'
import { Celebration } from '@/matches/play/celebration'
import { WonSum } from '@/matches/play/won-sum'
import type { ChallengeOutcome } from '@/matches/room/match-result'
import type { PlayScene } from '@/matches/table/play-scene'
import { ResultFooter, ResultHeader, resultStyle } from '@/matches/table/result-header'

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

/** Known only to players who saw the end: after a reload, the room no longer tells who resigned. */
const hasPartnerResigned = ({ room, seats }: PlayScene, outcome: ChallengeOutcome) =>
  outcome === 'lost' && seats.length === 4 && room.end?.reason === 'resignation' && !room.hasResigned

/** These tables have confetti of their own. */
const CARD_TABLES = ['tarneeb', 'baloot']

interface ResultDialogProps {
  scene: PlayScene
  outcome: ChallengeOutcome
  /** False for the result of an old match. */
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
    // "Back" leads to the challenges too.
    <Dialog open onOpenChange={leave} dismissible="deliberately">
      {outcome === 'won' && isNews && !CARD_TABLES.includes(scene.challenge.gameType) && <Celebration />}
      <DialogContent
        showClose={false}
        dimsPage={false}
        // Beside a chess board there is less room than the side column of the other games.
        className={cn(resultStyle, scene.challenge.gameType === 'chess' && 'lg:max-w-72')}
        data-testid="match-result"
      >
        <ResultHeader icon={Icon} mark={mark} title={localized(...title)}>
          {reason && <DialogDescription>{reason}</DialogDescription>}
        </ResultHeader>
        {outcome === 'won' && scene.challenge.betAmount > 0 && <Payout scene={scene} isNews={isNews} />}
        {(outcome === 'lost' || outcome === 'draw') && (
          <div className="text-center text-sm">
            <StakeLine
              challenge={scene.challenge}
              when={outcome === 'lost' ? 'lost' : 'drawn'}
              winReason={scene.session?.winReason}
            />
            <PlatformShare scene={scene} />
          </div>
        )}
        <ResultFooter className="short:flex-row lg:flex-col-reverse sideways:flex-col-reverse">
          <Button variant="secondary" onClick={leave} data-testid="button-back-to-challenges">
            {localized('Back to Challenges', 'العودة للتحديات')}
          </Button>
          <Button onClick={leave} data-testid="button-new-match">
            {localized('New Match', 'مباراة جديدة')}
          </Button>
        </ResultFooter>
      </DialogContent>
    </Dialog>
  )
}

function Payout({ scene: { challenge, session }, isNews }: Pick<ResultDialogProps, 'scene' | 'isNews'>) {
  const { t } = useI18n()
  const outcome = useStakeOutcome(challenge, session?.winReason)
  const ownSum = useOwnSum(challenge.currencyType)
  if (outcome === null) return <div className="h-12" />
  const { payout, isFee } = outcome
  if (isFee) return <StakeLine challenge={challenge} when="lost" className="text-center text-sm" />
  const own = ownSum(payout)
  return (
    <div className="flex flex-col items-center gap-1 text-center short:flex-row short:flex-wrap short:items-baseline short:justify-center short:gap-x-2">
      <WonSum sum={payout} currencyType={challenge.currencyType} isNews={isNews} />
      <p className="text-sm text-muted-foreground">
        {own && <Money>{own}</Money>} {t('challenges.inclStake')}
      </p>
      <PlatformShare scene={{ challenge, session }} />
    </div>
  )
}

/** What the platform keeps after a resignation. */
function PlatformShare({ scene: { challenge, session } }: { scene: Pick<PlayScene, 'challenge' | 'session'> }) {
  const { t } = useI18n()
  const outcome = useStakeOutcome(challenge, 'resignation')
  if (session?.winReason !== 'resignation' || outcome === null || outcome.isFee || challenge.betAmount <= 0) return null
  const { betAmount, requiredPlayers, currencyType } = challenge
  const kept = wholeCents((betAmount * 2 - outcome.payout - outcome.back) * (requiredPlayers / 2))
  return (
    <p className="text-sm text-muted-foreground">
      <FilledText
        text={t('challenge.platformKeeps')}
        parts={{ fee: <Money>{formatChallengeAmount(kept, currencyType)}</Money> }}
      />
    </p>
  )
}
