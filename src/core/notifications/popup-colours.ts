/*
 * Maps a notification type to a popup's two colour classes, a gradient and a tile tint. A type
 * without an entry gets the slate colours of `system`, so a caller needs no check for undefined.
 */
import { tints } from '@/kit/tints'

interface PopupColours {
  /** The stripe and the progress bar. */
  accent: string
  /** The icon's tile. */
  tint: string
}

const system: PopupColours = {
  accent: 'from-slate-500 to-gray-400',
  tint: tints.slate.soft,
}

/**
 * The gradient classes are written out in full because Tailwind finds them by scanning the source;
 * a name put together at run time would get no CSS.
 */
const colours: Readonly<Record<string, PopupColours>> = {
  system,
  transaction: { accent: 'from-amber-500 to-yellow-400', tint: tints.amber.soft },
  p2p: { accent: 'from-blue-500 to-cyan-400', tint: tints.blue.soft },
  security: { accent: 'from-red-600 to-rose-400', tint: tints.red.soft },
  warning: { accent: 'from-orange-500 to-amber-400', tint: tints.orange.soft },
  announcement: { accent: 'from-indigo-500 to-purple-400', tint: tints.indigo.soft },
  promotion: { accent: 'from-pink-500 to-rose-400', tint: tints.pink.soft },
  chat: { accent: 'from-green-500 to-emerald-400', tint: tints.green.soft },
  challenge: { accent: 'from-violet-500 to-purple-400', tint: tints.violet.soft },
  support: { accent: 'from-teal-500 to-cyan-400', tint: tints.teal.soft },
  success: { accent: 'from-green-700 to-emerald-600', tint: tints.green.soft },
  game: { accent: 'from-yellow-400 to-orange-500', tint: tints.yellow.soft },
  level_up: { accent: 'from-fuchsia-500 to-pink-400', tint: tints.fuchsia.soft },
  info: { accent: 'from-sky-500 to-blue-400', tint: tints.sky.soft },
}

export function popupColours(type: string): PopupColours {
  // Without `Object.hasOwn`, a type such as `valueOf` would return an inherited function.
  return (Object.hasOwn(colours, type) && colours[type]) || system
}
