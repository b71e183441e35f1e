import { Swords } from 'lucide-react'
import { Link } from 'wouter'
import { formatChallengeAmount } from '@/challenges/challenge-records'
import { heldWithin, type QuickMatchWish, sliderRange, stakeLimits, stakeSpan } from '@/competition/lobby/quick-match'
import type { StakeMoney } from '@/competition/lobby/use-stake-money'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameTile } from '@/games/art/game-tile'
import type { GameTypeEntry } from '@/games/match/game-type-catalog'
import { Badge } from '@/kit/badge'
import { Button, buttonVariants } from '@/kit/button'
import { Dialog, DialogContent, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { Slider } from '@/kit/slider'

interface QuickMatchDialogProps {
  open: boolean
  onClose: () => void
  gameKey: string
  game: GameTypeEntry
  stake: number
  onStakeChange: (stake: number) => void
  own: StakeMoney
  isBusy: boolean
  onStart: (wish: QuickMatchWish) => void
}

export function QuickMatchDialog({ open, onClose, gameKey, game, stake, onStakeChange, own, isBusy, onStart }: QuickMatchDialogProps) {
  const { t, localized } = useI18n()
  const { policy, inCoins, balance } = own
  const money = (amount: number) => <Money>{formatChallengeAmount(amount, inCoins ? 'project' : 'usd')}</Money>
  const limits = stakeLimits(game)
  const span = stakeSpan(stake)
  const isShort = balance !== undefined && stake > balance
  return (
    <Dialog open={open} onOpenChange={onClose}>
      <DialogContent>
        <DialogHeader>
          <DialogTitle>{t('lobby.quickMatchTitle')}</DialogTitle>
        </DialogHeader>
        <div className="flex items-center gap-3 rounded-lg bg-muted p-3">
          <GameTile game={gameKey} icon={game.icon} color={game.color} />
          <div className="flex min-w-0 flex-col">
            <span className="text-sm font-semibold">{localized(game.name, game.nameAr)}</span>
            <span className="text-xs text-muted-foreground">{t('lobby.findingMatch')}</span>
          </div>
        </div>
        {policy.isError && policy.data === undefined ? (
          <QueryErrorState compact error={policy.error} onRetry={() => void policy.refetch()} />
        ) : (
          <div className="flex flex-col gap-1">
            <div className="flex items-center justify-between gap-2">
              <label htmlFor="quick-match-stake" className="text-sm font-medium">
                {t('lobby.betAmount')}
              </label>
              {policy.data && <Badge className="text-sm font-semibold">{money(stake)}</Badge>}
            </div>
            <Slider
              id="quick-match-stake"
              {...sliderRange(limits)}
              value={stake}
              onValueChange={(value) => onStakeChange(heldWithin(limits, value))}
              aria-valuetext={formatChallengeAmount(stake, inCoins ? 'project' : 'usd')}
              data-testid="slider-quickmatch-bet"
            />
            {isShort && (
              <Notice tone="warning" className="my-2" data-testid="stake-above-balance">
                <FilledText text={t('lobby.stakeAboveBalance')} parts={{ balance: money(balance), stake: money(stake) }} />
              </Notice>
            )}
            {policy.data && !isShort && (
              <p className="text-xs text-muted-foreground">
                <FilledText
                  text={t('lobby.quickMatchCost')}
                  parts={{ least: money(span.min), most: money(span.max), stake: money(stake) }}
                />
              </p>
            )}
          </div>
        )}
        <DialogFooter>
          <Button variant="secondary" onClick={onClose} data-testid="button-cancel-quickmatch">
            {t('common.cancel')}
          </Button>
          {isShort ? (
            <>
              <Link href={`/multiplayer?game=${gameKey}`} className={buttonVariants({ variant: 'secondary' })} data-testid="link-play-free">
                {t('lobby.playForFree')}
              </Link>
              <Link
                href={inCoins ? '/wallet?modal=convert' : '/wallet?modal=deposit'}
                className={buttonVariants()}
                data-testid="link-quickmatch-deposit"
              >
                {t(inCoins ? 'wallet.convertNow' : 'wallet.deposit')}
              </Link>
            </>
          ) : (
            <Button
              loading={isBusy || policy.isLoading}
              disabled={policy.data === undefined}
              onClick={() => onStart({ game: gameKey, stake, inCoins })}
              data-testid="button-start-quickmatch"
            >
              {t('lobby.startMatch')}
            </Button>
          )}
        </DialogFooter>
      </DialogContent>
    </Dialog>
  )
}

/** Shown for a moment between a new table and its page. */
export function SearchingOverlay({ open }: { open: boolean }) {
  const { t } = useI18n()
  return (
    <Dialog open={open} onOpenChange={() => {}} dismissible={false}>
      <DialogContent showClose={false} className="items-center py-10 text-center">
        <span className="relative mb-4 flex size-20 items-center justify-center" aria-hidden>
          <span className="absolute inset-0 rounded-full border-2 border-primary/40 motion-safe:animate-ping" />
          <span className="absolute inset-2 rounded-full border-2 border-primary/60 motion-safe:animate-pulse" />
          <Swords className="size-8 text-primary-text" />
        </span>
        <DialogTitle>{t('lobby.searchingOpponent')}</DialogTitle>
        <p className="text-sm text-muted-foreground">{t('lobby.pleaseWait')}</p>
      </DialogContent>
    </Dialog>
  )
}
