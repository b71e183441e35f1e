interface PopupColours {
  /** The stripe and the progress bar. */
  accent: string
  /** The icon's tile. */
  tint: string
}

const system: PopupColours = {
  accent: 'from-slate-500 to-gray-400',
  tint: 'bg-slate-500/15 text-slate-600 dark:text-slate-300',
}

const colours: Readonly<Record<string, PopupColours>> = {
  system,
  transaction: { accent: 'from-amber-500 to-yellow-400', tint: 'bg-amber-500/15 text-amber-700 dark:text-amber-400' },
  p2p: { accent: 'from-blue-500 to-cyan-400', tint: 'bg-blue-500/15 text-blue-700 dark:text-blue-400' },
  security: { accent: 'from-red-600 to-rose-400', tint: 'bg-red-500/15 text-red-700 dark:text-red-400' },
  warning: { accent: 'from-orange-500 to-amber-400', tint: 'bg-orange-500/15 text-orange-700 dark:text-orange-400' },
  announcement: { accent: 'from-indigo-500 to-purple-400', tint: 'bg-indigo-500/15 text-indigo-700 dark:text-indigo-300' },
  promotion: { accent: 'from-pink-500 to-rose-400', tint: 'bg-pink-500/15 text-pink-700 dark:text-pink-400' },
  chat: { accent: 'from-green-500 to-emerald-400', tint: 'bg-green-500/15 text-green-700 dark:text-green-400' },
  challenge: { accent: 'from-violet-500 to-purple-400', tint: 'bg-violet-500/15 text-violet-700 dark:text-violet-300' },
  support: { accent: 'from-teal-500 to-cyan-400', tint: 'bg-teal-500/15 text-teal-700 dark:text-teal-400' },
  success: { accent: 'from-green-700 to-emerald-600', tint: 'bg-green-600/15 text-green-700 dark:text-green-400' },
  game: { accent: 'from-yellow-400 to-orange-500', tint: 'bg-yellow-500/15 text-yellow-700 dark:text-yellow-400' },
  level_up: { accent: 'from-fuchsia-500 to-pink-400', tint: 'bg-fuchsia-500/15 text-fuchsia-700 dark:text-fuchsia-400' },
  info: { accent: 'from-sky-500 to-blue-400', tint: 'bg-sky-500/15 text-sky-700 dark:text-sky-400' },
}

export function popupColours(type: string): PopupColours {
  return (Object.hasOwn(colours, type) && colours[type]) || system
}
