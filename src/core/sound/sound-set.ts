import { type NoiseColour, playNoise, playTone, type Waveform } from '@/core/sound/synth'

interface SoundPart {
  /** Milliseconds after the sound began. */
  at: number
  play: () => void
}

export function tone(frequency: number, duration: number, waveform: Waveform, gain: number, at = 0): SoundPart {
  return { at, play: () => playTone({ frequency, duration, waveform, gain }) }
}

export function noise(duration: number, gain: number, at = 0, colour?: NoiseColour): SoundPart {
  return { at, play: () => playNoise({ duration, gain, colour }) }
}

/** Named sounds behind one switch, which every part asks again when its time has come. */
export function soundSet<Name extends string>(
  isEnabled: () => boolean,
  sounds: Record<Name, readonly SoundPart[]>,
): Record<Name, () => void> {
  const playPart = ({ play }: SoundPart) => {
    if (isEnabled()) play()
  }
  const start = (parts: readonly SoundPart[]) => () => {
    for (const part of parts) {
      if (part.at === 0) playPart(part)
      else setTimeout(playPart, part.at, part)
    }
  }
  const entries = Object.entries<readonly SoundPart[]>(sounds).map(([name, parts]) => [name, start(parts)])
  return Object.fromEntries(entries)
}
