import { Sparkles } from 'lucide-react'
import { type CSSProperties, useEffect, useEffectEvent, useState } from 'react'
import { announcedGiftLook } from '@/core/gifts/gift-looks'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { useI18n } from '@/core/translation/i18n-provider'
import styles from '@/games/match/gift-animation.module.css'
import type { GiftItem } from '@/games/match/match-records'
import { cn } from '@/kit/cn'

const VISIBLE_FOR = 1350
const COMPLETE_AFTER = 1500
const PARTICLES = 24

export interface ShownGift {
  /** A new one starts a new animation. */
  id: string
  senderUsername: string
  quantity: number
  message?: string
  giftItem: Omit<GiftItem, 'id'>
}

interface GiftAnimationProps {
  gift: ShownGift | null
  /** The gift has been shown and can be cleared. */
  onComplete: () => void
}

/** Announces a gift over the running game, which stays playable under it. */
export function GiftAnimation({ gift, onComplete }: GiftAnimationProps) {
  return gift && <GiftOnShow key={gift.id} gift={gift} onComplete={onComplete} />
}

function GiftOnShow({ gift, onComplete }: { gift: ShownGift; onComplete: () => void }) {
  const [isVisible, setIsVisible] = useState(true)
  const complete = useEffectEvent(onComplete)

  useEffect(() => {
    const hiding = setTimeout(() => setIsVisible(false), VISIBLE_FOR)
    const ending = setTimeout(() => complete(), COMPLETE_AFTER)
    return () => {
      clearTimeout(hiding)
      clearTimeout(ending)
    }
  }, [])

  return isVisible && <GiftOverlay gift={gift} />
}

function GiftOverlay({ gift }: { gift: ShownGift }) {
  const { dir, localized } = useI18n()
  const { giftItem, quantity, senderUsername, message } = gift
  const { icon: Icon, glow } = announcedGiftLook(giftItem.icon)
  const price = Number.parseFloat(String(giftItem.price))
  return (
    <div
      dir={dir}
      role="status"
      className="dark pointer-events-none fixed inset-0 z-50 flex items-center justify-center overflow-hidden px-6 text-white"
      data-testid="gift-animation-overlay"
    >
      <span className={styles.glow} />
      <span className={styles.wave} />
      <div
        className={cn(
          'relative flex w-full max-w-60 flex-col items-center gap-1.5 overflow-hidden rounded-lg border border-white/20 bg-slate-950/95 p-5 text-center',
          styles.card,
        )}
      >
        <span className={styles.glare} />
        <span className="mb-1 flex size-20 items-center justify-center rounded-full border border-white/25 bg-radial-[at_35%_25%] from-white/30 to-white/5">
          <Icon className={cn('size-10', glow)} aria-hidden />
        </span>
        <p className="text-lg font-semibold wrap-anywhere">
          {quantity > 1 && `${quantity}x `}
          {localized(giftItem.name, giftItem.nameAr)}
        </p>
        <p className="text-sm text-slate-300">
          {localized('from', 'من')} <strong className="font-semibold text-white">{senderUsername}</strong>
        </p>
        {message && <p className="text-sm text-slate-200 italic wrap-anywhere">"{message}"</p>}
        {Number.isFinite(price) && (
          <p className="flex items-center gap-1.5 text-sm font-medium text-amber-300">
            <Sparkles className="size-4" aria-hidden />
            <ProjectCurrencyAmount amount={price} />
            <Sparkles className="size-4" aria-hidden />
          </p>
        )}
      </div>
      <Burst glow={glow} />
    </div>
  )
}

const between = (low: number, high: number) => low + Math.random() * (high - low)

function burst(): CSSProperties[] {
  return Array.from({ length: PARTICLES }, () => {
    const size = between(4, 12)
    const flight = { '--across': `${between(-110, 110)}px`, '--down': `${between(-110, 110)}px` }
    return { width: size, height: size, animationDelay: `${between(0, 280)}ms`, ...flight }
  })
}

function Burst({ glow }: { glow: string }) {
  const [particles] = useState(burst)
  return particles.map((style, index) => <span key={index} className={cn(styles.particle, glow)} style={style} />)
}
