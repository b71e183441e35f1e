/*
 * Shows the player's money on the home page: the balance with a button to hide it, and four
 * running totals. Both parts ask the same hook whether amounts are hidden and format them for the
 * home locale, but only the balance card offers the switch. While amounts are hidden, asterisks
 * replace them before rendering, so the numbers are not in the page at all.
 */
import { ArrowDownLeft, ArrowUpRight, Eye, EyeOff, type LucideIcon, Swords, Trophy } from 'lucide-react'
import { useBalanceText } from '@/core/money/use-balance-text'
import { FigureGrid } from '@/competition/home/figure-grid'
import { homeLocale } from '@/competition/home/home-locale'
import { useHiddenBalance } from '@/core/money/hidden-balance'
import type { User } from '@/core/session/user'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { cn } from '@/kit/cn'
import { AmountHeadline, Money } from '@/kit/money'

/** Longer sums would break in two on a phone. */
const LONG_SUM = 10

/**
 * The length is taken from the finished text, with separators and currency signs, so 11 characters
 * or more get the smaller type on narrow screens. The mask has 6 and keeps the large one.
 */
export function BalanceCard({ user }: { user: User | null }) {
  const { t, language } = useI18n()
  const { isHidden, toggle } = useHiddenBalance()
  const text = useBalanceText(homeLocale(language))
  const balance = isHidden ? '******' : text(user?.balance)
  return (
    <Card>
      <CardContent className="flex items-center justify-between gap-2">
        <AmountHeadline
          label={t('common.balance')}
          amount={
            <span className={cn(balance.length > LONG_SUM && 'max-sm:text-xl')} data-testid="text-dashboard-balance">
              {balance}
            </span>
          }
        />
        <Button
          variant="ghost"
          size="icon"
          onClick={toggle}
          aria-label={t(isHidden ? 'dashboard.showBalance' : 'dashboard.hideBalance')}
          className="-me-2 text-muted-foreground"
          data-testid="button-toggle-dashboard-balance"
        >
          {isHidden ? <EyeOff /> : <Eye />}
        </Button>
      </CardContent>
    </Card>
  )
}

/**
 * Restricts the table below to these four fields, so a misspelt one does not compile. A further
 * total has to be added here and in the table.
 */
type Total = 'totalDeposited' | 'totalWithdrawn' | 'totalWagered' | 'totalWon'

/**
 * The figures are handed to the grid in this order.
 */
const totals: { field: Total; label: TranslationKey; icon: LucideIcon; testId: string }[] = [
  { field: 'totalDeposited', label: 'dashboard.deposited', icon: ArrowDownLeft, testId: 'text-total-deposited' },
  { field: 'totalWithdrawn', label: 'dashboard.withdrawn', icon: ArrowUpRight, testId: 'text-total-withdrawn' },
  { field: 'totalWagered', label: 'dashboard.wagered', icon: Swords, testId: 'text-total-wagered' },
  { field: 'totalWon', label: 'dashboard.won', icon: Trophy, testId: 'text-total-won' },
]

/**
 * The mask has the same length for every total, so it gives no hint of how large a sum is. Normal
 * white space lets a long amount wrap inside its cell. The translated labels are looked up at each
 * render, because the table holds only their keys and is built once, outside any component.
 */
export function AccountSummary({ user, className }: { user: User | null; className?: string }) {
  const { t, language } = useI18n()
  const { isHidden } = useHiddenBalance()
  const text = useBalanceText(homeLocale(language))
  return (
    <FigureGrid
      title={t('dashboard.accountSummary')}
      className={className}
      figures={totals.map(({ field, label, icon, testId }) => ({
        label: t(label),
        icon,
        value: (
          <Money className="whitespace-normal" data-testid={testId}>
            {isHidden ? '***' : text(user?.[field])}
          </Money>
        ),
      }))}
    />
  )
}
