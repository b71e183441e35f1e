import type { ComponentType } from 'react'
import { useParams } from 'wouter'

/** Mounts the screen anew for every match, so that the next one starts without anything of the last. */
export function MatchRoute({ screen: Screen }: { screen: ComponentType<{ sessionId: string | null }> }) {
  const { sessionId = null } = useParams()
  return <Screen key={sessionId} sessionId={sessionId} />
}
