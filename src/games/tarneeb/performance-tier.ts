import { useSyncExternalStore } from 'react'

export type PerformanceTier = 'lite' | 'standard' | 'ultra'

interface DeviceFacts {
  prefersLessMotion: boolean
  cores: number
  /** Gigabytes. */
  memory: number
  width: number
  userAgent: string
}

const PHONE = /android|iphone|ipad|ipod|mobile/i

/** How much motion the table affords on a device. */
export function performanceTier({ prefersLessMotion, cores, memory, width, userAgent }: DeviceFacts): PerformanceTier {
  if (prefersLessMotion) return 'lite'
  if (PHONE.test(userAgent) || width <= 900) return cores >= 6 && memory >= 4 ? 'ultra' : 'lite'
  return cores >= 8 && memory >= 8 ? 'ultra' : 'standard'
}

export function detectTarneebPerformanceTier(): PerformanceTier {
  const memory: unknown = 'deviceMemory' in navigator ? navigator.deviceMemory : undefined
  return performanceTier({
    prefersLessMotion: matchMedia('(prefers-reduced-motion: reduce)').matches,
    cores: navigator.hardwareConcurrency || 4,
    memory: typeof memory === 'number' ? memory : 4,
    width: window.innerWidth,
    userAgent: navigator.userAgent,
  })
}

function onResize(listener: () => void): () => void {
  window.addEventListener('resize', listener)
  return () => window.removeEventListener('resize', listener)
}

export const usePerformanceTier = (): PerformanceTier => useSyncExternalStore(onResize, detectTarneebPerformanceTier)
