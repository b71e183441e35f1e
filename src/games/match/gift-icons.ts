import { Crown, Flame, Gem, Gift, Heart, type LucideIcon, Rocket, Sparkles, Star, Trophy, Zap } from 'lucide-react'

interface GiftIcon {
  icon: LucideIcon
  tint: string
}

const plain: GiftIcon = { icon: Gift, tint: 'text-primary-text' }

const giftIcons: Readonly<Record<string, GiftIcon>> = {
  heart: { icon: Heart, tint: 'text-red-400' },
  flame: { icon: Flame, tint: 'text-orange-400' },
  trophy: { icon: Trophy, tint: 'text-yellow-400' },
  crown: { icon: Crown, tint: 'text-yellow-300' },
  rocket: { icon: Rocket, tint: 'text-blue-400' },
  gem: { icon: Gem, tint: 'text-purple-400' },
  star: { icon: Star, tint: 'text-yellow-300' },
  zap: { icon: Zap, tint: 'text-yellow-200' },
  sparkles: { icon: Sparkles, tint: 'text-pink-400' },
}

export function giftIconOf(key: string | undefined): GiftIcon {
  const name = (key ?? '').toLowerCase()
  return (Object.hasOwn(giftIcons, name) ? giftIcons[name] : undefined) ?? plain
}
