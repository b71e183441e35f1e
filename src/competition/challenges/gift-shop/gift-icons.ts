import { Crown, Flame, Gem, Gift, Heart, type LucideIcon, Rocket, Star, Trophy, Zap } from 'lucide-react'
import { tints } from '@/kit/tints'

export interface GiftLook {
  icon: LucideIcon
  /** The colour of its tile. */
  tile: string
}

export const GIFT_SHOP_ICONS: Readonly<Record<string, GiftLook>> = {
  heart: { icon: Heart, tile: tints.red.soft },
  flame: { icon: Flame, tile: tints.orange.soft },
  trophy: { icon: Trophy, tile: tints.amber.soft },
  crown: { icon: Crown, tile: tints.yellow.soft },
  rocket: { icon: Rocket, tile: tints.blue.soft },
  gem: { icon: Gem, tile: tints.purple.soft },
  star: { icon: Star, tile: tints.yellow.soft },
  zap: { icon: Zap, tile: tints.amber.soft },
}

/** For a gift whose icon has none of the known names. */
export const plainGift: GiftLook = { icon: Gift, tile: tints.emerald.soft }
