import {
  Award,
  BadgeCheck,
  CircleDot,
  Crown,
  Dices,
  Flame,
  Gamepad2,
  Gem,
  Gift,
  Heart,
  type LucideIcon,
  Medal,
  Rocket,
  Shield,
  ShieldCheck,
  Shuffle,
  Sparkles,
  Star,
  Target,
  TrendingUp,
  Trophy,
  User,
  Wallet,
  Zap,
} from 'lucide-react'

/** The icons that staff can choose for games, badges and gifts. */
const icons: Readonly<Record<string, LucideIcon>> = {
  Award,
  BadgeCheck,
  CircleDot,
  Crown,
  Dices,
  Flame,
  Gamepad2,
  Gem,
  Gift,
  Heart,
  Medal,
  Rocket,
  Shield,
  ShieldCheck,
  Shuffle,
  Sparkles,
  Star,
  Target,
  TrendingUp,
  Trophy,
  User,
  Wallet,
  Zap,
}

/** The icon of a stored name, or the given one for a name outside the set. */
export function iconByName(name: string | null | undefined, otherwise: LucideIcon): LucideIcon {
  return (name && Object.hasOwn(icons, name) ? icons[name] : undefined) ?? otherwise
}
