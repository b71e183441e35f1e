import type { Hub } from './sockets/hub'

/** Staff changed settings that open pages have read. */
export function announceChange(hub: Hub, type: 'game_config_changed' | 'p2p_settings_changed' | 'config_updated'): void {
  hub.broadcast({ type: 'system_event', event: { type } })
  // The staff's list of games listens without signing in.
  if (type === 'game_config_changed') hub.sendToEveryone({ type })
}
