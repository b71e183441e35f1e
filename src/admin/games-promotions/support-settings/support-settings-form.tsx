import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { showFault } from '@/admin/games-promotions/show-fault'
import {
  isWhole,
  newSettings,
  SUPPORT_SETTINGS,
  supportErrors,
  type SupportSettings,
  supportSettingsQuery,
  type TextSetting,
  type WeightSetting,
  weightSum,
} from '@/admin/games-promotions/support-settings/support-records'
import { askOnce } from '@/admin/shared/ask-once'
import { useRecordForm, withoutId } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { PERCENT } from '@/core/helpers/typed-number'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SettingsGroup, SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Slider } from '@/kit/slider'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'

const weights: { name: WeightSetting; label: string; testId: string }[] = [
  { name: 'winRateWeight', label: 'وزن معدل الفوز / Win Rate', testId: 'slider-win-rate' },
  { name: 'experienceWeight', label: 'وزن الخبرة / Experience', testId: 'slider-experience' },
  { name: 'streakWeight', label: 'وزن السلسلة / Streak', testId: 'slider-streak' },
]

/** How spectators back players in one game. */
export function SupportSettingsForm({ settings, onClose }: { settings: SupportSettings | null; onClose: () => void }) {
  const [areErrorsShown, showErrors] = useState(false)
  const form = useRecordForm(useQuery(supportSettingsQuery), settings, (record) => (record ? withoutId(record) : newSettings))
  const { values, change } = form
  const errors = areErrorsShown ? supportErrors(values) : {}
  const save = useApiAction(
    async () => {
      const body = await form.latest()
      return settings === null
        ? askOnce('POST', SUPPORT_SETTINGS, body)
        : askApi('PUT', apiPath`/api/admin/support-settings/${settings.gameType}`, body)
    },
    {
      refreshes: [[SUPPORT_SETTINGS]],
      done: settings ? 'تم تحديث الإعدادات بنجاح' : 'تم إنشاء الإعدادات بنجاح',
      failed: settings ? 'فشل في تحديث الإعدادات' : 'فشل في إنشاء الإعدادات',
      then: onClose,
    },
  )
  const number = (name: TextSetting, label: string, testId: string, placeholder: string) => (
    <NumberFormRow
      id={name}
      label={label}
      // Odds are no thousands either: "1,900" is 1.9, and not 1900 times the stake.
      range={name.endsWith('Amount') ? undefined : PERCENT}
      placeholder={placeholder}
      value={values[name]}
      error={errors[name]}
      onValueChange={(text) => change({ [name]: text })}
      data-testid={testId}
    />
  )
  const hiddenError = values.oddsMode === 'manual' ? errors.winRateWeight : errors.defaultOddsPlayer1 || errors.defaultOddsPlayer2
  return (
    <Form
      className="flex flex-col gap-5"
      onSubmit={(element) => {
        showErrors(true)
        if (Object.keys(supportErrors(values)).length === 0) save.run()
        else showFault(element)
      }}
    >
      <TextFormRow
        id="support-game-type"
        label="نوع اللعبة / Game Type"
        placeholder="مثال: chess, backgammon, domino"
        dir="ltr"
        disabled={settings !== null}
        value={values.gameType}
        error={errors.gameType}
        onValueChange={(gameType) => change({ gameType })}
        data-testid="input-game-type"
      />
      <SwitchRow
        label="تفعيل الدعم / Enable Support"
        checked={values.isEnabled}
        onChange={(isEnabled) => change({ isEnabled })}
        testId="switch-enabled"
      />
      <Tabs value={values.oddsMode} onValueChange={(mode) => change({ oddsMode: mode === 'manual' ? 'manual' : 'automatic' })}>
        <TabsList>
          <TabsTrigger value="automatic" data-testid="tab-automatic">
            الوضع التلقائي
          </TabsTrigger>
          <TabsTrigger value="manual" data-testid="tab-manual">
            الوضع اليدوي
          </TabsTrigger>
        </TabsList>
        <TabsContent value="automatic">
          <SettingsGroup
            framed
            title="أوزان الخوارزمية / Algorithm Weights"
            description={
              <>
                <bdi>يجب أن يساوي المجموع 1.0 - الحالي: {weightSum(values).toFixed(2)}</bdi>{' '}
                <Badge variant={isWhole(values) ? 'success' : 'destructive'}>{isWhole(values) ? 'صحيح ✓' : 'غير صحيح ✗'}</Badge>
              </>
            }
          >
            {weights.map(({ name, label, testId }) => (
              <FormRow
                key={name}
                htmlFor={name}
                label={`${label}: ${values[name].toFixed(2)}`}
                error={name === 'winRateWeight' ? errors.winRateWeight : undefined}
              >
                <Slider
                  id={name}
                  min={0}
                  max={1}
                  step={0.05}
                  value={values[name]}
                  onValueChange={(weight) => change({ [name]: weight })}
                  data-testid={testId}
                />
              </FormRow>
            ))}
          </SettingsGroup>
        </TabsContent>
        <TabsContent value="manual">
          <div className="grid gap-4 sm:grid-cols-2">
            {number('defaultOddsPlayer1', 'احتمالات اللاعب 1 / Player 1 Odds', 'input-odds-player1', '1.80')}
            {number('defaultOddsPlayer2', 'احتمالات اللاعب 2 / Player 2 Odds', 'input-odds-player2', '2.00')}
          </div>
        </TabsContent>
      </Tabs>
      <div className="grid gap-4 sm:grid-cols-3">
        {number('minSupportAmount', 'الحد الأدنى / Min Amount', 'input-min-amount', '10.00')}
        {number('maxSupportAmount', 'الحد الأقصى / Max Amount', 'input-max-amount', '1000.00')}
        {number('houseFeePercent', 'نسبة رسوم المنصة / House Fee (%)', 'input-house-fee', '5.00')}
      </div>
      <SettingsGroup framed title="المطابقة الفورية / Instant Match">
        <SwitchRow
          label="السماح بالمطابقة الفورية"
          checked={values.allowInstantMatch}
          onChange={(allowInstantMatch) => change({ allowInstantMatch })}
          testId="switch-instant-match"
        />
        {values.allowInstantMatch &&
          number('instantMatchOdds', 'احتمالات المطابقة الفورية / Instant Match Odds', 'input-instant-odds', '1.90')}
      </SettingsGroup>
      {hiddenError && (
        <p role="alert" className="text-sm text-destructive-text">
          {hiddenError}
        </p>
      )}
      <DialogFooter>
        <Button type="button" variant="outline" disabled={save.isSending} onClick={onClose}>
          إلغاء / Cancel
        </Button>
        <Button type="submit" loading={save.isSending} data-testid="button-submit-settings">
          {settings ? 'تحديث / Update' : 'إنشاء / Create'}
        </Button>
      </DialogFooter>
    </Form>
  )
}
