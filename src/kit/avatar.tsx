import { useState, type ComponentProps } from 'react'
import { cn } from '@/kit/cn'
import { tints } from '@/kit/tints'

type AvatarProps = ComponentProps<'span'> & {
  src?: string | null
  name: string
  /** What stands in for the picture, where it isn't the first letters of the name. */
  letters?: string
  size?: number
}

export function Avatar({ src, name, letters = initials(name), size = 40, className, style, ...props }: AvatarProps) {
  const [brokenSrc, setBrokenSrc] = useState<string>()
  return (
    <span
      className={cn(
        'inline-flex shrink-0 items-center justify-center overflow-hidden rounded-full font-medium select-none',
        colourOf(name),
        className,
      )}
      style={{ width: size, height: size, fontSize: size * 0.38, ...style }}
      {...props}
    >
      {src && src !== brokenSrc ? (
        <img src={src} alt={name} onError={() => setBrokenSrc(src)} className="size-full object-cover" />
      ) : (
        <span role="img" aria-label={name}>
          {letters}
        </span>
      )}
    </span>
  )
}

const families = [tints.sky, tints.violet, tints.amber, tints.emerald, tints.rose, tints.indigo, tints.orange, tints.cyan]

/** The same name has the same colour everywhere. */
function colourOf(name: string): string | undefined {
  let hash = 2166136261
  for (const letter of name) hash = Math.imul(hash ^ (letter.codePointAt(0) ?? 0), 16777619)
  return families[((hash >>> 13) ^ hash) & 7]?.opaque
}

function initials(name: string): string {
  const words = name.trim().split(/\s+/)
  const ends = words.length > 1 ? [words[0], words.at(-1)] : words
  return ends
    .map((word) => [...(word ?? '')][0] ?? '')
    .join('')
    .toLocaleUpperCase()
}
