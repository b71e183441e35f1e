import { Award, RotateCw, SlidersHorizontal, Star } from 'lucide-react'
import { numberIn } from '@/core/helpers/typed-number'
import { useNumberInput } from '@/core/parts/use-number-input'
import { useNumberTrouble } from '@/core/parts/use-number-reading'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card } from '@/kit/card'
import { FilterBar } from '@/kit/filter-bar'
import { Input } from '@/kit/input'
import { Select } from '@/kit/select'
import { Switch } from '@/kit/switch'
import { tints } from '@/kit/tints'
import { ALL, type narrowOffers, type OfferFilters } from '@/trading/offers/offer-filters'
import { OptionName } from '@/trading/offers/offer-parts'
import { useTradingTexts } from '@/trading/trading-texts'

interface MarketFiltersProps {
  filters: OfferFilters
  onChange: (part: Partial<OfferFilters>) => void
  choices: Pick<ReturnType<typeof narrowOffers>, 'countries' | 'currencies' | 'methods'>
  isRefreshing: boolean
  onRefresh: () => void
}

export function MarketFilters({ filters, onChange, choices, isRefreshing, onRefresh }: MarketFiltersProps) {
  const { t } = useI18n()
  const { reading } = useTradingTexts()
  const numberTrouble = useNumberTrouble()
  const amount = useNumberInput({ value: filters.amount, onValueChange: (text) => onChange({ amount: text }), reading })
  const isUnreadable = filters.amount.trim() !== '' && numberIn(filters.amount) === undefined
  const named = (names: readonly string[]) => names.map((name) => ({ value: name, label: name }))
  return (
    <Card className="gap-2 px-4 py-3 sm:px-5 sm:py-4">
      <div className="flex items-center gap-2">
        <SlidersHorizontal className="size-4 text-muted-foreground" aria-hidden />
        <h2 className="text-base font-semibold">{t('p2p.marketplace')}</h2>
        <Badge variant="secondary">{t('p2p.filters')}</Badge>
      </div>
      <FilterBar aria-label={t('p2p.filters')} className={fadedEnd}>
        <ChoiceFilter
          label={t('p2p.type')}
          value={filters.type}
          options={[
            { value: 'buy', label: t('p2p.buy') },
            { value: 'sell', label: t('p2p.sell') },
          ]}
          onValueChange={(type) => onChange({ type: type === 'buy' || type === 'sell' ? type : ALL })}
          testId="select-type-filter"
        />
        <ChoiceFilter
          label={t('p2p.country')}
          value={filters.country}
          options={choices.countries.map(({ key, label }) => ({ value: key, label }))}
          onValueChange={(country) => onChange({ country })}
          testId="select-country-filter"
        />
        <ChoiceFilter
          label={t('p2p.currency')}
          value={filters.currency}
          options={named(choices.currencies)}
          onValueChange={(currency) => onChange({ currency })}
          testId="select-currency-filter"
        />
        <ChoiceFilter
          label={t('p2p.paymentMethod')}
          value={filters.method}
          options={named(choices.methods)}
          onValueChange={(method) => onChange({ method })}
          testId="select-payment-filter"
        />
      </FilterBar>
      <FilterBar aria-label={t('common.filter')} className={fadedEnd}>
        <Input
          {...amount}
          placeholder={t('common.amount')}
          aria-label={t('common.amount')}
          aria-invalid={isUnreadable}
          aria-describedby={isUnreadable ? 'amount-filter-trouble' : undefined}
          className="tabular w-28 shrink-0"
          data-testid="input-amount-filter"
        />
        <Select
          aria-label={t('p2p.price')}
          value={filters.price}
          options={[
            { value: 'none', label: t('p2p.price') },
            { value: 'asc', label: `${t('p2p.price')} ↑` },
            { value: 'desc', label: `${t('p2p.price')} ↓` },
          ]}
          onValueChange={(price) => onChange({ price: price === 'asc' || price === 'desc' ? price : 'none' })}
          triggerTestId="select-price-sort"
          className={filterStyle}
        />
        <label className="flex h-11 shrink-0 cursor-pointer items-center gap-2 px-1 text-sm">
          <Switch
            checked={filters.isTopRated}
            onCheckedChange={(isTopRated) => onChange({ isTopRated })}
            data-testid="switch-top-rated-filter"
          />
          {t('p2p.topRatedOnly')}
          <Award className={`size-4 ${tints.amber.text}`} aria-hidden />
          <Star className={`size-4 fill-current ${tints.amber.text}`} aria-hidden />
        </label>
        <Button variant="outline" loading={isRefreshing} onClick={onRefresh} data-testid="button-refresh-offers">
          <RotateCw aria-hidden />
          {t('common.filter')}
        </Button>
      </FilterBar>
      {isUnreadable && (
        <p id="amount-filter-trouble" className="text-sm text-destructive-text">
          {numberTrouble(filters.amount, reading.decimals)}
        </p>
      )}
    </Card>
  )
}

const filterStyle = 'w-auto max-w-56 shrink-0'

/** Shows on phones that the line goes on. Its last filter scrolls clear of the fade. */
const fadedEnd =
  'max-sm:pe-12 max-sm:scroll-pe-12 max-sm:ltr:mask-l-from-[calc(100%-1rem)] max-sm:ltr:mask-r-from-[calc(100%-3rem)] max-sm:rtl:mask-l-from-[calc(100%-3rem)] max-sm:rtl:mask-r-from-[calc(100%-1rem)]'

interface ChoiceFilterProps {
  label: string
  value: string
  options: { value: string; label: string }[]
  onValueChange: (value: string) => void
  testId: string
}

/** Four times "All" in a row would say nothing, so the closed field names what it filters. */
function ChoiceFilter({ label, value, options, onValueChange, testId }: ChoiceFilterProps) {
  const { t } = useI18n()
  return (
    <Select
      aria-label={label}
      value={value === ALL ? '' : value}
      placeholder={`${label}: ${t('p2p.all')}`}
      options={[
        { value: ALL, label: t('p2p.all') },
        ...options.map((option) => ({ ...option, label: <OptionName>{option.label}</OptionName> })),
      ]}
      onValueChange={onValueChange}
      triggerTestId={testId}
      className={filterStyle}
    />
  )
}
