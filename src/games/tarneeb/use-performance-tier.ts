import { useSyncExternalStore } from 'react'
import { detectTarneebPerformanceTier, type PerformanceTier } from '@/games/tarneeb/performance-tier'

function onResize(listener: () => void): () => void {
  window.addEventListener('resize', listener)
  return () => window.removeEventListener('resize', listener)
}

export function usePerformanceTier(): PerformanceTier {
  return useSyncExternalStore(onResize, detectTarneebPerformanceTier)
}
