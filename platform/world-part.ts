import type { World } from './world'

/** Records that one family of endpoints owns and others may use, made on first use. */
export function worldPart<Part>(create: (world: World) => Part): (world: World) => Part {
  const parts = new WeakMap<World, { part: Part }>()
  return (world) => {
    const known = parts.get(world)
    if (known !== undefined) return known.part
    const part = create(world)
    parts.set(world, { part })
    return part
  }
}
