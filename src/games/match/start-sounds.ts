import { noise, soundSet, tone } from '@/core/sound/sound-set'
import type { NoiseColour } from '@/core/sound/synth'

const soft: NoiseColour = { filter: 'lowpass', frequency: 2000, fade: 2 }

/** They open the match whatever the sound switches say. */
export const startSounds = soundSet(() => true, {
  whoosh: [noise(0.25, 0.1, 0, soft), tone(200, 0.2, 'sine', 0.04), tone(800, 0.15, 'sine', 0.03)],
  vsImpact: [
    noise(0.4, 0.15, 0, soft),
    tone(120, 0.3, 'triangle', 0.12),
    tone(60, 0.5, 'sine', 0.08),
    tone(180, 0.2, 'triangle', 0.06, 100),
  ],
  countdownTick: [tone(800, 0.08, 'square', 0.06), tone(400, 0.06, 'sine', 0.04)],
  gameStartFanfare: [
    tone(440, 0.12, 'triangle', 0.1),
    tone(554, 0.12, 'triangle', 0.1, 80),
    tone(659, 0.12, 'triangle', 0.1, 160),
    tone(880, 0.35, 'triangle', 0.14, 240),
    tone(440, 0.35, 'sine', 0.06, 240),
    noise(0.15, 0.08, 240, soft),
  ],
})
