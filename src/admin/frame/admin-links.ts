import {
  Award,
  ChartColumn,
  Coins,
  CreditCard,
  FileSearch,
  Gamepad2,
  Gift,
  Globe,
  HandCoins,
  HandHeart,
  Headset,
  IdCard,
  Languages,
  LayoutDashboard,
  LayoutGrid,
  type LucideIcon,
  Megaphone,
  MessagesSquare,
  Plug,
  Receipt,
  Scale,
  Settings,
  Share2,
  ShieldAlert,
  ShieldCheck,
  SlidersHorizontal,
  Sparkles,
  Swords,
  ToggleLeft,
  Trophy,
  Users,
  Wrench,
} from 'lucide-react'

export interface AdminLink {
  title: string
  path: string
  icon: LucideIcon
  /** Whether it shows how many unread alerts lead there. */
  badge?: boolean
}

export const adminManagementLinks: readonly AdminLink[] = [
  { title: 'Dashboard', path: '/admin/dashboard', icon: LayoutDashboard },
  { title: 'Users', path: '/admin/users', icon: Users, badge: true },
  { title: 'Transactions', path: '/admin/transactions', icon: Receipt, badge: true },
  { title: 'Games', path: '/admin/games', icon: Gamepad2 },
  { title: 'Game Sections', path: '/admin/game-sections', icon: LayoutGrid },
  { title: 'Challenges', path: '/admin/challenges', icon: Swords },
  { title: 'Challenge Settings', path: '/admin/challenge-settings', icon: SlidersHorizontal },
  { title: 'P2P Management', path: '/admin/p2p', icon: HandCoins, badge: true },
  { title: 'Support Settings', path: '/admin/support-settings', icon: HandHeart, badge: true },
  { title: 'ID Verification', path: '/admin/id-verification', icon: IdCard, badge: true },
  { title: 'Support Contacts', path: '/admin/support', icon: Headset },
  { title: 'Anti-Cheat', path: '/admin/anti-cheat', icon: ShieldAlert },
  { title: 'Payment Security', path: '/admin/payment-security', icon: ShieldCheck, badge: true },
  { title: 'Chat Management', path: '/admin/chat-management', icon: MessagesSquare, badge: true },
  { title: 'ZEP9 Control', path: '/admin/zep9', icon: Wrench },
  { title: 'Analytics', path: '/admin/analytics', icon: ChartColumn },
  { title: 'Disputes', path: '/admin/disputes', icon: Scale, badge: true },
  { title: 'Free Play', path: '/admin/free-play', icon: Sparkles },
  { title: 'Gift Catalog', path: '/admin/gifts', icon: Gift },
  { title: 'Tournaments', path: '/admin/tournaments', icon: Trophy },
  { title: 'Audit Logs', path: '/admin/audit-logs', icon: FileSearch },
]

export const adminSettingsLinks: readonly AdminLink[] = [
  { title: 'App Settings', path: '/admin/app-settings', icon: Settings },
  { title: 'Project Currency', path: '/admin/currency', icon: Coins, badge: true },
  { title: 'SEO Settings', path: '/admin/seo', icon: Globe },
  { title: 'Section Controls', path: '/admin/sections', icon: ToggleLeft },
  { title: 'Social Platforms', path: '/admin/social-platforms', icon: Share2 },
  { title: 'Languages', path: '/admin/languages', icon: Languages },
  { title: 'Badges', path: '/admin/badges', icon: Award },
  { title: 'Notifications', path: '/admin/notifications', icon: Megaphone },
  { title: 'Payment Methods', path: '/admin/payment-methods', icon: CreditCard },
  { title: 'Integrations', path: '/admin/integrations', icon: Plug },
]
