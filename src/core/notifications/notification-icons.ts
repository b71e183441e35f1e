/*
 * Turns a notification's type into a Lucide icon, with `Bell` for a type that has none.
 * `popupIcon` looks in the whole table, while `listIcon` lets through only `LISTED` types and one
 * special case: `chat` gives `MessageCircle` from the first and `Bell` from the second.
 */
import {
  ArrowLeftRight,
  Bell,
  CircleCheck,
  Gamepad2,
  Gift,
  Headset,
  Info,
  type LucideIcon,
  Megaphone,
  MessageCircle,
  Settings,
  ShieldAlert,
  Sparkles,
  Swords,
  TriangleAlert,
  Wallet,
} from 'lucide-react'

const icons: Readonly<Record<string, LucideIcon>> = {
  transaction: Wallet,
  p2p: ArrowLeftRight,
  security: ShieldAlert,
  warning: TriangleAlert,
  announcement: Megaphone,
  promotion: Gift,
  system: Settings,
  chat: MessageCircle,
  challenge: Swords,
  support: Headset,
  success: CircleCheck,
  game: Gamepad2,
  level_up: Sparkles,
  info: Info,
}

export function popupIcon(type: string): LucideIcon {
  // `Object.hasOwn` keeps out inherited keys such as `constructor`, which plain indexing would
  // find.
  return (Object.hasOwn(icons, type) && icons[type]) || Bell
}

const LISTED = ['announcement', 'security', 'promotion', 'system', 'p2p', 'success', 'warning']

/** The list tells fewer kinds apart than the popups do. */
export function listIcon(type: string): LucideIcon {
  if (type === 'id_verification') return ShieldAlert
  return LISTED.includes(type) ? popupIcon(type) : Bell
}
