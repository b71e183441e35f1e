import {
  BadgeDollarSign,
  Crown,
  Dices,
  Flame,
  Footprints,
  Gem,
  Grid2x2,
  type LucideIcon,
  Sparkles,
  Star,
  Target,
  Trophy,
  Zap,
} from 'lucide-react'
import type { PlayerStats } from '@/competition/player-records'
import type { Tint } from '@/kit/tints'

export type AchievementCategory = 'general' | 'streak' | 'mastery' | 'wealth'

interface AchievementTier {
  threshold: number
  label: string
  labelAr: string
}

export interface Achievement {
  id: string
  category: AchievementCategory
  icon: LucideIcon
  tint: Tint
  getValue: (stats: PlayerStats) => number | undefined
  /** In rising order. */
  tiers: readonly AchievementTier[]
}

const tier = (threshold: number, label: string, labelAr: string): AchievementTier => ({ threshold, label, labelAr })

const winsIn = (...games: string[]) => (stats: PlayerStats) =>
  stats.gameStats.filter(({ game }) => games.includes(game)).reduce((sum, { won }) => sum + won, 0)

export const ACHIEVEMENTS: readonly Achievement[] = [
  {
    id: 'first_steps',
    category: 'general',
    icon: Footprints,
    tint: 'blue',
    getValue: (stats) => stats.gamesPlayed,
    tiers: [
      tier(1, 'First Steps', 'الخطوات الأولى'),
      tier(10, 'Getting Started', 'البداية'),
      tier(50, 'Regular Player', 'لاعب منتظم'),
      tier(100, 'Dedicated', 'مخلص'),
      tier(500, 'Hardcore', 'محترف صلب'),
    ],
  },
  {
    id: 'winner',
    category: 'general',
    icon: Trophy,
    tint: 'amber',
    getValue: (stats) => stats.gamesWon,
    tiers: [
      tier(1, 'First Victory', 'أول انتصار'),
      tier(10, 'Winner', 'فائز'),
      tier(50, 'Champion', 'بطل'),
      tier(100, 'Legend', 'أسطورة'),
      tier(500, 'Unstoppable', 'لا يُقهر'),
    ],
  },
  {
    id: 'accuracy',
    category: 'general',
    icon: Target,
    tint: 'green',
    getValue: (stats) => stats.winRate,
    tiers: [
      tier(30, 'Improving', 'يتحسن'),
      tier(50, 'Balanced', 'متوازن'),
      tier(65, 'Skilled', 'ماهر'),
      tier(80, 'Expert', 'خبير'),
      tier(95, 'Perfectionist', 'كمالي'),
    ],
  },
  {
    id: 'hot_streak',
    category: 'streak',
    icon: Flame,
    tint: 'orange',
    getValue: (stats) => stats.longestWinStreak,
    tiers: [
      tier(3, 'Warming Up', 'إحماء'),
      tier(5, 'On Fire', 'مشتعل'),
      tier(10, 'Blazing', 'ملتهب'),
      tier(15, 'Inferno', 'جحيم'),
      tier(25, 'Eternal Flame', 'اللهب الأبدي'),
    ],
  },
  {
    id: 'current_fire',
    category: 'streak',
    icon: Zap,
    tint: 'yellow',
    getValue: (stats) => stats.currentWinStreak,
    tiers: [tier(3, 'Sparking', 'يشتعل'), tier(5, 'Lightning', 'برق'), tier(8, 'Thunder', 'رعد'), tier(12, 'Storm', 'عاصفة')],
  },
  {
    id: 'chess_master',
    category: 'mastery',
    icon: Crown,
    tint: 'amber',
    getValue: winsIn('chess'),
    tiers: [
      tier(5, 'Pawn', 'بيدق'),
      tier(20, 'Knight', 'فارس'),
      tier(50, 'Bishop', 'فيل'),
      tier(100, 'Rook', 'قلعة'),
      tier(200, 'Grandmaster', 'أستاذ كبير'),
    ],
  },
  {
    id: 'backgammon_master',
    category: 'mastery',
    icon: Dices,
    tint: 'emerald',
    getValue: winsIn('backgammon'),
    tiers: [
      tier(5, 'Beginner', 'مبتدئ'),
      tier(20, 'Regular', 'منتظم'),
      tier(50, 'Skilled', 'ماهر'),
      tier(100, 'Master', 'محترف'),
      tier(200, 'Grandmaster', 'أستاذ كبير'),
    ],
  },
  {
    id: 'domino_master',
    category: 'mastery',
    icon: Grid2x2,
    tint: 'blue',
    getValue: winsIn('domino'),
    tiers: [tier(5, 'Novice', 'مبتدئ'), tier(20, 'Player', 'لاعب'), tier(50, 'Expert', 'خبير'), tier(100, 'Master', 'سيد')],
  },
  {
    id: 'card_master',
    category: 'mastery',
    icon: Gem,
    tint: 'purple',
    getValue: winsIn('tarneeb', 'baloot'),
    tiers: [
      tier(5, 'Dealer', 'موزع'),
      tier(20, 'Card Shark', 'قرش البطاقات'),
      tier(50, 'Card Master', 'سيد البطاقات'),
      tier(100, 'Card Legend', 'أسطورة البطاقات'),
    ],
  },
  {
    id: 'earner',
    category: 'wealth',
    icon: BadgeDollarSign,
    tint: 'green',
    getValue: (stats) => stats.totalEarnings,
    tiers: [
      tier(100, 'Pocket Change', 'فكة'),
      tier(1000, 'Money Maker', 'صانع المال'),
      tier(10_000, 'Rich', 'غني'),
      tier(100_000, 'Wealthy', 'ثري'),
      tier(1_000_000, 'Millionaire', 'مليونير'),
    ],
  },
  {
    id: 'vip_status',
    category: 'wealth',
    icon: Sparkles,
    tint: 'rose',
    getValue: (stats) => stats.vipLevel,
    tiers: [
      tier(1, 'VIP Bronze', 'VIP برونزي'),
      tier(2, 'VIP Silver', 'VIP فضي'),
      tier(3, 'VIP Gold', 'VIP ذهبي'),
      tier(4, 'VIP Platinum', 'VIP بلاتيني'),
      tier(5, 'VIP Diamond', 'VIP ماسي'),
    ],
  },
  {
    id: 'all_rounder',
    category: 'general',
    icon: Star,
    tint: 'indigo',
    getValue: ({ gameStats }) => gameStats.filter(({ won }) => won >= 1).length,
    tiers: [
      tier(2, 'Explorer', 'مستكشف'),
      tier(3, 'Versatile', 'متعدد'),
      tier(4, 'All-Rounder', 'شامل'),
      tier(5, 'Master of All', 'سيد الكل'),
    ],
  },
]

interface AchievementState {
  currentValue: number
  /** The position of the highest tier reached; -1 while locked. */
  currentTier: number
  isUnlocked: boolean
  isMaxTier: boolean
  /** Undefined at the last tier. */
  nextThreshold?: number
  /** Percent of the way to the next tier. */
  progress: number
  /** The tier that names the achievement: the one reached, or the first. */
  named: AchievementTier | undefined
}

export function achievementState({ getValue, tiers }: Pick<Achievement, 'getValue' | 'tiers'>, stats: PlayerStats): AchievementState {
  const currentValue = getValue(stats) ?? 0
  const currentTier = tiers.findLastIndex(({ threshold }) => threshold <= currentValue)
  const base = tiers[currentTier]?.threshold ?? 0
  const nextThreshold = tiers[currentTier + 1]?.threshold
  const share = nextThreshold === undefined ? 1 : (currentValue - base) / (nextThreshold - base)
  return {
    currentValue,
    currentTier,
    isUnlocked: currentTier >= 0,
    isMaxTier: nextThreshold === undefined,
    nextThreshold,
    progress: Math.min(Math.max(share, 0), 1) * 100,
    named: tiers[Math.max(currentTier, 0)],
  }
}
