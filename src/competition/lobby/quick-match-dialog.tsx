import { Swords } from 'lucide-react'
import { Link } from 'wouter'
import { playGiftPolicyQuery } from '@/challenges/challenge-reads'
import { type Challenge, formatChallengeAmount } from '@/challenges/challenge-records'
import { StakeLine } from '@/challenges/stake-line'
import { useStakeTerms } from '@/challenges/use-stake-terms'
import { findTable, heldWithin, sliderRange, stakeLimits, stakeSpan } from '@/competition/lobby/quick-match'
import type { useLobbyEntry } from '@/competition/lobby/use-lobby-entry'
import type { StakeMoney } from '@/competition/lobby/use-stake-money'
import { useTerms } from '@/core/actions/use-terms'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/parts/query-error-state'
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
import { useHeldRows } from '@/kit/use-held-rows'

interface QuickMatchDialogProps {
  open: boolean
  onClose: () => void
  gameKey: string
  game: GameTypeEntry
  stake: number
  onStakeChange: (stake: number) => void
  available: readonly Challenge[]
  own: StakeMoney
  /** The tables or the money are still being read. */
  isAwaited: boolean
  isEntering: boolean
  onStart: ReturnType<typeof useLobbyEntry>['enter']
}

/** Can't be closed while a match is being joined or created. */
export function QuickMatchDialog({ open, ...props }: QuickMatchDialogProps) {
  return (
    <Dialog open={open} onOpenChange={props.onClose} dismissible={!props.isEntering}>
      <DialogContent showClose={!props.isEntering}>
        <QuickMatchForm {...props} />
      </DialogContent>
    </Dialog>
  )
}

function QuickMatchForm({ onClose, gameKey, game, stake, onStakeChange, available, own, ...props }: Omit<QuickMatchDialogProps, 'open'>) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const { policy, inCoins, balance } = own
  const currencyType = inCoins ? 'project' : 'usd'
  const money = (amount: number) => <Money>{formatChallengeAmount(amount, currencyType)}</Money>
  const limits = stakeLimits(game)
  const span = stakeSpan(stake)
  const wish = { game: gameKey, stake, inCoins }
  // The offered table stays the same while the player reads, unless somebody else takes it.
  const { rows, list } = useHeldRows(available, ({ id }) => id)
  const table = findTable(rows.filter((row) => available.includes(row)), user?.id, wish, balance)
  const match = table ?? { gameType: gameKey, betAmount: stake, currencyType, opponentType: 'random' }
  const isShort = balance !== undefined && match.betAmount > balance
  const currency = useTerms(playGiftPolicyQuery, (now) => now?.projectOnly, t('challenges.termsChanged'))
  const stakeTerms = useStakeTerms(match)
  return (
    <div ref={list} className="contents">
      <DialogHeader>
        <DialogTitle>{t('lobby.quickMatchTitle')}</DialogTitle>
      </DialogHeader>
      <div className="flex items-center gap-3 rounded-lg bg-muted p-3">
        <GameTile game={gameKey} icon={game.icon} color={game.color} />
        <div className="flex min-w-0 flex-col">
          <span className="text-sm font-semibold">{localized(game.name, game.nameAr)}</span>
          <span className="text-xs text-muted-foreground">{t(props.isEntering ? 'lobby.findingMatch' : 'multiplayer.randomMatchDesc')}</span>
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
            disabled={props.isEntering}
            onValueChange={(value) => onStakeChange(heldWithin(limits, value))}
            aria-valuetext={formatChallengeAmount(stake, currencyType)}
            data-testid="slider-quickmatch-bet"
          />
          {isShort && (
            <Notice tone="warning" className="my-2" data-testid="stake-above-balance">
              <p>
                <FilledText text={t('lobby.stakeAboveBalance')} parts={{ balance: money(balance), stake: money(stake) }} />
              </p>
              <Link
                href={`/multiplayer?game=${gameKey}`}
                className={buttonVariants({ variant: 'secondary', size: 'sm', className: 'mt-2' })}
                data-testid="link-play-free"
              >
                {t('lobby.playForFree')}
              </Link>
            </Notice>
          )}
          {policy.data && (
            <>
              <StakeLine challenge={match} when="before" className="text-sm" />
              <p className="text-xs text-muted-foreground">
                <FilledText
                  text={t('lobby.quickMatchCost')}
                  parts={{ least: money(span.min), most: money(span.max), stake: money(stake) }}
                />
              </p>
            </>
          )}
        </div>
      )}
      <DialogFooter>
        <Button variant="secondary" disabled={props.isEntering} onClick={onClose} data-testid="button-cancel-quickmatch">
          {t('common.cancel')}
        </Button>
        <Button
          // Another stake or table makes it a new button: a second tap must not accept a match that has just changed.
          key={`${stake} ${table?.id}`}
          loading={props.isEntering || props.isAwaited}
          disabled={policy.data === undefined}
          onClick={() => props.onStart({ table: table?.id, wish, terms: [currency, ...stakeTerms] })}
          data-testid="button-start-quickmatch"
        >
          {t('lobby.startMatch')} {policy.data && money(match.betAmount)}
        </Button>
      </DialogFooter>
    </div>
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
