import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { GIFT_CATALOGUE_STATIC } from '@/core/gifts/gift-catalogue-static'
import { giftLook } from '@/core/gifts/gift-looks'
import { cn } from '@/kit/cn'
import styles from '@/matches/watch/floating-gifts.module.css'

const ICONS = 5
const STAYS = 4000

interface ShownGift {
  id: string
  giftId: string
  senderName: string
}

interface FloatingIcon {
  key: string
  gift: (typeof GIFT_CATALOGUE_STATIC)[number]
  style: CSSProperties
}

function iconsFor({ id, giftId }: ShownGift): FloatingIcon[] {
  const gift = GIFT_CATALOGUE_STATIC.find((entry) => entry.id === giftId)
  if (gift === undefined) return []
  return Array.from({ length: ICONS }, (_, index) => ({
    key: `${id}-${index}`,
    gift,
    style: {
      left: `${10 + 80 * Math.random()}%`,
      animationDuration: `${2000 + 1000 * Math.random()}ms`,
      animationDelay: `${500 * Math.random()}ms`,
      '--scale': 0.8 + 0.6 * Math.random(),
    } as CSSProperties,
  }))
}

/** Each gift that is added at the end of the list rises over the screen once. */
export function FloatingGifts({ gifts }: { gifts: readonly ShownGift[] }) {
  const [icons, setIcons] = useState<readonly FloatingIcon[]>([])
  const seen = useRef(new Set<string>())
  const alarms = useRef(new Set<ReturnType<typeof setTimeout>>())

  useEffect(() => {
    const added = gifts.filter(({ id }) => !seen.current.has(id))
    for (const { id } of added) seen.current.add(id)
    const risen = added.flatMap(iconsFor)
    if (risen.length === 0) return
    setIcons((known) => [...known, ...risen])
    alarms.current.add(setTimeout(() => setIcons((known) => known.filter((icon) => !risen.includes(icon))), STAYS))
  }, [gifts])

  useEffect(() => {
    const running = alarms.current
    return () => {
      for (const alarm of running) clearTimeout(alarm)
    }
  }, [])

  return (
    <div aria-hidden className="pointer-events-none fixed inset-0 z-30 overflow-hidden" data-testid="floating-gifts">
      {icons.map(({ key, gift: { icon, color, animation }, style }) => {
        const { icon: Icon } = giftLook(icon)
        return (
          <span key={key} className={cn(styles.icon, 'rounded-full bg-card/70 p-3 shadow-lg backdrop-blur-xs')} style={style}>
            <Icon className={cn('size-8', color, animation === 'spin' && 'animate-spin')} />
          </span>
        )
      })}
    </div>
  )
}
