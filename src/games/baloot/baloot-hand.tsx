import { Crown } from 'lucide-react'
import { useEffect, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { cardName } from '@/games/baloot/baloot-texts'
import styles from '@/games/baloot/baloot.module.css'
import type { CardChoice } from '@/games/baloot/use-card-choice'
import { CardFace } from '@/games/cards/card-face'
import { cardKey, type PlayingCard } from '@/games/cards/cards'
import { cn } from '@/kit/cn'

interface BalootHandProps {
  table: BalootTable
  cards: CardChoice
  /** Called for a card that can't be played now. */
  onRefuse: (card: PlayingCard) => void
}

export function BalootHand({ table, cards, onRefuse }: BalootHandProps) {
  const { t } = useI18n()
  const { hand, isOpen, playable, selected, select, play, playChosen } = cards
  const { isSeated } = table
  useEffect(() => {
    if (isSeated) hand.current?.scrollIntoView({ block: 'nearest' })
  }, [hand, isSeated])
  return (
    <div
      ref={hand}
      role="group"
      aria-label={t('baloot.yourHand')}
      tabIndex={-1}
      data-board
      data-testid="baloot-my-hand"
      onKeyDown={(event) => {
        if (event.key !== 'Enter' && event.key !== ' ') return
        event.preventDefault()
        if (!event.repeat) playChosen()
      }}
      className={cn(
        styles.hand,
        'relative border-t outline-none',
        table.isSeated && styles.own,
        'transition-[border-color,background-color] duration-200',
        isOpen ? 'border-success/70 bg-success/10' : 'border-white/10 bg-black/15',
      )}
    >
      {table.hand.map((card, place) => (
        <div key={`${table.round}-${cardKey(card)}`} className={styles.slot} style={{ animationDelay: `${place * 50}ms` }}>
          <HandCard
            card={card}
            isTrump={card.suit === table.trumpSuit}
            isSelected={card === selected}
            isInteractive={isOpen}
            isPlayable={playable.includes(card)}
            onSelect={() => select(card)}
            onPlay={() => play(card)}
            onRefuse={() => onRefuse(card)}
          />
        </div>
      ))}
    </div>
  )
}

interface HandCardProps {
  card: PlayingCard
  isTrump: boolean
  isSelected: boolean
  isInteractive: boolean
  isPlayable: boolean
  onSelect: () => void
  onPlay: () => void
  onRefuse: () => void
}

function HandCard(props: HandCardProps) {
  const { card, isTrump, isSelected, isInteractive, isPlayable, onSelect, onPlay, onRefuse } = props
  const { t } = useI18n()
  const [isShaking, setIsShaking] = useState(false)
  const trump = isTrump ? ` (${t('baloot.trumpCard')})` : ''
  const state = isSelected ? ` - ${t('baloot.selected')}` : isPlayable ? ` - ${t('domino.playable')}` : ''
  const refuse = () => {
    setIsShaking(isInteractive)
    if (isInteractive) onRefuse()
  }
  return (
    <button
      type="button"
      data-testid={`baloot-card-${cardKey(card)}`}
      aria-label={`${cardName(card, t)}${trump}${state}`}
      aria-pressed={isSelected}
      data-playable={isPlayable}
      tabIndex={isInteractive ? 0 : -1}
      onFocus={isPlayable ? onSelect : undefined}
      // A pressed card that can't be played takes no focus: the arrow keys would go on from it.
      onMouseDown={isPlayable ? undefined : (event) => event.preventDefault()}
      onClick={isPlayable ? onSelect : refuse}
      onDoubleClick={isPlayable ? onPlay : undefined}
      // Enter on a card that can't be played must not play the selected one.
      onKeyDown={(event) => {
        if (isPlayable || (event.key !== 'Enter' && event.key !== ' ')) return
        event.preventDefault()
        event.stopPropagation()
        refuse()
      }}
      onAnimationEnd={() => setIsShaking(false)}
      className={cn(styles.handCard, isShaking && styles.shake)}
    >
      <CardFace
        card={card}
        className={cn(
          'w-full',
          !isPlayable && (isInteractive ? styles.faded : styles.waiting),
          isSelected ? 'ring-3 ring-success' : isTrump && 'ring-2 ring-[#d9a520]',
        )}
      />
      {isTrump && <Crown aria-hidden className="absolute -top-3.5 left-1 size-4 fill-[#d9a520] text-[#d9a520]" />}
    </button>
  )
}
