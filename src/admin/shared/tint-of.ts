import { type Tint, tints } from '@/kit/tints'

/** The tint behind a stored class name, such as "text-red-500" or "from-blue-500 to-cyan-500"; grey for an unknown one. */
export function tintOf(name: string | null | undefined): Tint {
  const family = /(?:^|-)([a-z]+)-\d{2,3}\b/.exec(name ?? '')?.[1] ?? name ?? ''
  return Object.hasOwn(tints, family) ? (family as Tint) : 'gray'
}
