/*
 * Draws a small card, fixed to a corner of the page, in which a player types an amount in dollars
 * and converts it to coins. The card keeps no state of the purchase: amount, progress and balance
 * live in `conversion`, which the match page also hands to its conversion dialogs. Closing is left
 * to the caller through `onClose`.
 */
import { X } from 'lucide-react'
import { ConvertedSum } from '@/challenges/conversion/conversion-sum-row'
import { WhileCoinsAreSold } from '@/challenges/conversion/while-coins-are-sold'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { useNumberInput } from '@/core/parts/use-number-input'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Input } from '@/kit/input'
import type { ChallengeMatch } from '@/matches/play/use-challenge-match'

/** Offers to buy coins after a refusal that didn't tell how many are missing. */
export function ConversionCard({ conversion, onClose }: { conversion: ChallengeMatch['conversion']; onClose: () => void }) {
  const { localized } = useI18n()
  // The field reads and writes the amount in `conversion`. That is why `convert()` below is called
  // without an argument, and why the click handler is wrapped: passed on directly, it would
  // receive the click event as its first argument.
  const input = useNumberInput({ value: conversion.amount, onValueChange: conversion.setAmount })
  // Used twice, as the visible heading and as the section's label for screen readers.
  const title = localized('Project currency required', 'مطلوب عملة المشروع')
  // An unknown balance shows a dash, so that it can't be mistaken for a balance of 0, which is
  // shown as an amount. The card sits above the tab bar on narrow screens and moves down to the
  // edge from `md` on.
  return (
    <section
      aria-label={title}
      className="animate-enter fixed end-4 bottom-[calc(var(--tab-bar)+1.25rem)] z-40 flex w-80 max-w-[calc(100vw-2rem)] flex-col gap-3 rounded-lg border bg-popover p-4 text-popover-foreground shadow-xl shadow-black/30 md:bottom-4"
      data-testid="project-currency-card"
    >
      <div className="flex items-start gap-2">
        <div className="flex min-w-0 flex-1 flex-col gap-1">
          <h2 className="text-base font-semibold">{title}</h2>
          <p className="text-sm text-muted-foreground">
            {localized('Convert quickly to continue gameplay and gifting.', 'حوّل رصيداً سريعاً للمتابعة داخل المباراة والهدايا.')}
          </p>
        </div>
        <Button variant="ghost" size="icon-sm" aria-label={localized('Close', 'إغلاق')} onClick={onClose} className="-me-2 -mt-1">
          <X />
        </Button>
      </div>
      <WhileCoinsAreSold conversion={conversion}>
        <div className="flex gap-2">
          <Input
            {...input}
            aria-label={localized('Conversion Amount (USD)', 'مبلغ التحويل (USD)')}
            data-testid="input-card-convert-amount"
          />
          <Button
            loading={conversion.isConverting}
            disabled={!conversion.canConvert}
            onClick={() => conversion.convert()}
            data-testid="button-card-convert"
          >
            {localized('Convert', 'تحويل')} <ConvertedSum conversion={conversion} />
          </Button>
        </div>
      </WhileCoinsAreSold>
      <p className="text-sm text-muted-foreground">
        {localized('Current balance:', 'رصيدك الحالي:')}{' '}
        {conversion.coinBalance === undefined ? '–' : <ProjectCurrencyAmount amount={conversion.coinBalance} />}
      </p>
    </section>
  )
}
