import { Eye, Flag, History, Layers, Volume2, VolumeX } from 'lucide-react'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { SuitMark } from '@/games/cards/suit-mark'
import { CountdownBadge } from '@/games/tarneeb/countdown-badge'
import { contractProgress } from '@/games/tarneeb/tarneeb-rules'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Tooltip } from '@/kit/tooltip'

export function GameBadges({ table }: { table: TarneebTable }) {
  const { localized } = useI18n()
  const { round, targetScore, trumpSuit, phase } = table
  return (
    <div className="flex flex-wrap items-center gap-1">
      <Badge variant="secondary" className="tabular">
        R{round} • {targetScore}pt
      </Badge>
      {trumpSuit && (
        <Badge variant="secondary">
          {localized('Trump', 'الحكم')}
          <SuitMark suit={trumpSuit} />
        </Badge>
      )}
      {phase === 'playing' && <ContractBadge table={table} />}
    </div>
  )
}

function ContractBadge({ table }: { table: TarneebTable }) {
  const { localized } = useI18n()
  const contract = contractProgress(table)
  if (contract === null) return null
  const { bid, team, needed, neededToSet } = contract
  const isOurs = team === table.myTeam
  const border = bid === 13 ? 'border-[#c58bff]' : isOurs ? 'border-(--own-team)' : 'border-(--other-team)'
  return (
    <>
      <Badge variant="outline" className={cn('tabular', border)}>
        {localized('Bid', 'الطلب')}: {bid}
        {bid === 13 && ' 👑'} {needed > 0 ? `(${localized('need', 'باقي')} ${needed})` : '✓'}
      </Badge>
      {neededToSet > 0 && (
        <span className="tabular px-1 text-xs text-muted-foreground">
          {isOurs ? localized('def', 'دفاع') : localized('set', 'إسقاط')}: {neededToSet}
        </span>
      )}
    </>
  )
}

export type TableView = 'last-trick' | 'history' | 'played' | 'high-cards'

interface TableToolsProps {
  phase: TarneebTable['phase']
  secondsLeft: number
  /** The views that have something to show. */
  views: Readonly<Record<Exclude<TableView, 'last-trick'>, boolean>>
  onToggle: (view: TableView) => void
  isSoundOn: boolean
  onToggleSound: () => void
  /** Absent where the viewer can't resign. */
  onResign?: () => void
}

export function TableTools(props: TableToolsProps) {
  const { phase, secondsLeft, views, onToggle, isSoundOn, onToggleSound, onResign } = props
  const { localized } = useI18n()
  return (
    <div className="ms-auto flex items-center">
      {views['high-cards'] && (
        <ToolButton label={localized('High cards remaining', 'الأوراق العالية المتبقية')} onClick={() => onToggle('high-cards')}>
          <Eye />
        </ToolButton>
      )}
      {views.played && (
        <ToolButton label={localized('Played cards', 'الأوراق الملعوبة')} onClick={() => onToggle('played')}>
          <Layers />
        </ToolButton>
      )}
      {views.history && (
        <ToolButton label={localized('Round history', 'سجل الجولات')} onClick={() => onToggle('history')}>
          <History />
        </ToolButton>
      )}
      {phase !== 'finished' && secondsLeft <= 30 && <CountdownBadge seconds={secondsLeft} />}
      <ToolButton label={localized('Toggle sound', 'تبديل الصوت')} isPressed={isSoundOn} onClick={onToggleSound}>
        {isSoundOn ? <Volume2 /> : <VolumeX />}
      </ToolButton>
      {onResign && (
        <ToolButton label={localized('Resign', 'انسحاب')} onClick={onResign}>
          <Flag />
        </ToolButton>
      )}
    </div>
  )
}

interface ToolButtonProps {
  label: string
  isPressed?: boolean
  onClick: () => void
  children: ReactNode
}

function ToolButton({ label, isPressed, onClick, children }: ToolButtonProps) {
  return (
    <Tooltip label={label}>
      <Button variant="ghost" size="icon-sm" aria-label={label} aria-pressed={isPressed} onClick={onClick}>
        {children}
      </Button>
    </Tooltip>
  )
}
