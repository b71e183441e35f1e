/*
 * Gives a notification type its look: icon, gradient and tile tint for a popup, the icon alone for
 * the list. `listIcon` takes its icons from `popupLook`, so a new icon in the table changes both
 * places if the type is in `LISTED`.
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
import { tints } from '@/kit/tints'

interface PopupLook {
  icon: LucideIcon
  /** The stripe and the progress bar. */
  accent: string
  /** The icon's tile. */
  tint: string
}

/**
 * Stands outside the table because it serves twice: as the entry for `system` and as the base of
 * the fallback in `popupLook`.
 */
const system: PopupLook = { icon: Settings, accent: 'from-slate-500 to-gray-400', tint: tints.slate.soft }

const looks: Readonly<Record<string, PopupLook>> = {
  system,
  transaction: { icon: Wallet, accent: 'from-amber-500 to-yellow-400', tint: tints.amber.soft },
  p2p: { icon: ArrowLeftRight, accent: 'from-blue-500 to-cyan-400', tint: tints.blue.soft },
  security: { icon: ShieldAlert, accent: 'from-red-600 to-rose-400', tint: tints.red.soft },
  warning: { icon: TriangleAlert, accent: 'from-orange-500 to-amber-400', tint: tints.orange.soft },
  announcement: { icon: Megaphone, accent: 'from-indigo-500 to-purple-400', tint: tints.indigo.soft },
  promotion: { icon: Gift, accent: 'from-pink-500 to-rose-400', tint: tints.pink.soft },
  chat: { icon: MessageCircle, accent: 'from-green-500 to-emerald-400', tint: tints.green.soft },
  challenge: { icon: Swords, accent: 'from-violet-500 to-purple-400', tint: tints.violet.soft },
  support: { icon: Headset, accent: 'from-teal-500 to-cyan-400', tint: tints.teal.soft },
  success: { icon: CircleCheck, accent: 'from-green-700 to-emerald-600', tint: tints.green.soft },
  game: { icon: Gamepad2, accent: 'from-yellow-400 to-orange-500', tint: tints.yellow.soft },
  level_up: { icon: Sparkles, accent: 'from-fuchsia-500 to-pink-400', tint: tints.fuchsia.soft },
  info: { icon: Info, accent: 'from-sky-500 to-blue-400', tint: tints.sky.soft },
}

/**
 * Gives a complete look for any string. `Object.hasOwn` keeps out inherited names such as
 * `toString`. An unknown type gets the slate colours with a bell, in a new object, so that
 * `system` keeps its own icon.
 */
export const popupLook = (type: string): PopupLook =>
  (Object.hasOwn(looks, type) && looks[type]) || { ...system, icon: Bell }

/**
 * A type left out here loses its icon in the list only: `game` has `Gamepad2` on a popup and
 * `Bell` in the list.
 */
const LISTED = ['announcement', 'security', 'promotion', 'system', 'p2p', 'success', 'warning']

/** The list tells fewer kinds apart than the popups do. */
export function listIcon(type: string): LucideIcon {
  // Has no entry in `looks`, so `popupLook` would answer with the bell.
  if (type === 'id_verification') return ShieldAlert
  return LISTED.includes(type) ? popupLook(type).icon : Bell
}
