import { useState } from 'react'
import { type SoundName, soundLibrary } from '@/core/sound/sound-library'
import { playTone, type Note } from '@/core/sound/synth'
import { isRecord } from '@/core/records/read-values'
import { safeStorage } from '@/core/storage/safe-storage'

const SETTINGS_KEY = 'jebo_sound_settings'

export interface SoundSettings {
  enabled: boolean
  /** From 0 to 1. */
  volume: number
}

function readSettings(): SoundSettings {
  const stored = safeStorage.local.readJson(SETTINGS_KEY, isRecord) ?? {}
  const { enabled, volume } = stored
  return {
    enabled: typeof enabled === 'boolean' ? enabled : true,
    volume: typeof volume === 'number' && Number.isFinite(volume) ? volume : 0.7,
  }
}

let shared = readSettings()
const sounds: Readonly<Record<string, readonly Note[]>> = soundLibrary

/** Plays a sound of the interface, if the player wants to hear any. */
export function playSound(name: SoundName | (string & {})): void {
  const notes = Object.hasOwn(sounds, name) ? sounds[name] : undefined
  if (notes === undefined || !shared.enabled || shared.volume <= 0) return
  for (const note of notes) playTone({ ...note, gain: note.gain * shared.volume })
}

export function useSound() {
  const [settings, setSettings] = useState(readSettings)

  const change = (part: Partial<SoundSettings>) => {
    shared = { ...shared, ...part }
    setSettings(shared)
    safeStorage.local.writeJson(SETTINGS_KEY, shared)
    playSound('click')
    return shared
  }
  return {
    ...settings,
    play: playSound,
    toggle: () => change({ enabled: !shared.enabled }).enabled,
    setEnabled: (enabled: boolean) => void change({ enabled }),
    setVolume: (volume: number) => void change({ volume: Math.min(1, Math.max(0, volume)) }),
  }
}
