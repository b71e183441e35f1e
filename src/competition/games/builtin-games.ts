import { Brain, Crown, Dices, Gamepad2, type LucideIcon, Spade, Target } from 'lucide-react'
import type { DrawnGame } from '@/games/art/game-art'
import type { Tint } from '@/kit/tints'

export interface BuiltinGame {
  key: DrawnGame
  name: [english: string, arabic: string]
  description: [english: string, arabic: string]
  players: string
  duration: string
  icon: LucideIcon
  accent: Tint
  /** A page outside the client; the others are played from the lobby. */
  ownPage?: string
}

export const BUILTIN_GAMES: readonly BuiltinGame[] = [
  {
    key: 'chess',
    name: ['Chess', 'شطرنج'],
    description: ['The classic game of strategy and intellect', 'لعبة الذكاء والاستراتيجية الكلاسيكية'],
    players: '2',
    duration: '15-60 min',
    icon: Crown,
    accent: 'amber',
  },
  {
    key: 'backgammon',
    name: ['Backgammon', 'طاولة الزهر'],
    description: ['Ancient game of luck and skill', 'لعبة قديمة تجمع بين الحظ والمهارة'],
    players: '2',
    duration: '10-30 min',
    icon: Dices,
    accent: 'emerald',
  },
  {
    key: 'domino',
    name: ['Domino', 'دومينو'],
    description: ['Match and strategize with tiles', 'طابق واستراتيجي مع البلاطات'],
    players: '2-4',
    duration: '15-45 min',
    icon: Target,
    accent: 'blue',
  },
  {
    key: 'tarneeb',
    name: ['Tarneeb', 'طرنيب'],
    description: ['Popular Middle Eastern trick-taking card game', 'لعبة الورق الشعبية في الشرق الأوسط'],
    players: '4',
    duration: '20-40 min',
    icon: Spade,
    accent: 'purple',
  },
  {
    key: 'baloot',
    name: ['Baloot', 'بلوت'],
    description: ['Traditional Saudi Arabian card game', 'لعبة الورق التقليدية السعودية'],
    players: '4',
    duration: '30-60 min',
    icon: Spade,
    accent: 'rose',
  },
  {
    key: 'snake',
    name: ['Snake Arena', 'أرينا الثعبان'],
    description: [
      '3D snake arena with 360° movement, power-ups and weather effects',
      'ساحة الثعبان ثلاثية الأبعاد مع حركة 360 درجة ومؤثرات طقس',
    ],
    players: '1-4',
    duration: '5-15 min',
    icon: Gamepad2,
    accent: 'indigo',
    ownPage: '/games/new-game.html',
  },
  {
    key: 'puzzle',
    name: ['Puzzle Challenge', 'تحدي الألغاز'],
    description: ['Drag & drop jigsaw puzzle with multiple difficulty levels', 'لغز صور بالسحب والإسقاط مع مستويات صعوبة متعددة'],
    players: '1',
    duration: '3-15 min',
    icon: Target,
    accent: 'cyan',
    ownPage: '/games/puzzle.html',
  },
  {
    key: 'memory',
    name: ['Memory Challenge', 'تحدي الذاكرة'],
    description: ['Remember the color sequence and test your memory', 'تذكّر تسلسل الألوان واختبر ذاكرتك'],
    players: '1',
    duration: '2-10 min',
    icon: Brain,
    accent: 'fuchsia',
    ownPage: '/games/memory.html',
  },
]
