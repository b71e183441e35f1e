/*
 * Shows the viewer's cards as a fan of buttons, or a row of card backs for someone who holds no
 * seat. The hand works out from the table which cards can be played and gives each button its
 * state. A press goes back up through `onPress`, while the selection comes down from the parent,
 * which owns it. A selected card's button takes the focus, so keyboard and screen readers stay
 * with it.
 */
import { type CSSProperties, useEffect, useLayoutEffect, useRef } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { CardFace } from '@/games/cards/card-face'
import { cardKey, isSameCard, type PlayingCard } from '@/games/cards/cards'
import { leavesFocusToBoard } from '@/games/match/focus-board'
import { playableCards } from '@/games/tarneeb/tarneeb-rules'
import { CardBacks } from '@/games/tarneeb/tarneeb-seat'
import { cardName } from '@/games/tarneeb/tarneeb-suits'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import styles from '@/games/tarneeb/tarneeb.module.css'
import { cn } from '@/kit/cn'

interface TarneebHandProps {
  table: TarneebTable
  /**
   * Compared by `isSameCard`, so it need not be the same object as the card in the hand.
   */
  selected: PlayingCard | undefined
  /** Called for a card that can be played. */
  onPress: (card: PlayingCard) => void
}

export function TarneebHand({ table, selected, onPress }: TarneebHandProps) {
  const { t, localized } = useI18n()
  const { hand, otherHandCounts, playerOrder, seat, isSeated, phase, trumpSuit } = table
  // The seat's player may be missing from the order or from the counts; both cases give 0.
  const hiddenCount = otherHandCounts[playerOrder[seat] ?? ''] ?? 0
  const count = hand.length || hiddenCount
  // Empty when it is not the viewer's turn. The buttons look cards up in it with `includes`, which
  // needs the very objects of `hand`, not copies.
  const playable = playableCards(table)
  // Keeps the cards bright during the auction and while trump is unnamed, though none can be
  // played then. Once play is on, a viewer who waits for the turn sees them all dimmed.
  const isInPlay = phase === 'playing' && trumpSuit !== null
  const section = useRef<HTMLDivElement>(null)
  // On a phone held sideways the players above the table push it down.
  useEffect(() => {
    // 'nearest' scrolls no further than needed, and not at all when the hand is already in sight.
    if (isSeated) section.current?.scrollIntoView({ block: 'nearest' })
  }, [isSeated])
  // Five cards get the shifts -0.5, -0.25, 0, 0.25 and 0.5; a single card gets 0, which also
  // avoids a division by zero. The fifth card is dealt after 160 ms.
  return (
    <div
      ref={section}
      role="group"
      aria-label={t('baloot.yourHand')}
      tabIndex={-1}
      data-board
      data-testid="my-hand"
      className="relative z-20 px-0.5 outline-none"
    >
      <p className="tabular text-center text-xs text-muted-foreground">{localized(`${count} ${t('baloot.cards')}`, `الأوراق: ${count}`)}</p>
      <div className={styles.hand} style={{ ['--cards' as string]: hand.length }}>
        {hand.map((card, index) => (
          <TarneebHandCard
            key={cardKey(card)}
            card={card}
            shift={hand.length > 1 ? index / (hand.length - 1) - 0.5 : 0}
            isSelected={selected !== undefined && isSameCard(card, selected)}
            isPlayable={playable.includes(card)}
            isDimmed={isInPlay && !playable.includes(card)}
            isTrump={card.suit === trumpSuit}
            onPress={() => onPress(card)}
            dealtAfter={index * 40}
          />
        ))}
        {hand.length === 0 && !isSeated && (
          <div className="flex justify-center">
            <CardBacks count={Math.min(hiddenCount, 13)} isRow step={18} />
          </div>
        )}
      </div>
    </div>
  )
}

interface TarneebHandCardProps {
  card: PlayingCard
  /** The card's place in the fan, from -0.5 to 0.5. */
  shift: number
  isSelected: boolean
  isPlayable: boolean
  /**
   * Not simply the opposite of `isPlayable`: during the auction a card is neither playable nor
   * dimmed.
   */
  isDimmed: boolean
  isTrump: boolean
  onPress: () => void
  /** Milliseconds. */
  dealtAfter: number
}

function TarneebHandCard(props: TarneebHandCardProps) {
  const { card, shift, isSelected, isPlayable, isDimmed, isTrump, onPress, dealtAfter } = props
  const { t, localized } = useI18n()
  const button = useRef<HTMLButtonElement>(null)
  // The focus goes along with the arrow keys, or Enter would press the card that they have left.
  useEffect(() => {
    // Focus moves only if it is already inside the hand's group, so a change of selection does not
    // pull it out of the chat field.
    if (isSelected && button.current?.closest('[data-board]')?.contains(document.activeElement)) button.current.focus()
  }, [isSelected])
  // If the call returns a function, React runs it as the cleanup, within the commit that removes
  // the button.
  useLayoutEffect(() => leavesFocusToBoard(button.current), [])
  const state = isSelected ? ` — ${t('baloot.selected')}` : isPlayable ? ` — ${t('domino.playable')}` : ''
  const style: CSSProperties = { ['--shift' as string]: shift, animationDelay: `${dealtAfter}ms` }
  // `aria-disabled` instead of `disabled` keeps an unplayable card open to focus by script and to
  // screen readers; it leaves the tab order and has no click handler.
  return (
    <button
      ref={button}
      type="button"
      data-testid={`card-${cardKey(card)}`}
      aria-label={`${cardName(card, t)}${state}`}
      aria-pressed={isSelected}
      aria-disabled={!isPlayable}
      tabIndex={isPlayable ? 0 : -1}
      onClick={isPlayable ? onPress : undefined}
      className={cn(styles.handCard, styles.deal)}
      style={style}
    >
      <CardFace
        card={card}
        className={cn(
          styles.face,
          isDimmed && styles.dimmed,
          isSelected ? 'outline-3 outline-success' : isTrump && 'outline-2 outline-warning',
        )}
      />
      {isTrump && (
        <span aria-hidden title={localized(t('tarneeb.trump'), 'الحكم')} className="absolute -top-3 left-0 text-xs">
          👑
        </span>
      )}
    </button>
  )
}
