import { useState } from 'react'
import { storedSetting } from '@/core/storage/stored-setting'

/** Strangers may be listening: nobody is heard who hasn't switched it on. Whoever has is heard in the next match too. */
const micMuted = storedSetting('jebo_match_mic_muted', true)

export type VoiceTrouble = { type: 'refused' | 'no-microphone' } | { type: 'network'; message: string }

const isOfNetwork = (trouble: VoiceTrouble | null) => trouble?.type === 'network'

/** The own microphone and whom one listens to; the voice chat follows them. */
export function useVoiceSwitches() {
  const isMicMuted = micMuted.useValue()
  const [mutedPlayers, setMutedPlayers] = useState<Readonly<Record<string, boolean>>>({})
  const [connectedPlayers, setConnectedPlayers] = useState<readonly string[]>([])
  const [trouble, setTrouble] = useState<VoiceTrouble | null>(null)
  /** What was pressed last: its trouble is told at once. */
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
    /** A mark on the button, until it is pressed. */
    trouble,
    explained: isAnswer ? trouble : null,
    stopExplaining: () => setAsked(null),
    retry() {
      if (!isOfNetwork(trouble)) return switchMic(false)
      setTrouble(null)
      setAttempt(attempt + 1)
    },
    /** Grows with every try that somebody asks for. */
    attempt,
    /** Told by the voice chat, as are the next two. */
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
