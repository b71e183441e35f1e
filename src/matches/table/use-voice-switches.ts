import { useState } from 'react'
import { storedSetting } from '@/core/storage/stored-setting'

/** Off until the player switches the microphone on, since strangers listen. Kept for the next match. */
const micMuted = storedSetting('jebo_match_mic_muted', true)

export type VoiceTrouble = { type: 'refused' | 'no-microphone' } | { type: 'network'; message: string }

const isOfNetwork = (trouble: VoiceTrouble | null) => trouble?.type === 'network'

/** The switches of the voice chat: one's own microphone, and each other player's voice. */
export function useVoiceSwitches() {
  const isMicMuted = micMuted.useValue()
  const [mutedPlayers, setMutedPlayers] = useState<Readonly<Record<string, boolean>>>({})
  const [connectedPlayers, setConnectedPlayers] = useState<readonly string[]>([])
  const [trouble, setTrouble] = useState<VoiceTrouble | null>(null)
  /** The player has pressed the microphone, or the mark of a trouble: they are told what is wrong. */
  const [asked, setAsked] = useState<'microphone' | 'trouble' | null>(null)
  const [attempt, setAttempt] = useState(1)
  const switchMic = (isMuted: boolean) => {
    setTrouble(null)
    setAsked('microphone')
    micMuted.set(isMuted)
  }
  const isAnswer = asked === 'trouble' || (asked === 'microphone' && !isOfNetwork(trouble))
  return {
    isMicMuted,
    pressMic: () => (isOfNetwork(trouble) ? setAsked('trouble') : switchMic(!isMicMuted)),
    /** Marked on the microphone's button. */
    trouble,
    explained: isAnswer ? trouble : null,
    stopExplaining: () => setAsked(null),
    retry() {
      if (!isOfNetwork(trouble)) return switchMic(false)
      setTrouble(null)
      setAttempt(attempt + 1)
    },
    /** Grows with every "Retry": the voice chat then connects again. */
    attempt,
    /** For the voice chat, as are the next two. */
    onTrouble(news: VoiceTrouble) {
      if (!isOfNetwork(news)) micMuted.set(true)
      setTrouble(news)
    },
    onJoined() {
      setTrouble((known) => (isOfNetwork(known) ? null : known))
    },
    connectedPlayers,
    setConnectedPlayers,
    mutedPlayers,
    togglePlayer: (id: string) => setMutedPlayers({ ...mutedPlayers, [id]: !mutedPlayers[id] }),
  }
}

export type VoiceSwitches = ReturnType<typeof useVoiceSwitches>
