/*
 * Switches the sounds of this device on or off, sets their volume and plays samples. All state
 * lives in `useSound`; the volume and the sample buttons are rendered only while sounds are
 * enabled.
 */
import { Volume2, VolumeX } from 'lucide-react'
import { useId } from 'react'
import { SettingsGroup, SwitchRow } from '@/core/parts/settings-card'
import { useSound } from '@/core/sound/sound-settings'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Slider } from '@/kit/slider'

/**
 * Each pair holds the name handed to `play` and the translation key of its button. `as const`
 * keeps both as literal types, so they aren't widened to plain strings.
 */
const samples = [
  ['click', 'settings.testClick'],
  ['success', 'settings.testSuccess'],
  ['notification', 'settings.testNotification'],
  ['coin', 'settings.testCoin'],
  ['win', 'settings.testWin'],
] as const

/** What this device plays; nothing of it goes to the server. */
export function SoundSettings() {
  const { t } = useI18n()
  const { enabled, volume, toggle, setVolume, play } = useSound()
  const id = useId()
  // The volume is held as a fraction, while the slider works in whole percent and divides by 100
  // on the way back: moving it to 40 sets 0.4. Rounding hides floating-point remains, as 0.29 *
  // 100 gives 28.999999999999996.
  const percent = Math.round(volume * 100)
  return (
    <SettingsGroup icon={enabled ? Volume2 : VolumeX} title={t('settings.soundEffects')}>
      <SwitchRow
        label={t('settings.enableSounds')}
        description={t('settings.enableSoundsDesc')}
        checked={enabled}
        onChange={() => void toggle()}
      />
      {enabled && (
        <>
          <div>
            <div className="flex items-center justify-between text-sm">
              <label htmlFor={id} className="font-medium">
                {t('settings.volume')}
              </label>
              <span className="tabular text-muted-foreground">{percent}%</span>
            </div>
            <Slider id={id} value={percent} onValueChange={(value) => setVolume(value / 100)} />
          </div>
          <div className="flex flex-wrap gap-2">
            {samples.map(([name, label]) => (
              <Button key={name} variant="outline" size="sm" onClick={() => play(name)}>
                {t(label)}
              </Button>
            ))}
          </div>
        </>
      )}
    </SettingsGroup>
  )
}
