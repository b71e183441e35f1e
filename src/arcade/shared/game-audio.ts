export interface Sound {
  frequency: number
  /** How long it sounds, in ms. */
  duration: number
  wave: OscillatorType
  gain: number
  fades?: boolean
}

const SILENCE = 0.001
/** A faded tone runs on a moment longer, so that its end doesn't click. */
const FADE_REST = 20

let context: AudioContext | undefined

/** Browsers allow sound only after a press, so the first one calls this. */
export function initAudio(): void {
  try {
    context ??= new AudioContext()
  } catch {
    // The page stays silent.
  }
}

export function playSound(sound: Sound): void {
  try {
    if (context) playIn(context, sound)
  } catch {
    // A sound that fails costs nothing else.
  }
}

function playIn(audio: AudioContext, { frequency, duration, wave, gain, fades = false }: Sound): void {
  if (audio.state !== 'running') void audio.resume().catch(() => undefined)
  const start = audio.currentTime
  const oscillator = new OscillatorNode(audio, { type: wave, frequency })
  const volume = new GainNode(audio, { gain })
  if (fades) {
    volume.gain.setValueAtTime(gain, start)
    volume.gain.exponentialRampToValueAtTime(SILENCE, start + duration / 1000)
  }
  oscillator.connect(volume).connect(audio.destination)
  oscillator.start(start)
  oscillator.stop(start + (duration + (fades ? FADE_REST : 0)) / 1000)
}
