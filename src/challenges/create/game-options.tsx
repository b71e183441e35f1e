import { useQuery } from '@tanstack/react-query'
import { challengeSettingsQuery } from '@/challenges/challenge-reads'
import { moveLimitText, secondsPerMove } from '@/challenges/challenge-rules'
import { CHESS_TIME_CONTROLS } from '@/challenges/chess-time-controls'
import { type CreateForm, hasFourSeats } from '@/challenges/create/create-form'
import { latinDigits } from '@/core/helpers/latin-digits'
import { useI18n } from '@/core/translation/i18n-provider'
import { Choice } from '@/kit/choice'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'

export interface CreateFieldsProps {
  form: CreateForm
  change: (part: Partial<CreateForm>) => void
}

/** What only some games ask for. */
export function GameOptions({ form, change }: CreateFieldsProps) {
  const { t, localized } = useI18n()
  const { data: settings } = useQuery(challengeSettingsQuery(form.game ?? undefined))
  const moveLimit = form.game === null ? 0 : secondsPerMove(form.game, settings?.turnTimeoutSeconds)
  return (
    <>
      {hasFourSeats(form.game) && (
        <Choice
          label={localized(t('challenges.numberOfPlayers'), 'عدد اللاعبين')}
          chosen={form.players}
          onChoose={(players) => change({ players })}
          options={([2, 4] as const).map((value) => ({
            value,
            label: localized(`${value} ${t('challenges.players')}`, value === 2 ? 'لاعبان' : '4 لاعبين'),
            disabled: value === 4 && form.opponent === 'zep9',
            testId: `button-players-${value}`,
          }))}
        />
      )}
      {form.game === 'chess' && (
        <Choice
          label={localized('Chess System (Time Control)', 'نظام اللعب (الوقت)')}
          chosen={form.chessSystem}
          onChoose={(chessSystem) => change({ chessSystem })}
          options={CHESS_TIME_CONTROLS.map(({ key, name, nameAr, time }) => ({
            value: key,
            label: (
              <>
                {localized(name, nameAr)} <bdi>{time}</bdi>
              </>
            ),
            testId: `button-chess-system-${key}`,
          }))}
        />
      )}
      {form.game === 'domino' && (
        <Choice
          label={t('tarneeb.targetScore')}
          chosen={form.dominoTarget}
          onChoose={(dominoTarget) => change({ dominoTarget })}
          options={([101, 201] as const).map((value) => ({ value, label: value, testId: `button-domino-target-${value}` }))}
        />
      )}
      {form.game === 'languageduel' && <DuelOptions form={form} change={change} />}
      <p className="text-xs text-muted-foreground empty:hidden">{moveLimitText(moveLimit, { t })}</p>
    </>
  )
}

const languages = [
  { name: 'nativeLanguage', label: 'settings.language', usual: 'ar', testId: 'input-language-duel-native' },
  { name: 'targetLanguage', label: 'languageduel.answerLanguage', usual: 'en', testId: 'input-language-duel-target' },
] as const

function DuelOptions({ form, change }: CreateFieldsProps) {
  const { t } = useI18n()
  return (
    <>
      <div className="grid grid-cols-2 gap-2">
        {languages.map(({ name, label, usual, testId }) => (
          <FormRow key={name} label={t(label)} htmlFor={testId}>
            <Input
              id={testId}
              dir="ltr"
              autoCapitalize="none"
              placeholder={usual}
              value={form[name]}
              onChange={(event) => change({ [name]: event.target.value })}
              data-testid={testId}
            />
          </FormRow>
        ))}
      </div>
      <Choice
        label={t('challenges.languageDuel.mode')}
        chosen={form.duelMode}
        onChoose={(duelMode) => change({ duelMode })}
        options={(['typed', 'spoken', 'mixed'] as const).map((value) => ({
          value,
          label: t(`languageduel.mode.${value}`),
          testId: `button-language-duel-mode-${value}`,
        }))}
      />
      <FormRow label={t('baloot.targetPoints')} htmlFor="duel-points">
        <Input
          id="duel-points"
          inputMode="numeric"
          value={form.duelPoints}
          onChange={(event) => change({ duelPoints: latinDigits(event.target.value) })}
          onBlur={() => Number(form.duelPoints) || change({ duelPoints: '10' })}
          data-testid="input-language-duel-points"
        />
      </FormRow>
    </>
  )
}
