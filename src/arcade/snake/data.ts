/**
 * Holds the fixed measures and tables of the snake game: speeds, headings, arenas, colours, skins,
 * tiers, fruits, power-ups and starting places. Distances are in arena units and y grows downward,
 * which is why DOWN is the positive quarter turn. Several tables are typed as having at least one
 * entry, so that code can fall back on the first without a check, as getTier does.
 */
export const ARENA_W = 1800
export const ARENA_H = 1200
/** The distance between two body segments. */
export const SEG_SP = 11
// Speeds are arena units per frame unit, which is a sixtieth of a second.
export const BASE_SPEED = 2.8
export const BOOST_SPEED = 4.8
/**
 * Makes 8 * 60 = 480 units a second, so a dash along the whole width would take 3.75 seconds.
 */
export const DASH_SPEED = 8
export const TURN_SPEED = 0.18
export const ACCEL = 0.15
export const DRIFT_FACTOR = 0.04
export const WALL_SZ = 18

// Headings in radians, clockwise from the right.
export const RIGHT = 0
export const DOWN = Math.PI / 2
export const LEFT = Math.PI
export const UP = -Math.PI / 2

/**
 * The weather drawings are looked up by these names. 'clear' has no drawing, so nothing is painted
 * for it.
 */
export type Weather = 'clear' | 'rain' | 'fog' | 'storm' | 'nebula' | 'meteor' | 'glitch' | 'pulse'

/**
 * Colours are CSS strings. `ambient` is painted over `bg` as a radial gradient, so an opaque one
 * would hide the ground around the centre. The painted ground is kept for each arena object, so a
 * colour changed later in the same object wouldn't show.
 */
export interface Arena {
  id: string
  name: string
  icon: string
  bg: string
  grid: string
  wall: string
  wallGlow: string
  ambient: string
  layers: { emoji: string; count: number; speed: number }[]
  weather: Weather[]
}

export const ARENAS: readonly [Arena, ...Arena[]] = [
  {
    id: 'forest',
    name: 'غابة',
    icon: '🌲',
    bg: '#060d06',
    grid: 'rgba(34,197,94,.06)',
    wall: '#166534',
    wallGlow: 'rgba(34,197,94,.5)',
    ambient: 'rgba(34,197,94,.04)',
    layers: [
      { emoji: '🍃', count: 12, speed: 0.4 },
      { emoji: '✨', count: 8, speed: 0.7 },
    ],
    weather: ['clear', 'rain', 'fog'],
  },
  {
    id: 'city',
    name: 'مدينة',
    icon: '🌃',
    bg: '#060618',
    grid: 'rgba(99,102,241,.05)',
    wall: '#3730a3',
    wallGlow: 'rgba(99,102,241,.5)',
    ambient: 'rgba(99,102,241,.04)',
    layers: [
      { emoji: '💡', count: 14, speed: 0.9 },
      { emoji: '🚗', count: 4, speed: 0.3 },
    ],
    weather: ['clear', 'rain', 'storm'],
  },
  {
    id: 'space',
    name: 'فضاء',
    icon: '🚀',
    bg: '#020208',
    grid: 'rgba(168,85,247,.04)',
    wall: '#581c87',
    wallGlow: 'rgba(168,85,247,.5)',
    ambient: 'rgba(168,85,247,.04)',
    layers: [
      { emoji: '💫', count: 20, speed: 0.5 },
      { emoji: '🪐', count: 4, speed: 0.12 },
    ],
    weather: ['clear', 'nebula', 'meteor'],
  },
  {
    id: 'neon',
    name: 'نيون',
    icon: '💜',
    bg: '#04000c',
    grid: 'rgba(236,72,153,.05)',
    wall: '#831843',
    wallGlow: 'rgba(236,72,153,.5)',
    ambient: 'rgba(236,72,153,.05)',
    layers: [
      { emoji: '💎', count: 10, speed: 0.6 },
      { emoji: '⚡', count: 12, speed: 1.2 },
    ],
    weather: ['clear', 'glitch', 'pulse'],
  },
]

export interface PlayerColors {
  head: string
  body: string
  glow: string
  trail: string
  dot: string
}

/**
 * Four entries, as many as there are players with keys and starting places.
 */
export const P_COLORS: readonly [PlayerColors, PlayerColors, PlayerColors, PlayerColors] = [
  { head: '#22c55e', body: '#15803d', glow: 'rgba(34,197,94,.6)', trail: 'rgba(34,197,94,.35)', dot: '#22c55e' },
  { head: '#3b82f6', body: '#1d4ed8', glow: 'rgba(59,130,246,.6)', trail: 'rgba(59,130,246,.35)', dot: '#3b82f6' },
  { head: '#f59e0b', body: '#d97706', glow: 'rgba(245,158,11,.6)', trail: 'rgba(245,158,11,.35)', dot: '#f59e0b' },
  { head: '#ec4899', body: '#be185d', glow: 'rgba(236,72,153,.6)', trail: 'rgba(236,72,153,.35)', dot: '#ec4899' },
]

/**
 * `as const` keeps the ids as literal types, so SkinId takes in a new entry by itself.
 */
export const SKINS = [
  { id: 'default', name: 'أصلي', price: 0 },
  { id: 'rainbow', name: 'قوس قزح', price: 500 },
  { id: 'fire', name: 'ناري', price: 400 },
  { id: 'neon', name: 'نيون', price: 350 },
  { id: 'metallic', name: 'معدني', price: 600 },
  { id: 'golden', name: 'ذهبي', price: 800 },
] as const
export type Skin = (typeof SKINS)[number]
export type SkinId = Skin['id']

/**
 * The radii decide collisions too, so a higher tier is easier to hit but also reaches further: a
 * headR of 10 takes fruit within 23 units, one of 13 within 26.
 */
export interface Tier {
  name: string
  emoji: string
  minScore: number
  headR: number
  bodyR: number
  /** The least length of a body at this tier. */
  segments: number
  /** Overrides the colours of skins. */
  color?: string
  crown?: boolean
  bodyStyle: 'smooth' | 'scales' | 'dragon' | 'electric' | 'royal'
  particles?: 'fire' | 'lightning' | 'sparkle'
  trailType: 'normal' | 'fire' | 'electric' | 'sparkle'
}

/**
 * Must stay in rising order of minScore, or getTier would pick the wrong entry.
 */
export const TIERS: readonly [Tier, ...Tier[]] = [
  { name: 'دودة', emoji: '🟢', minScore: 0, headR: 10, bodyR: 8, segments: 15, bodyStyle: 'smooth', trailType: 'normal' },
  { name: 'متقشّر', emoji: '🐊', minScore: 200, headR: 11, bodyR: 9, segments: 18, bodyStyle: 'scales', trailType: 'normal' },
  {
    name: 'تنين',
    emoji: '🔥',
    minScore: 500,
    headR: 12,
    bodyR: 9,
    segments: 20,
    bodyStyle: 'dragon',
    particles: 'fire',
    trailType: 'fire',
  },
  {
    name: 'كهربائي',
    emoji: '⚡',
    minScore: 1000,
    headR: 12,
    bodyR: 9,
    segments: 22,
    bodyStyle: 'electric',
    particles: 'lightning',
    trailType: 'electric',
  },
  {
    name: 'ملكي',
    emoji: '👑',
    minScore: 2000,
    headR: 13,
    bodyR: 10,
    segments: 25,
    color: '#ffd700',
    crown: true,
    bodyStyle: 'royal',
    particles: 'sparkle',
    trailType: 'sparkle',
  },
]

/**
 * Searches from the end, so the highest tier reached wins: 999 gives the one from 500, and 1000
 * the next. A negative score or NaN matches none and gets the first.
 */
export function getTier(score: number): Tier {
  return TIERS.findLast((tier) => score >= tier.minScore) ?? TIERS[0]
}

/**
 * `value` goes to the score and `growth` to the snake's length.
 */
export interface Fruit {
  emoji: string
  value: number
  growth: number
  chance: number
}

/**
 * The chances add up to 1, so a new fruit needs its share taken from the others to keep that sum.
 */
export const FRUITS: readonly [Fruit, ...Fruit[]] = [
  { emoji: '🍎', value: 10, growth: 1, chance: 0.38 },
  { emoji: '🍊', value: 20, growth: 1, chance: 0.25 },
  { emoji: '🍇', value: 30, growth: 2, chance: 0.18 },
  { emoji: '🍓', value: 50, growth: 2, chance: 0.1 },
  { emoji: '⭐', value: 100, growth: 3, chance: 0.06 },
  { emoji: '💎', value: 150, growth: 1, chance: 0.03 },
]

/** What a power-up does to the snake that takes it, until its time is over. */
export type Effect = 'shield' | 'speed' | 'multi' | 'magnet' | 'ghost'

export interface PowerUp {
  emoji: string
  /**
   * 'freeze' isn't an Effect because it works on the other snakes, as their frozenUntil, and not
   * on the taker.
   */
  type: Effect | 'freeze'
  /** Milliseconds. */
  dur: number
  name: string
}

export const POWER_UPS: readonly [PowerUp, ...PowerUp[]] = [
  { emoji: '🛡️', type: 'shield', dur: 8000, name: 'درع' },
  { emoji: '⚡', type: 'speed', dur: 5000, name: 'سرعة' },
  { emoji: '💎', type: 'multi', dur: 6000, name: 'مضاعف ×2' },
  { emoji: '🧲', type: 'magnet', dur: 7000, name: 'مغناطيس' },
  { emoji: '❄️', type: 'freeze', dur: 4000, name: 'تجميد' },
  { emoji: '👻', type: 'ghost', dur: 5000, name: 'شبح' },
]

const SPAWN_MARGIN = 120

/**
 * The order is left, right, top, bottom, each heading for the middle. Two players thus face each
 * other across 1560 units; a number above four still gives four places.
 */
export function getSpawnPositions(players: number) {
  const spawns = [
    { x: SPAWN_MARGIN, y: ARENA_H / 2, heading: RIGHT },
    { x: ARENA_W - SPAWN_MARGIN, y: ARENA_H / 2, heading: LEFT },
    { x: ARENA_W / 2, y: SPAWN_MARGIN, heading: DOWN },
    { x: ARENA_W / 2, y: ARENA_H - SPAWN_MARGIN, heading: UP },
  ]
  return spawns.slice(0, players)
}
