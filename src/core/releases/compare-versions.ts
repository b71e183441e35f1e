const pieces = (version: string) => version.split(/\D+/).filter(Boolean).map(Number)

/** 1 when the first version is newer, -1 when it is older, else 0: "1.10" is newer than "1.9". */
export function compareVersions(a: string, b: string): -1 | 0 | 1 {
  const left = pieces(a)
  const right = pieces(b)
  for (let index = 0; index < Math.max(left.length, right.length); index += 1) {
    const difference = (left[index] ?? 0) - (right[index] ?? 0)
    if (difference !== 0) return difference > 0 ? 1 : -1
  }
  return 0
}
