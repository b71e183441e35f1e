import { Eye, Flag, History, Layers, Volume2, VolumeX } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { useI18n } from '@/core/translation/i18n-provider'
import { SuitMark } from '@/games/cards/suit-mark'
import { isGameSoundEnabled, toggleGameSound } from '@/games/match/game-sounds'
import { CountdownBadge } from '@/games/tarneeb/countdown-badge'
import type { FilledOverlays, TableOverlay } from '@/games/tarneeb/table-overlays'
import { contractProgress, isAuction } from '@/games/tarneeb/tarneeb-rules'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Tooltip } from '@/kit/tooltip'

function GameBadges({ table }: { table: TarneebTable }) {
  const { t, localized } = useI18n()
  const { round, targetScore, trumpSuit, phase } = table
  return (
    <div className="flex flex-wrap items-center gap-1">
      <Badge variant="secondary" className="tabular">
        {localized(`R${round} • ${targetScore}pt`, `ج${round} • ${targetScore} نقطة`)}
      </Badge>
      {trumpSuit && (
        <Badge variant="secondary">
          {localized(t('tarneeb.trump'), 'الحكم')}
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

interface TableTopBarProps {
  table: TarneebTable
  secondsLeft: number
  filled: FilledOverlays
  onToggle: (overlay: TableOverlay) => void
  /** Absent where the viewer can't resign. */
  onResign?: () => void
}

export function TableTopBar({ table, secondsLeft, filled, onToggle, onResign }: TableTopBarProps) {
  const { localized } = useI18n()
  const isRunning = table.phase !== 'finished'
  return (
    <div className="flex flex-wrap items-center gap-x-3 px-2 pt-2">
      <GameBadges table={table} />
      <div className="ms-auto flex items-center">
        {filled['high-cards'] && (
          <ToolButton
            label={localized('High cards remaining', 'الأوراق العالية المتبقية')}
            onClick={() => onToggle('high-cards')}
          >
            <Eye />
          </ToolButton>
        )}
        {filled.played && (
          <ToolButton label={localized('Played cards', 'الأوراق الملعوبة')} onClick={() => onToggle('played')}>
            <Layers />
          </ToolButton>
        )}
        {filled.history && (
          <ToolButton label={localized('Round history', 'سجل الجولات')} onClick={() => onToggle('history')}>
            <History />
          </ToolButton>
        )}
        {isRunning && (
          // The panels of an auction show the time themselves, unless a small window leaves them no room for it.
          <CountdownBadge seconds={secondsLeft} className={cn('mx-1', isAuction(table) && 'hidden short:flex sideways:flex')} />
        )}
        <SoundButton />
        {isRunning && onResign && <ResignButton onResign={onResign} />}
      </div>
    </div>
  )
}

function SoundButton() {
  const { localized } = useI18n()
  const [isOn, setIsOn] = useState(isGameSoundEnabled)
  return (
    <ToolButton label={localized('Toggle sound', 'تبديل الصوت')} isPressed={isOn} onClick={() => setIsOn(toggleGameSound())}>
      {isOn ? <Volume2 /> : <VolumeX />}
    </ToolButton>
  )
}

function ResignButton({ onResign }: { onResign: () => void }) {
  const { t, localized } = useI18n()
  const [isAsking, setIsAsking] = useState(false)
  const resign = () => {
    setIsAsking(false)
    onResign()
  }
  return (
    <>
      <ToolButton label={localized(t('challenge.resign'), 'انسحاب')} onClick={() => setIsAsking(true)}>
        <Flag />
      </ToolButton>
      <ConfirmDialog
        open={isAsking}
        title={localized('Resign? Your team will lose.', 'انسحاب؟ سيخسر فريقك.')}
        cancelLabel={t('common.cancel')}
        confirmLabel={localized(t('challenge.resign'), 'انسحاب')}
        variant="destructive"
        onCancel={() => setIsAsking(false)}
        onConfirm={resign}
      />
    </>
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
