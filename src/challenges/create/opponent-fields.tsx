import { Globe, Lock } from 'lucide-react'
import { canBePrivate, isPlayedByZep9, seatsOf } from '@/challenges/create/create-form'
import type { CreateFieldsProps } from '@/challenges/create/game-options'
import { latinDigits } from '@/core/helpers/latin-digits'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'
import { Switch } from '@/kit/switch'

export function VisibilityField({ form, change }: CreateFieldsProps) {
  const { t } = useI18n()
  const isPublic = form.visibility === 'public'
  const isFixed = !canBePrivate(form)
  const publicText = form.opponent === 'friend' && seatsOf(form) === 2 ? 'challenges.anyoneWatches' : 'challenges.publicDesc'
  const iconStyle = (isCurrent: boolean) => cn('size-5 shrink-0', isCurrent ? 'text-primary-text' : 'text-muted-foreground')
  return (
    <div className="flex items-center gap-3">
      <label htmlFor="challenge-visibility" className="flex min-w-0 flex-1 flex-col gap-0.5">
        <span className="text-sm font-medium">{t('challenges.visibility')}</span>
        <span id="challenge-visibility-meaning" className="text-xs text-muted-foreground">
          {t(isPublic ? publicText : 'challenges.privateDesc')}
          {isFixed && <span className="block">{t('challenges.privateForNamed')}</span>}
        </span>
      </label>
      <Lock className={iconStyle(!isPublic)} aria-hidden />
      <Switch
        id="challenge-visibility"
        aria-describedby="challenge-visibility-meaning"
        checked={isPublic}
        disabled={isFixed}
        onCheckedChange={(checked) => change({ visibility: checked ? 'public' : 'private' })}
        data-testid="switch-visibility"
      />
      <Globe className={iconStyle(isPublic)} aria-hidden />
    </div>
  )
}

export function OpponentFields({ form, change }: CreateFieldsProps) {
  const { t } = useI18n()
  const opponents = [
    { value: 'random', label: t('challenges.randomOpponent') },
    { value: 'friend', label: t('challenges.inviteFriend') },
    { value: 'zep9', label: 'ZEP9', disabled: !isPlayedByZep9(form.game) },
  ] as const
  return (
    <>
      <fieldset className="flex flex-col">
        <legend className="mb-1 text-sm font-medium">{t('challenges.opponentType')}</legend>
        {opponents.map(({ value, label, ...option }) => (
          <label key={value} className="flex min-h-11 items-center gap-3 text-sm has-disabled:opacity-50">
            <input
              type="radio"
              name="challenge-opponent"
              value={value}
              checked={form.opponent === value}
              onChange={() => change({ opponent: value })}
              className="size-5 shrink-0 accent-primary"
              {...option}
            />
            {label}
          </label>
        ))}
      </fieldset>
      {form.opponent === 'friend' && (
        <FormRow label={t('challenges.friendAccountId')} htmlFor="friend-account" hint={t('challenges.usernameToo')}>
          <Input
            id="friend-account"
            autoComplete="off"
            placeholder={t('challenges.enterAccountId')}
            value={form.friendAccountId}
            onChange={(event) => change({ friendAccountId: latinDigits(event.target.value) })}
            data-testid="input-friend-id"
          />
        </FormRow>
      )}
    </>
  )
}
