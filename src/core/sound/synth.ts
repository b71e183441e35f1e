import { wait } from '@/core/helpers/wait'

export type Waveform = 'sine' | 'square' | 'triangle' | 'sawtooth'

export interface Note {
  frequency: number
  /** In seconds, like `delay`. */
  duration: number
  waveform: Waveform
  gain: number
  delay?: number
  /** Where the frequency glides to. */
  glidesTo?: number
}

export interface Noise {
  duration: number
  gain: number
  colour?: NoiseColour
}

/** How a burst is filtered, and the power of the elapsed time with which it fades. */
export interface NoiseColour {
  filter: 'highpass' | 'lowpass'
  frequency: number
  fade: number
}

/** Dice, tiles and cards on a table. */
const CRISP: NoiseColour = { filter: 'highpass', frequency: 800, fade: 3 }
const SILENCE = 0.001

let context: AudioContext | null = null

const isBeforeFirstPress = () => navigator.userActivation?.hasBeenActive === false

/** How late a sound may still come out. */
const LATEST = 500

/** Browsers hold sound back until the user has pressed something; what was played till then must not come out later. */
function playIn(play: (audio: AudioContext) => void): void {
  try {
    const audio = (context ??= new AudioContext())
    if (audio.state === 'running') return play(audio)
    if (isBeforeFirstPress()) return
    const asked = performance.now()
    audio.resume().then(
      () => performance.now() - asked < LATEST && play(audio),
      () => undefined,
    )
  } catch {
    // A device without sound stays silent.
  }
}

/** Safari starts sound only within seconds of a press: each press makes it ready for what comes later. */
if (globalThis.document !== undefined && navigator.vendor.startsWith('Apple')) {
  document.addEventListener('click', () => {
    if (context?.state !== 'running') setTimeout(() => playIn(() => undefined), 300)
  })
}

/** Whether the browser allows sound before the first press: where it doesn't, it refuses even an empty player at once. */
async function tryPlayer(): Promise<boolean> {
  const isRefused = new Audio().play().then(
    () => false,
    (reason: unknown) => reason instanceof Error && reason.name === 'NotAllowedError',
  )
  return !(await Promise.race([isRefused, wait(100).then(() => false)]))
}

/** The first tone asks for all that come before the first press. */
let isAllowed: Promise<boolean> | undefined

/** The one audio context is made by the first sound that may be heard: on a slow phone that takes its time. */
function withContext(play: (audio: AudioContext) => void): void {
  if (context !== null || !isBeforeFirstPress()) playIn(play)
  else void (isAllowed ??= tryPlayer()).then((may) => may && playIn(play))
}

export function playTone({ frequency, duration, waveform, gain, delay = 0, glidesTo }: Note): void {
  withContext((audio) => {
    const start = audio.currentTime + delay
    const oscillator = new OscillatorNode(audio, { type: waveform, frequency })
    if (glidesTo !== undefined) {
      oscillator.frequency.setValueAtTime(frequency, start)
      oscillator.frequency.linearRampToValueAtTime(glidesTo, start + duration)
    }
    const level = new GainNode(audio, { gain: 0 })
    level.gain.setValueAtTime(gain, start)
    level.gain.exponentialRampToValueAtTime(SILENCE, start + duration)
    oscillator.connect(level).connect(audio.destination)
    oscillator.start(start)
    oscillator.stop(start + duration + 0.01)
  })
}

export function playNoise({ duration, gain, colour = CRISP }: Noise): void {
  withContext((audio) => {
    const length = Math.floor(audio.sampleRate * duration)
    const buffer = audio.createBuffer(1, length, audio.sampleRate)
    const samples = buffer.getChannelData(0)
    for (let index = 0; index < length; index += 1) samples[index] = (2 * Math.random() - 1) * (1 - index / length) ** colour.fade
    const source = new AudioBufferSourceNode(audio, { buffer })
    source
      .connect(new BiquadFilterNode(audio, { type: colour.filter, frequency: colour.frequency }))
      .connect(new GainNode(audio, { gain }))
      .connect(audio.destination)
    source.start()
  })
}
