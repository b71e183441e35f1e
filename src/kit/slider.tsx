import type { ComponentProps, CSSProperties } from 'react'
import { cn } from '@/kit/cn'

type SliderProps = Omit<ComponentProps<'input'>, 'type' | 'value' | 'onChange' | 'min' | 'max'> & {
  value: number
  onValueChange: (value: number) => void
  min?: number
  max?: number
}

export function Slider({ value, onValueChange, min = 0, max = 100, className, style, ...props }: SliderProps) {
  const filled = max > min ? ((value - min) / (max - min)) * 100 : 0
  const fill: CSSProperties & { '--filled': string } = { ...style, '--filled': `${filled}%` }
  return (
    <input
      type="range"
      min={min}
      max={max}
      value={value}
      onChange={(event) => onValueChange(event.target.valueAsNumber)}
      className={cn('slider h-11 w-full min-w-0 disabled:cursor-not-allowed disabled:opacity-50', className)}
      style={fill}
      {...props}
    />
  )
}
