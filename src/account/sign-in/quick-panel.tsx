import { Zap } from 'lucide-react'
import { referralCode } from '@/account/sign-in/kept-referral'
import { useFlow } from '@/account/sign-in/use-sign-in-flow'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

interface QuickPanelProps {
  areTermsAccepted: boolean
  requireTermsAccepted: () => boolean
}

/** Quick registration: one press makes an account with generated credentials. */
export function QuickPanel({ areTermsAccepted, requireTermsAccepted }: QuickPanelProps) {
  const { t } = useI18n()
  const { oneClickRegister } = useAuth()
  const { busy, register: registerAccount, show } = useFlow()

  const register = () => {
    if (!requireTermsAccepted()) return
    void registerAccount(async () => show({ name: 'credentials', registration: await oneClickRegister(referralCode()) }))
  }

  return (
    <div className="flex flex-1 flex-col gap-4">
      <div className="flex flex-1 items-center gap-4 rounded-lg bg-primary/10 p-3">
        <span className="grid size-11 shrink-0 place-items-center rounded-full bg-primary/15 text-primary-text">
          <Zap className="size-6" aria-hidden />
        </span>
        <div className="flex flex-col gap-0.5">
          <h2 className="text-base font-semibold">{t('auth.oneClickTitle')}</h2>
          <p className="text-sm text-pretty text-muted-foreground">{t('auth.oneClickDesc')}</p>
        </div>
      </div>
      {/* A press on the disabled button lands here, and is told what the button waits for. */}
      <div onClick={areTermsAccepted ? undefined : requireTermsAccepted}>
        <Button
          className={areTermsAccepted ? 'w-full' : 'w-full disabled:opacity-100'}
          size="lg"
          loading={busy}
          disabled={!areTermsAccepted}
          onClick={register}
          data-testid="button-one-click-register"
        >
          <Zap aria-hidden />
          {t('auth.registerOneClick')}
        </Button>
      </div>
      <p className="text-center text-xs text-balance text-muted-foreground">{t('auth.oneClickNote')}</p>
    </div>
  )
}
