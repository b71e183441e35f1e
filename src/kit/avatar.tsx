import { useState, type ComponentProps } from 'react'
import { cn } from '@/kit/cn'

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
        'inline-flex shrink-0 items-center justify-center overflow-hidden rounded-full bg-accent font-medium text-accent-foreground select-none',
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

function initials(name: string): string {
  const words = name.trim().split(/\s+/)
  const ends = words.length > 1 ? [words[0], words.at(-1)] : words
  return ends.map((word) => [...(word ?? '')][0] ?? '').join('').toLocaleUpperCase()
}
