import {
  Bell,
  CalendarCheck,
  Download,
  Flag,
  Gamepad2,
  Gift,
  Handshake,
  History,
  House,
  LayoutGrid,
  LifeBuoy,
  type LucideIcon,
  Medal,
  Megaphone,
  MessageCircle,
  Receipt,
  Settings,
  Swords,
  Trophy,
  User,
  UserPlus,
  Users,
  Wallet,
  Zap,
} from 'lucide-react'
import type { TranslationKey } from '@/core/translation/english'

export interface NavigationItem {
  key: string
  url: string
  title: TranslationKey
  icon: LucideIcon
}

const playerItems: readonly NavigationItem[] = [
  { key: 'dashboard', url: '/', title: 'nav.dashboard', icon: House },
  { key: 'wallet', url: '/wallet', title: 'nav.wallet', icon: Wallet },
  { key: 'multiplayer', url: '/multiplayer', title: 'nav.multiplayer', icon: Zap },
  { key: 'challenges', url: '/challenges', title: 'nav.challenges', icon: Swords },
  { key: 'tournaments', url: '/tournaments', title: 'nav.tournaments', icon: Trophy },
  { key: 'game-history', url: '/games/history', title: 'nav.gameHistory', icon: History },
  { key: 'lobby', url: '/lobby', title: 'nav.lobby', icon: LayoutGrid },
  { key: 'leaderboard', url: '/leaderboard', title: 'nav.leaderboard', icon: Medal },
  { key: 'profile', url: '/profile', title: 'nav.profile', icon: User },
  { key: 'friends', url: '/friends', title: 'nav.friends', icon: Users },
  { key: 'chat', url: '/chat', title: 'nav.chat', icon: MessageCircle },
  { key: 'p2p', url: '/p2p', title: 'nav.p2p', icon: Handshake },
  { key: 'free', url: '/free', title: 'nav.free', icon: Gift },
  { key: 'daily-rewards', url: '/daily-rewards', title: 'nav.dailyRewards', icon: CalendarCheck },
  { key: 'referral', url: '/referral', title: 'nav.referral', icon: UserPlus },
  { key: 'transactions', url: '/transactions', title: 'nav.transactions', icon: Receipt },
  { key: 'complaints', url: '/complaints', title: 'nav.complaints', icon: Flag },
  { key: 'support', url: '/support', title: 'nav.support', icon: LifeBuoy },
  { key: 'notifications', url: '/notifications', title: 'nav.notifications', icon: Bell },
  { key: 'settings', url: '/settings', title: 'nav.settings', icon: Settings },
  { key: 'install-app', url: '/install-app', title: 'nav.installApp', icon: Download },
]

const staffItems: readonly NavigationItem[] = [
  { key: 'game-management', url: '/games', title: 'nav.gameManagement', icon: Gamepad2 },
  { key: 'announcements', url: '/admin/announcements', title: 'nav.announcements', icon: Megaphone },
]

const afterMultiplayer = playerItems.findIndex(({ key }) => key === 'multiplayer') + 1

export function navigationFor(role: string | undefined): readonly NavigationItem[] {
  return role === 'admin' ? playerItems.toSpliced(afterMultiplayer, 0, ...staffItems) : playerItems
}

export interface TabItem extends NavigationItem {
  label: string
}

export const tabItems: readonly TabItem[] = [
  { key: 'p2p', url: '/p2p', title: 'nav.p2p', label: 'P2P', icon: Handshake },
  { key: 'main', url: '/', title: 'nav.main', label: 'Main', icon: House },
  { key: 'play', url: '/games', title: 'nav.play', label: 'Games', icon: Gamepad2 },
  { key: 'challenges', url: '/challenges', title: 'nav.challenges', label: 'Challenges', icon: Swords },
]

type Direction = 'left' | 'right'

/** The tab that an arrow key or a swipe leads to; none where the current page is no tab. */
export function neighbourTab(path: string, direction: Direction, language: string): string | null {
  const current = tabItems.findIndex(({ url }) => url === path)
  if (current === -1) return null
  const forward = (direction === 'right') !== (language === 'ar')
  return tabItems.at((current + (forward ? 1 : -1)) % tabItems.length)?.url ?? null
}

interface Point {
  x: number
  y: number
}

const SWIPE_DISTANCE = 75
const SWIPE_SLOPE = 1.2

/** A finger that moves far enough sideways; towards the left it asks for the tab on the right. */
export function swipeDirection(start: Point, last: Point): Direction | null {
  const across = Math.abs(start.x - last.x)
  const along = Math.abs(start.y - last.y)
  if (across <= SWIPE_DISTANCE || across <= SWIPE_SLOPE * along) return null
  return start.x > last.x ? 'right' : 'left'
}
