export type Waveform = 'sine' | 'square' | 'triangle' | 'sawtooth'

export interface Tone {
  frequency: number
  /** In seconds, like `delay`. */
  duration: number
  waveform: Waveform
  gain: number
  delay?: number
}

export interface Noise {
  duration: number
  gain: number
}

const SILENCE = 0.001
const NOISE_CUT = 800

let context: AudioContext | null = null

/** Makes the one audio context on the first sound; browsers keep it suspended until the user has pressed something. */
function withContext(play: (audio: AudioContext) => void): void {
  try {
    context ??= new AudioContext()
    if (context.state === 'suspended') context.resume().catch(() => undefined)
    play(context)
  } catch {
    // A device without sound stays silent.
  }
}

export function playTone({ frequency, duration, waveform, gain, delay = 0 }: Tone): void {
  withContext((audio) => {
    const start = audio.currentTime + delay
    const oscillator = new OscillatorNode(audio, { type: waveform, frequency })
    const level = new GainNode(audio, { gain: 0 })
    level.gain.setValueAtTime(gain, start)
    level.gain.exponentialRampToValueAtTime(SILENCE, start + duration)
    oscillator.connect(level).connect(audio.destination)
    oscillator.start(start)
    oscillator.stop(start + duration + 0.01)
  })
}

/** A burst that fades with the cube of the elapsed time: dice, tiles and cards on a table. */
export function playNoise({ duration, gain }: Noise): void {
  withContext((audio) => {
    const length = Math.floor(audio.sampleRate * duration)
    const buffer = audio.createBuffer(1, length, audio.sampleRate)
    const samples = buffer.getChannelData(0)
    for (let index = 0; index < length; index += 1) samples[index] = (2 * Math.random() - 1) * (1 - index / length) ** 3
    const source = new AudioBufferSourceNode(audio, { buffer })
    source
      .connect(new BiquadFilterNode(audio, { type: 'highpass', frequency: NOISE_CUT }))
      .connect(new GainNode(audio, { gain }))
      .connect(audio.destination)
    source.start()
  })
}
