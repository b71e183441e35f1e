import type { PlatformContext } from '../context'
import { matchHostOf } from './match-host'
import type { SocketEndpoint } from './socket-gate'

/** Who answers which socket address. */
export function socketEndpoints({ hub, world }: PlatformContext): Record<string, SocketEndpoint> {
  return { '/ws': hub.accept, '/ws/game': matchHostOf(world).accept }
}
