import { cn } from '@/kit/cn'

interface AppLogoProps {
  size?: number
  className?: string
  alt?: string
}

export function AppLogo({ size = 32, className = '', alt = 'JEBO' }: AppLogoProps) {
  const resolution = size > 128 ? 512 : 192
  return (
    <img
      src={`/icons/jebo-gaming-logo-${resolution}x${resolution}.png`}
      alt={alt}
      width={size}
      height={size}
      draggable={false}
      decoding="async"
      loading={size <= 48 ? 'eager' : 'lazy'}
      // On dark surfaces the even darker tile vanishes and the mark, now alone, takes its room.
      className={cn('shrink-0 rounded-md object-contain dark:scale-125 dark:mix-blend-lighten', className)}
      style={{ width: size, height: size }}
    />
  )
}
