import { useQuery } from '@tanstack/react-query'
import { Check } from 'lucide-react'
import { useState } from 'react'
import { challengeGamesQuery, gameIcon } from '@/challenges/challenge-games'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Dialog, DialogContent, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'

interface GameFilterDialogProps {
  open: boolean
  /** Ids of the games that are filtered for now. */
  applied: readonly string[]
  onApply: (games: readonly string[]) => void
  onOpenChange: (open: boolean) => void
}

export function GameFilterDialog({ open, onOpenChange, ...filter }: GameFilterDialogProps) {
  return (
    <Dialog open={open} onOpenChange={onOpenChange}>
      <DialogContent>
        <GamePicker onClose={() => onOpenChange(false)} {...filter} />
      </DialogContent>
    </Dialog>
  )
}

/** Mounted with every opening, so that a cancelled choice is forgotten. */
function GamePicker({ applied, onApply, onClose }: Pick<GameFilterDialogProps, 'applied' | 'onApply'> & { onClose: () => void }) {
  const { t, localized } = useI18n()
  const { data: games = [], isLoading } = useQuery(challengeGamesQuery)
  const [picked, setPicked] = useState(applied)
  const toggle = (id: string) => setPicked(picked.includes(id) ? picked.filter((other) => other !== id) : [...picked, id])
  return (
    <>
      <DialogHeader>
        <DialogTitle>{t('challenges.filterByGame')}</DialogTitle>
        <div className="flex min-h-9 items-center justify-between gap-2 text-sm text-muted-foreground">
          <span>
            {picked.length > 0 ? `${picked.length}${localized(' selected', ' محدد')}` : localized('Select games', 'اختر الألعاب')}
          </span>
          {picked.length > 0 && (
            <Button variant="ghost" size="sm" onClick={() => setPicked([])}>
              {t('challenges.clearFilter')}
            </Button>
          )}
        </div>
      </DialogHeader>
      {isLoading && <p className="text-sm text-muted-foreground">{t('common.loading')}</p>}
      <div className="grid gap-2 min-[20rem]:grid-cols-2">
        {games.map(({ id, name, type }) => {
          const isPicked = picked.includes(id)
          const Icon = isPicked ? Check : gameIcon(type)
          return (
            <Button
              key={id}
              variant="outline"
              aria-pressed={isPicked}
              onClick={() => toggle(id)}
              className={cn(
                'justify-start gap-1.5 px-2.5 text-start',
                isPicked && 'border-primary bg-primary/15 text-primary-text',
              )}
              data-testid={`button-filter-${type}`}
            >
              <Icon aria-hidden />
              <span className="min-w-0 wrap-anywhere">{name}</span>
            </Button>
          )
        })}
      </div>
      <DialogFooter>
        <Button variant="secondary" onClick={onClose}>
          {t('common.cancel')}
        </Button>
        <Button
          onClick={() => {
            onApply(picked)
            onClose()
          }}
        >
          {t('common.confirm')}
          {picked.length > 0 && ` (${picked.length})`}
        </Button>
      </DialogFooter>
    </>
  )
}
