const SECTIONS = [
  'wallet',
  'transactions',
  'p2p',
  'challenges',
  'multiplayer',
  'chat',
  'support',
  'settings',
  'friends',
  'notifications',
  'games',
  'free',
  'admin',
  'leaderboard',
  'affiliates',
]

/** The section whose notifications a page shows, named after the first segment of its address. */
export function sectionOfPath(path: string): string | null {
  if (path === '' || path === '/') return 'dashboard'
  const [before, name] = path.split('/')
  return before === '' && name !== undefined && SECTIONS.includes(name) ? name : null
}
