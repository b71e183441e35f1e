/*
 * Signs staff in to the console in one or two steps, with one form and one action for both. The
 * first step sends the username and password. If the answer carries a challenge token, the token
 * is kept in state, which turns the form into the code step, and the next submit confirms the code
 * against it. A finished sign-in leads to the dashboard, except when the page is standing in for
 * another page after a session ended.
 */
import { KeyRound, Lock, ShieldCheck, User } from 'lucide-react'
import { type ComponentProps, useState } from 'react'
import { useLocation } from 'wouter'
import { useApiAction } from '@/core/actions/use-api-action'
import { useStaff } from '@/core/session/staff-session'
import { hasAdminAccessEnded } from '@/core/access/staff-token'
import { latinDigits } from '@/core/helpers/latin-digits'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { type Icon, IconSlot } from '@/kit/icon-slot'
import { Input } from '@/kit/input'
import { Notice } from '@/kit/notice'

type FieldProps = ComponentProps<typeof Input> & { id: string; label: string; icon: Icon; hint?: string }

/**
 * Joins label, icon and input; the id ties the label to the input. The caller's props are spread
 * last, so they can override the placeholder, `required` or the padding that makes room for the
 * icon.
 */
function Field({ id, label, icon, hint, ...input }: FieldProps) {
  return (
    <FormRow label={label} htmlFor={id} hint={hint}>
      <div className="relative">
        <span className="pointer-events-none absolute start-3 top-3.5 text-muted-foreground [&_svg]:size-4" aria-hidden>
          <IconSlot icon={icon} />
        </span>
        <Input id={id} placeholder={label} required className="ps-10" {...input} />
      </div>
    </FormRow>
  )
}

/** The staff's own sign-in, shown wherever the console is opened without one. */
export default function AdminLoginPage() {
  const { t, localized, dir } = useI18n()
  const { signIn, confirm } = useStaff()
  const [path, navigate] = useLocation()
  // Worked out once, on the first render, and then kept. Signing in may change what
  // hasAdminAccessEnded gives, and a value read later could flip during the attempt and send the
  // person away from the page they came for. At '/admin' itself it is false, so sign-in goes on to
  // the dashboard.
  const [isReturning] = useState(() => hasAdminAccessEnded() && path !== '/admin')
  const [credentials, setCredentials] = useState({ username: '', password: '' })
  const [code, setCode] = useState('')
  /** Names the second step while it is open. */
  const [challengeToken, setChallengeToken] = useState<string | null>(null)
  // The token alone decides the step, so there is no second flag that could disagree with it.
  const isSecondStep = challengeToken !== null

  const attempt = useApiAction(
    async () => {
      // On the second step the code goes with the token of its challenge. The username and
      // password aren't sent again.
      const answer = isSecondStep ? await confirm(code, challengeToken) : await signIn(credentials.username, credentials.password)
      // At the address of another page, that page takes this one's place by itself.
      if (answer.isDone && !isReturning) navigate('/admin/dashboard')
      // Returned even when sign-in isn't finished, since `done` and `then` below tell the outcomes
      // apart by it.
      return answer
    },
    {
      failed: t('auth.tryAgain'),
      // Picks the message for an answer that came back: signed in, signed in but not storable by
      // this browser, or a code is needed. Null stands for the case with none of these. Requests
      // that fail outright use `failed` above.
      done: (answer) => {
        if (answer.isDone) return { title: t('common.success'), description: `${t('auth.signIn')} · ${t('nav.admin')}` }
        if (answer.isLost) {
          const description = localized(
            "This browser can't keep your sign-in: its storage is full or blocked. Delete this site's data in the browser's settings and sign in again.",
            'لا يستطيع هذا المتصفح حفظ تسجيل دخولك: مساحة التخزين ممتلئة أو محظورة. احذف بيانات هذا الموقع من إعدادات المتصفح ثم سجّل الدخول مجددًا.',
          )
          // The request itself went through, so the error look has to be asked for here.
          return { variant: 'destructive', title: t('common.error'), description }
        }
        return answer.challengeToken === null ? null : { title: t('settings.twoFactorAuth'), description: t('settings.twoFactorCode') }
      },
      // Opens the code step when there is a challenge. The code is emptied with each new token, so
      // digits typed for an earlier challenge aren't sent with this one.
      then: (answer) => {
        if (answer.isDone || answer.challengeToken === null) return
        setChallengeToken(answer.challengeToken)
        setCode('')
      },
    },
  )
  // Dropping the token brings back the first step. The credentials are left alone, so that form
  // comes back filled in, and submitting it starts a new sign-in.
  const goBack = () => {
    setChallengeToken(null)
    setCode('')
  }

  // The code field turns digits into Latin ones before it filters, because the filter drops every
  // character outside A-Z, a-z and 0-9 and would lose digits of another script. Spaces and dashes
  // from a pasted code go too: '12-34 ab' becomes '1234ab'. Back is disabled while sending, so the
  // step can't change under a running request.
  return (
    <main dir={dir} className="mx-auto flex min-h-dvh w-full max-w-md flex-col justify-center gap-6 p-4 sm:p-6">
      <div className="flex flex-col items-center gap-3 text-center">
        <span className="flex size-16 items-center justify-center rounded-full bg-primary/12 text-primary-text">
          <ShieldCheck className="size-8" aria-hidden />
        </span>
        <div className="flex flex-col gap-1">
          <h1 className="text-xl font-semibold">{t('admin.dashboard.title')}</h1>
          <p className="text-sm text-muted-foreground">
            {t('auth.signIn')} · {t('nav.admin')}
          </p>
        </div>
      </div>
      {isReturning && <Notice>{t('common.sessionEnded')}</Notice>}
      <Form onSubmit={() => attempt.run()} className="flex flex-col gap-4 rounded-lg border bg-card p-5">
        {isSecondStep ? (
          <Field
            key="code"
            id="totpCode"
            label={t('settings.twoFactorCode')}
            hint={t('settings.twoFactorBackupCodesDescription')}
            icon={KeyRound}
            value={code}
            // Backup codes have letters too.
            onChange={({ target }) => setCode(latinDigits(target.value).replace(/[^A-Za-z0-9]/g, ''))}
            inputMode="numeric"
            autoComplete="one-time-code"
            autoFocus
            data-testid="input-admin-2fa-code"
          />
        ) : (
          <>
            <Field
              id="admin-username"
              label={t('auth.username')}
              icon={User}
              value={credentials.username}
              onChange={({ target }) => setCredentials({ ...credentials, username: target.value })}
              autoComplete="username"
              autoCapitalize="none"
              spellCheck={false}
              data-testid="input-admin-username"
            />
            <Field
              id="admin-password"
              label={t('auth.password')}
              icon={Lock}
              type="password"
              value={credentials.password}
              onChange={({ target }) => setCredentials({ ...credentials, password: target.value })}
              autoComplete="current-password"
              data-testid="input-admin-password"
            />
          </>
        )}
        <Button type="submit" size="lg" loading={attempt.isSending} data-testid="button-admin-login">
          {attempt.isSending
            ? t('common.loading')
            : isSecondStep
              ? t('settings.twoFactorVerifyAndEnable')
              : `${t('auth.signIn')} ${t('nav.admin')}`}
        </Button>
        {isSecondStep && (
          <Button variant="ghost" disabled={attempt.isSending} onClick={goBack} data-testid="button-admin-login-back">
            {t('common.back')}
          </Button>
        )}
      </Form>
    </main>
  )
}
