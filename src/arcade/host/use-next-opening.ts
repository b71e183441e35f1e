import { useEffect, useEffectEvent } from 'react'

/** Tells other tabs that something opens here, and hears when it opens in another one afterwards. */
export function useNextOpening(name: string, onOpened: () => void): void {
  const hear = useEffectEvent(onOpened)
  useEffect(() => {
    const channel = new BroadcastChannel(name)
    channel.onmessage = () => hear()
    channel.postMessage('opened')
    return () => channel.close()
  }, [name])
}
