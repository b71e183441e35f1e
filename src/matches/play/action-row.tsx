import { Flag, Handshake } from 'lucide-react'
import { useState } from 'react'
import { type Challenge, formatChallengeAmount } from '@/challenges/challenge-records'
import { StakeLine } from '@/challenges/stake-line'
import { useStakeOutcome } from '@/challenges/use-stake-outcome'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { leavesFocusToBoard } from '@/games/match/focus-board'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'
import type { ChallengeMatch } from '@/matches/play/use-challenge-match'
import type { PlayScene } from '@/matches/table/play-scene'

interface ActionRowProps {
  scene: PlayScene
  match: Pick<ChallengeMatch, 'resign' | 'offerDraw' | 'answerDraw'>
}

const endsInDraws = (gameType: string) => gameType === 'chess' || gameType === 'backgammon'

/** Resigning, and offering or answering a draw. */
export function ActionRow({ scene, match }: ActionRowProps) {
  const { t } = useI18n()
  const { drawOfferedBy } = scene.room
  const isAsked = drawOfferedBy !== null && drawOfferedBy !== scene.userId
  if (!scene.canAct || !scene.isPlaying) return null
  return (
    <div className={cn('flex min-h-12 flex-wrap items-center gap-2 sideways:*:px-3', endsInDraws(scene.challenge.gameType) && 'max-sm:pe-14')}>
      <ResignButton challenge={scene.challenge} onResign={match.resign} isShort={isAsked} />
      {drawOfferedBy === null && endsInDraws(scene.challenge.gameType) && (
        <Button ref={leavesFocusToBoard} variant="secondary" data-testid="button-offer-draw" onClick={match.offerDraw}>
          <Handshake aria-hidden />
          {t('challenge.offerDraw')}
        </Button>
      )}
      {drawOfferedBy === scene.userId && (
        <Badge variant="secondary" className="animate-pulse">
          {t('challenge.waitingResponse')}
        </Badge>
      )}
      {isAsked && (
        <div ref={leavesFocusToBoard} className="flex flex-wrap items-center gap-2">
          <Badge variant="info">{t('challenge.drawOffer')}</Badge>
          <Button data-testid="button-accept-draw" onClick={() => match.answerDraw(true)}>
            {t('challenge.accept')}
          </Button>
          <Button variant="secondary" data-testid="button-decline-draw" onClick={() => match.answerDraw(false)}>
            {t('challenge.decline')}
          </Button>
        </div>
      )}
      {drawOfferedBy !== null && <DrawReturns challenge={scene.challenge} />}
    </div>
  )
}

/** What both players get from a draw. */
function DrawReturns({ challenge }: { challenge: Challenge }) {
  const { t } = useI18n()
  const outcome = useStakeOutcome(challenge)
  if (challenge.betAmount <= 0 || outcome === null || outcome.isFee) return null
  return (
    <p className="text-sm text-muted-foreground">
      <FilledText
        text={t('challenge.drawReturns')}
        parts={{ stake: <Money>{formatChallengeAmount(challenge.betAmount, challenge.currencyType)}</Money> }}
      />
    </p>
  )
}

interface ResignButtonProps {
  challenge: Challenge
  onResign: () => void
  /** On phones without its word, to make room for the answers to an offered draw. */
  isShort?: boolean
  className?: string
}

export function ResignButton({ challenge, onResign, isShort = false, className }: ResignButtonProps) {
  const { t, localized } = useI18n()
  const [isAsking, setAsking] = useState(false)
  const isPartReturned = Boolean(useStakeOutcome(challenge, 'resignation')?.back)
  const confirm = () => {
    setAsking(false)
    onResign()
  }
  return (
    <>
      <Button variant="destructive" className={className} data-testid="button-resign" onClick={() => setAsking(true)}>
        <Flag aria-hidden />
        <span className={cn(isShort && 'max-sm:sr-only')}>{t('challenge.resign')}</span>
      </Button>
      <ConfirmDialog
        open={isAsking}
        title={localized('Confirm Resignation', 'تأكيد الاستسلام')}
        description={
          <>
            {isPartReturned
              ? t('challenge.resignPartly')
              : localized(
                  'Are you sure you want to resign? You will lose the match and your entry.',
                  'هل أنت متأكد من الاستسلام؟ ستخسر المباراة والتحدي.',
                )}{' '}
            {challenge.requiredPlayers === 4 && t('challenge.partnerLosesToo')}
            <StakeLine challenge={challenge} when="resigning" className="mt-2 text-foreground" />
          </>
        }
        variant="destructive"
        confirmLabel={localized('Resign', 'استسلام')}
        cancelLabel={localized('Cancel', 'إلغاء')}
        onConfirm={confirm}
        onCancel={() => setAsking(false)}
        confirmTestId="button-confirm-resign"
        cancelTestId="button-cancel-resign"
      />
    </>
  )
}
