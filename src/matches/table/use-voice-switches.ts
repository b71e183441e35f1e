import { useState } from 'react'

/** The own microphone and whom one listens to; the voice chat follows them. */
export function useVoiceSwitches() {
  const [isMicMuted, setMicMuted] = useState(false)
  const [mutedPlayers, setMutedPlayers] = useState<Readonly<Record<string, boolean>>>({})
  const [connectedPlayers, setConnectedPlayers] = useState<readonly string[]>([])
  return {
    isMicMuted,
    toggleMic: () => setMicMuted(!isMicMuted),
    mutedPlayers,
    togglePlayer: (id: string) => setMutedPlayers({ ...mutedPlayers, [id]: !mutedPlayers[id] }),
    /** Told by the voice chat. */
    connectedPlayers,
    setConnectedPlayers,
  }
}

export type VoiceSwitches = ReturnType<typeof useVoiceSwitches>
