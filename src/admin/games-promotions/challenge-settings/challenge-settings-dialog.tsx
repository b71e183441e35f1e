import { useQuery } from '@tanstack/react-query'
import {
  type ChallengeSettings,
  challengeSettingsQuery,
  type DecimalSetting,
  hasTurnTime,
  SETTINGS,
  type SettingsForm,
  settingsError,
  type SwitchSetting,
  type WholeSetting,
  wholes,
} from '@/admin/games-promotions/challenge-settings/setting-records'
import { WholeField } from '@/admin/games-promotions/whole-field'
import { arabicWordsOr } from '@/admin/shared/arabic-failure'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SettingsGroup, SwitchRow } from '@/core/parts/settings-card'
import { PERCENT } from '@/core/helpers/typed-number'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'

function formOf(settings: ChallengeSettings): SettingsForm {
  const { id: _, gameType: __, ...form } = settings
  return form
}

/** The rules of one game. */
export function ChallengeSettingsDialog({ settings, onClose }: { settings: ChallengeSettings; onClose: () => void }) {
  const { gameType } = settings
  const form = useRecordForm(useQuery(challengeSettingsQuery), settings, formOf)
  const { values, change } = form
  const save = useApiAction(async () => askApi('PUT', apiPath`/api/admin/challenge-settings/${gameType}`, await form.latest()), {
    refreshes: [[SETTINGS]],
    done: { title: 'تم التحديث', description: `تم تحديث إعدادات ${gameType} بنجاح` },
    ...arabicWordsOr('Failed to update'),
    then: onClose,
  })
  const submit = () => {
    const error = settingsError(values)
    if (error === undefined) save.run()
    else save.refuse(error, 'خطأ')
  }
  const decimal = (name: DecimalSetting, label: string, hint?: string) => (
    <NumberFormRow
      id={name}
      label={label}
      hint={hint}
      range={name.endsWith('Percent') ? PERCENT : undefined}
      value={values[name]}
      onValueChange={(text) => change({ [name]: text })}
    />
  )
  const whole = (name: WholeSetting, label: string, hint?: string) => (
    <WholeField
      id={name}
      label={label}
      hint={hint}
      value={values[name]}
      otherwise={wholes[name]}
      mayBeZero={name === 'maxSpectators'}
      onValueChange={(value) => change({ [name]: value })}
    />
  )
  const toggle = (name: SwitchSetting, label: string, description?: string) => (
    <SwitchRow label={label} description={description} checked={values[name]} onChange={(isOn) => change({ [name]: isOn })} />
  )
  return (
    <Form className="flex flex-col gap-5" onSubmit={submit}>
      {toggle('isEnabled', 'تفعيل التحديات', 'السماح بإنشاء تحديات جديدة لهذه اللعبة')}
      <SettingsGroup title="إعدادات العمولة والمالية">
        <div className="grid gap-4 sm:grid-cols-2">
          {decimal('commissionPercent', 'عمولة المنصة (%)', '0-50% من إجمالي الرهان')}
          {decimal('withdrawPenaltyPercent', 'غرامة الانسحاب (%)', 'غرامة إلغاء التحدي المنتظر (0 = استرداد كامل)')}
          {decimal('minStake', 'الحد الأدنى للرهان ($)')}
          {decimal('maxStake', 'الحد الأقصى للرهان ($)', '0 = بدون حد أقصى')}
        </div>
      </SettingsGroup>
      <SettingsGroup title="إعدادات الاستسلام">
        {toggle('allowSurrender', 'السماح بالاستسلام')}
        {values.allowSurrender && (
          <div className="grid gap-4 sm:grid-cols-3">
            {decimal('surrenderWinnerPercent', 'نصيب الفائز (%)')}
            {decimal('surrenderLoserRefundPercent', 'استرداد الخاسر (%)')}
            {whole('minMovesBeforeSurrender', 'الحد الأدنى من الحركات', 'منع الاستسلام المبكر (مكافحة غسيل الأموال)')}
          </div>
        )}
        {toggle('allowDraw', 'السماح بالتعادل')}
      </SettingsGroup>
      <SettingsGroup title="إعدادات التوقيت">
        <div className="grid gap-4 sm:grid-cols-3">
          {whole(
            'turnTimeoutSeconds',
            'مهلة الدور (ثانية)',
            hasTurnTime(gameType)
              ? 'تظهر للاعبين وتسري على التحديات الجديدة'
              : 'بلا أثر في الشطرنج: لكل لاعب ساعته، وبعد 30 ثانية تُلعب النقلة تلقائياً',
          )}
          {whole('reconnectGraceSeconds', 'مهلة إعادة الاتصال (ثانية)')}
          {whole('challengeExpiryMinutes', 'انتهاء التحدي (دقيقة)')}
        </div>
      </SettingsGroup>
      <SettingsGroup title="إعدادات الأمان">
        <div className="grid gap-4 sm:grid-cols-2">
          {whole('maxConcurrentChallenges', 'الحد الأقصى للتحديات المتزامنة', 'منع استنزاف الرصيد')}
          {whole('maxSpectators', 'الحد الأقصى للمشاهدين')}
        </div>
        {toggle('allowSpectators', 'السماح بالمشاهدين')}
      </SettingsGroup>
      <DialogFooter>
        <Button type="button" variant="outline" disabled={save.isSending} onClick={onClose}>
          إلغاء
        </Button>
        <Button type="submit" loading={save.isSending}>
          حفظ الإعدادات
        </Button>
      </DialogFooter>
    </Form>
  )
}
