import { useQuery } from '@tanstack/react-query'
import { Bot } from 'lucide-react'
import { SETTINGS, type SoloConfig, soloQuery } from '@/admin/games-promotions/challenge-settings/setting-records'
import { arabicWordsOr } from '@/admin/shared/arabic-failure'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { SettingsCard } from '@/core/parts/settings-card'
import { readAgain, useSeededForm } from '@/core/actions/use-seeded-form'
import { Button } from '@/kit/button'

const modes = [
  { mode: 'competitive', label: 'وضع تنافسي' },
  { mode: 'friendly_fixed_fee', label: 'وضع ودي برسوم ثابتة' },
]

/** What a match against the platform's agent costs. Nothing can be changed before it was read. */
export function SoloCard() {
  const stored = useQuery(soloQuery)
  const { data, error, refetch } = stored
  const form = useSeededForm<SoloConfig>(data, () => readAgain(stored))
  const save = useApiAction(
    async () => {
      const config = await form.latest()
      await askApi('PUT', `${SETTINGS}/zep9-solo`, config)
      return config
    },
    {
      refreshes: [soloQuery.queryKey],
      done: { title: 'تم الحفظ', description: 'تم تحديث إعدادات اللعب الفردي ZEP9 بنجاح' },
      ...arabicWordsOr('Failed to update ZEP9 settings'),
      refreshed: form.reset,
    },
  )
  const { values } = form
  const isOff = values === undefined || save.isSending
  return (
    <SettingsCard
      icon={Bot}
      title="إعدادات اللعب الفردي مع ZEP9"
      description="اختر بين وضع تنافسي عادي أو وضع ودي برسوم ثابتة تخصم مرة واحدة عند إنشاء التحدي."
    >
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      <div className="grid gap-2 sm:grid-cols-2">
        {modes.map(({ mode, label }) => (
          <Button
            key={mode}
            variant={values?.mode === mode ? 'default' : 'outline'}
            aria-pressed={values?.mode === mode}
            disabled={isOff}
            onClick={() => form.change({ mode })}
          >
            {label}
          </Button>
        ))}
      </div>
      <NumberFormRow
        id="solo-fee"
        label="الرسوم الثابتة (تطبق في الوضع الودي فقط)"
        hint="في الوضع الودي: يخصم هذا المبلغ من المستخدم عند إنشاء التحدي، بدون خصومات/أرباح إضافية عند النهاية."
        disabled={isOff || values.mode !== 'friendly_fixed_fee'}
        value={values?.fixedFee ?? ''}
        onValueChange={(fixedFee) => form.change({ fixedFee })}
      />
      <Button className="self-start" disabled={isOff} loading={save.isSending} onClick={() => save.run()}>
        حفظ إعدادات ZEP9
      </Button>
    </SettingsCard>
  )
}
