import type { ChallengeSupport } from '@/challenges/challenge-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Card, CardHeader, CardTitle } from '@/kit/card'
import { Money } from '@/kit/money'
import { ListRow } from '@/kit/page'
import { ScrollArea } from '@/kit/scroll-area'

interface CurrentSupportsProps {
  supports: readonly ChallengeSupport[]
  moneyText: (amount: number) => string
}

/** Who has backed whom, and what it would pay. */
export function CurrentSupports({ supports, moneyText }: CurrentSupportsProps) {
  const { localized } = useI18n()
  if (supports.length === 0) return null
  const title = localized('Current Supports', 'الدعم الحالي')
  return (
    <Card className="overflow-hidden pb-0 sm:pb-0">
      <CardHeader className="flex-row items-center gap-2">
        <CardTitle>{title}</CardTitle>
        <Badge variant="secondary" className="tabular">
          {supports.length}
        </Badge>
      </CardHeader>
      <ScrollArea aria-label={title} className="max-h-72 divide-y border-t">
        {supports.map(({ id, supporterName, supporterAvatar, playerName, amount, potentialWinnings }) => (
          <ListRow
            key={id}
            media={<Avatar src={supporterAvatar} name={supporterName || '?'} />}
            title={<span dir="auto">{supporterName}</span>}
            description={
              <>
                {localized('supports', 'يدعم')} <bdi>{playerName}</bdi>
              </>
            }
            end={
              <span className="flex flex-col items-end">
                <Money className="text-sm font-semibold">{moneyText(amount)}</Money>
                <Money className="text-xs text-success">→ {moneyText(potentialWinnings)}</Money>
              </span>
            }
            data-testid={`support-entry-${id}`}
          />
        ))}
      </ScrollArea>
    </Card>
  )
}
