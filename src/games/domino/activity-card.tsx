/*
 * Lists the domino timeline in the order given, in a card whose header counts the entries. An
 * empty timeline shows a line of text instead of rows. The `m` elements animate only below a
 * LazyMotion provider, so the card needs one above it.
 */
import { History } from 'lucide-react'
import * as m from 'motion/react-m'
import { useI18n } from '@/core/translation/i18n-provider'
import type { DominoTimelineEntry } from '@/games/domino/domino-summaries'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'

export function ActivityCard({ timeline }: { timeline: readonly DominoTimelineEntry[] }) {
  const { t } = useI18n()
  // Rows are keyed by id, so those already shown keep their elements and only new ones play the
  // entrance. Each starts 0.03 seconds after the one above: the fourth waits 0.09. An entry
  // without a move number counts as 0 and gets no badge.
  return (
    <Card>
      <CardHeader className="flex-row items-center justify-between">
        <CardTitle>{t('domino.recentActivity')}</CardTitle>
        <Badge variant="secondary" className="tabular">
          {timeline.length}
        </Badge>
      </CardHeader>
      <CardContent className="text-sm">
        {timeline.length === 0 && <p className="text-muted-foreground">{t('domino.lastMove')}</p>}
        <ul className="flex flex-col gap-2">
          {timeline.map(({ id, text, moveNumber = 0 }, index) => (
            <m.li
              key={id}
              initial={{ opacity: 0, x: -6 }}
              animate={{ opacity: 1, x: 0 }}
              transition={{ duration: 0.2, delay: 0.03 * index }}
              className="flex items-center justify-between gap-2"
            >
              {text}
              {moveNumber > 0 && (
                <Badge variant="outline" className="tabular">
                  <History aria-hidden />
                  {moveNumber}
                </Badge>
              )}
            </m.li>
          ))}
        </ul>
      </CardContent>
    </Card>
  )
}
