import { useQuery } from '@tanstack/react-query'
import { KeyRound, Mail } from 'lucide-react'
import type { ReactNode } from 'react'
import { LOGIN_CONFIGS, type LoginConfig, loginConfigsQuery, readLoginConfig } from '@/admin/platform/app-settings/app-setting-reads'
import type { Storing } from '@/admin/platform/app-settings/use-settings-group'
import { SavedSelect } from '@/admin/shared/saved-select'
import { SavedSwitch } from '@/admin/shared/saved-switch'
import { askApi } from '@/core/api/send-api-request'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SettingsCard } from '@/core/parts/settings-card'
import { SocialIcon } from '@/core/parts/social-icons'
import { useI18n } from '@/core/translation/i18n-provider'
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from '@/kit/accordion'
import { FormRow } from '@/kit/form-row'
import { IconTile } from '@/kit/icon-tile'

const loginMethods = [
  { method: 'phone', text: 'Phone', textAr: 'الهاتف', icon: <SocialIcon name="Phone" /> },
  { method: 'email', text: 'Email', textAr: 'البريد الإلكتروني', icon: <Mail aria-hidden /> },
  { method: 'google', text: 'Google', textAr: 'جوجل', icon: <SocialIcon name="SiGoogle" /> },
  { method: 'facebook', text: 'Facebook', textAr: 'فيسبوك', icon: <SocialIcon name="SiFacebook" /> },
  { method: 'telegram', text: 'Telegram', textAr: 'تيليجرام', icon: <SocialIcon name="SiTelegram" /> },
  { method: 'twitter', text: 'Twitter/X', textAr: 'تويتر/إكس', icon: <SocialIcon name="SiX" /> },
]

/** Each control sends its own change at once, also while another is under way. */
export function SignInMethodsCard({ storing }: { storing: Storing }) {
  const { localized } = useI18n()
  const { data, error, isPending, refetch } = useQuery(loginConfigsQuery)
  return (
    <SettingsCard
      icon={KeyRound}
      title={localized('Login Method Settings', 'طرق تسجيل الدخول')}
      description={localized('Configure authentication methods and OTP settings', 'تكوين طرق المصادقة وإعدادات OTP')}
    >
      {isPending && <CardSkeleton rows={3} />}
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data && (
        <Accordion multiple>
          {loginMethods.map(({ method, text, textAr, icon }) => (
            <LoginMethodRow
              key={method}
              name={localized(text, textAr)}
              icon={icon}
              storing={storing}
              config={data.find((config) => config.method === method) ?? readLoginConfig({ method })}
            />
          ))}
        </Accordion>
      )}
    </SettingsCard>
  )
}

interface LoginMethodRowProps {
  name: string
  icon: ReactNode
  config: LoginConfig
  storing: Storing
}

function LoginMethodRow({ name, icon, config, storing }: LoginMethodRowProps) {
  const { localized } = useI18n()
  const { method, isEnabled, otpEnabled, otpLength, otpExpiryMinutes } = config
  const send = (part: Partial<Omit<LoginConfig, 'method'>>) => storing(askApi('PUT', `${LOGIN_CONFIGS}/${method}`, part))
  const saved = {
    refreshes: [[LOGIN_CONFIGS]],
    done: {
      title: localized('Saved', 'تم الحفظ'),
      description: localized('Login method updated', 'تم تحديث طريقة تسجيل الدخول'),
    },
    failed: localized('Failed to update', 'فشل التحديث'),
  }
  const choices = (values: readonly number[], unit: string) =>
    values.map((value) => ({ value: String(value), label: `${value} ${unit}` }))
  return (
    <AccordionItem value={method}>
      <div className="flex items-center gap-4">
        <div className="min-w-0 flex-1">
          <AccordionTrigger>
            <span className="flex flex-1 items-center gap-3">
              <IconTile className="[&_svg]:size-5">{icon}</IconTile>
              {name}
            </span>
          </AccordionTrigger>
        </div>
        <SavedSwitch
          isBare
          label={name}
          isOn={isEnabled}
          save={(isOn) => send({ isEnabled: isOn })}
          {...saved}
          testId={`switch-login-${method}`}
        />
      </div>
      <AccordionContent>
        <div className="grid gap-4 text-foreground sm:grid-cols-3">
          <SavedSwitch
            label={localized('Enable OTP', 'تفعيل OTP')}
            isOn={otpEnabled}
            save={(isOn) => send({ otpEnabled: isOn })}
            {...saved}
            testId={`switch-otp-${method}`}
          />
          <FormRow label={localized('OTP Length', 'طول OTP')} htmlFor={`otp-length-${method}`}>
            <SavedSelect
              id={`otp-length-${method}`}
              value={String(otpLength)}
              save={(value) => send({ otpLength: Number(value) })}
              {...saved}
              options={choices([4, 5, 6, 8], localized('digits', 'أرقام'))}
              triggerTestId={`select-otp-length-${method}`}
            />
          </FormRow>
          <FormRow label={localized('OTP Expiry (minutes)', 'انتهاء OTP (دقائق)')} htmlFor={`otp-expiry-${method}`}>
            <SavedSelect
              id={`otp-expiry-${method}`}
              value={String(otpExpiryMinutes)}
              save={(value) => send({ otpExpiryMinutes: Number(value) })}
              {...saved}
              options={choices([2, 5, 10, 15], localized('minutes', 'دقائق'))}
              triggerTestId={`select-otp-expiry-${method}`}
            />
          </FormRow>
        </div>
      </AccordionContent>
    </AccordionItem>
  )
}
