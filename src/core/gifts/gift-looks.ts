import {
  Coffee,
  Crown,
  Flame,
  Gem,
  Gift,
  Heart,
  type LucideIcon,
  PartyPopper,
  Rocket,
  Sparkles,
  Star,
  ThumbsUp,
  Trophy,
  Zap,
} from 'lucide-react'
import { tints } from '@/kit/tints'

interface GiftLook {
  icon: LucideIcon
  /** The colour of its tile. */
  tile: string
}

interface AnnouncedLook extends GiftLook {
  /** The colour of the icon alone, on a card that is dark in both themes. */
  glow: string
}

/** For a gift whose icon has no name that the place knows. */
const plain: AnnouncedLook = { icon: Gift, tile: tints.emerald.soft, glow: 'text-primary-text' }

const sold = {
  heart: { icon: Heart, tile: tints.red.soft, glow: 'text-red-400' },
  flame: { icon: Flame, tile: tints.orange.soft, glow: 'text-orange-400' },
  trophy: { icon: Trophy, tile: tints.amber.soft, glow: 'text-yellow-400' },
  crown: { icon: Crown, tile: tints.yellow.soft, glow: 'text-yellow-300' },
  rocket: { icon: Rocket, tile: tints.blue.soft, glow: 'text-blue-400' },
  gem: { icon: Gem, tile: tints.purple.soft, glow: 'text-purple-400' },
  star: { icon: Star, tile: tints.yellow.soft, glow: 'text-yellow-300' },
  zap: { icon: Zap, tile: tints.amber.soft, glow: 'text-yellow-200' },
}

const announced = { ...sold, sparkles: { icon: Sparkles, tile: tints.pink.soft, glow: 'text-pink-400' } }

const offered = {
  ...announced,
  thumbsUp: { icon: ThumbsUp, tile: tints.sky.soft },
  partyPopper: { icon: PartyPopper, tile: tints.pink.soft },
  coffee: { icon: Coffee, tile: tints.orange.soft },
}

const among =
  <Look extends GiftLook>(looks: Readonly<Record<string, Look>>) =>
  (name: string): Look | AnnouncedLook =>
    (Object.hasOwn(looks, name) && looks[name]) || plain

/** In the shop. */
export const soldGiftLook = among<GiftLook>(sold)
/** Where a gift is picked for a player, and where it flies over a match. */
export const giftLook = among<GiftLook>(offered)
/** In the announcement of a gift that has arrived; servers write these names in any case. */
export const announcedGiftLook = (name: string) => among(announced)(name.toLowerCase())
