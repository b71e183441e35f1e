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

export function playSound({ frequency, duration, wave, gain, fades = false }: Sound): void {
  if (!context) return
  if (context.state !== 'running') void context.resume().catch(() => undefined)
  const start = context.currentTime
  const oscillator = new OscillatorNode(context, { type: wave, frequency })
  const volume = new GainNode(context, { gain })
  if (fades) {
    volume.gain.setValueAtTime(gain, start)
    volume.gain.exponentialRampToValueAtTime(SILENCE, start + duration / 1000)
  }
  oscillator.connect(volume).connect(context.destination)
  oscillator.start(start)
  oscillator.stop(start + (duration + (fades ? FADE_REST : 0)) / 1000)
}
