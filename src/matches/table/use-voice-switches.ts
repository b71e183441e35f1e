import { useState } from 'react'
import { storedSetting } from '@/core/storage/stored-setting'

/** Outlives a reload: who has muted the microphone isn't heard unawares. */
const micMuted = storedSetting('jebo_match_mic_muted', false)

/** The own microphone and whom one listens to; the voice chat follows them. */
export function useVoiceSwitches() {
  const isMicMuted = micMuted.useValue()
  const [mutedPlayers, setMutedPlayers] = useState<Readonly<Record<string, boolean>>>({})
  const [connectedPlayers, setConnectedPlayers] = useState<readonly string[]>([])
  return {
    isMicMuted,
    toggleMic: micMuted.toggle,
    mutedPlayers,
    togglePlayer: (id: string) => setMutedPlayers({ ...mutedPlayers, [id]: !mutedPlayers[id] }),
    /** Told by the voice chat. */
    connectedPlayers,
    setConnectedPlayers,
  }
}

export type VoiceSwitches = ReturnType<typeof useVoiceSwitches>
