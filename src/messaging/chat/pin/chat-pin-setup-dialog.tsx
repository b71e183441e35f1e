import { Eye, EyeOff, LockKeyhole } from 'lucide-react'
import { type FormEvent, useState } from 'react'
import { latinDigits } from '@/core/helpers/latin-digits'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Input } from '@/kit/input'
import type { ChatActionResult } from '@/messaging/chat/chat-action-result'
import { PIN_LENGTH, SHORTEST_PIN } from '@/messaging/chat/pin/pin-boxes'

interface SetupProps {
  onSetup: (pin: string, password: string) => Promise<ChatActionResult>
}

interface ChatPinSetupDialogProps extends SetupProps {
  open: boolean
  onOpenChange: (open: boolean) => void
}

export function ChatPinSetupDialog({ open, onOpenChange, onSetup }: ChatPinSetupDialogProps) {
  const [isSaving, setSaving] = useState(false)
  const setup = async (pin: string, password: string) => {
    setSaving(true)
    const result = await onSetup(pin, password)
    setSaving(false)
    if (result.success) onOpenChange(false)
    return result
  }
  return (
    <Dialog open={open} onOpenChange={onOpenChange} dismissible={!isSaving}>
      <DialogContent>{open && <SetupSteps onSetup={setup} isSaving={isSaving} />}</DialogContent>
    </Dialog>
  )
}

type Step = 'pin' | 'confirmation' | 'password'

const digitsOf = (typed: string) => latinDigits(typed).replace(/\D/g, '').slice(0, PIN_LENGTH)

function SetupSteps({ onSetup, isSaving }: SetupProps & { isSaving: boolean }) {
  const { t, localized } = useI18n()
  const [step, setStep] = useState<Step>('pin')
  const [values, setValues] = useState({ pin: '', confirmation: '', password: '' })
  const [isShown, setShown] = useState(false)
  const [error, setError] = useState<string | null>(null)
  const value = values[step]
  const isPassword = step === 'password'

  const texts = {
    pin: {
      title: t('chat.setPin'),
      description: t('chat.protectWithPin'),
      placeholder: t('chat.newPin'),
      button: t('common.next'),
    },
    confirmation: {
      title: t('chat.confirmPin'),
      description: t('chat.confirmPinDesc'),
      placeholder: t('chat.pinAgain'),
      button: t('common.confirm'),
    },
    password: {
      title: t('settings.confirmPassword'),
      description: localized(t('settings.loginPasswordPlaceholder'), 'أدخل كلمة مرور حسابك للتأكيد'),
      placeholder: localized(t('auth.password'), 'كلمة مرور الحساب'),
      button: isSaving ? t('chat.settingPin') : t('chat.setPin'),
    },
  }[step]

  const change = (typed: string) => {
    setValues({ ...values, [step]: isPassword ? typed : digitsOf(typed) })
    setError(null)
  }
  const submit = async (event: FormEvent) => {
    event.preventDefault()
    if (isSaving) return
    if (step === 'pin') return setStep('confirmation')
    if (step === 'password') {
      const result = await onSetup(values.pin, values.password)
      return result.success ? undefined : setError(result.error)
    }
    if (values.confirmation === values.pin) return setStep('password')
    setValues({ ...values, confirmation: '' })
    setError(t('chat.pinsDiffer'))
  }

  return (
    <form onSubmit={(event) => void submit(event)} className="flex flex-col gap-4">
      <DialogHeader>
        <DialogTitle className="flex items-center gap-2">
          <LockKeyhole className="size-5 text-primary-text" aria-hidden />
          {texts.title}
        </DialogTitle>
        <DialogDescription>{texts.description}</DialogDescription>
      </DialogHeader>
      <div className="relative">
        <Input
          key={step}
          autoFocus
          type={isPassword && isShown ? 'text' : 'password'}
          inputMode={isPassword ? undefined : 'numeric'}
          autoComplete={isPassword ? 'current-password' : 'off'}
          value={value}
          onChange={(event) => change(event.target.value)}
          placeholder={texts.placeholder}
          aria-label={texts.placeholder}
          aria-invalid={error !== null || undefined}
          dir={isPassword || value === '' ? undefined : 'ltr'}
          className={isPassword ? 'pe-12' : 'text-center'}
          data-testid={`input-chat-${step === 'password' ? step : `new-${step}`}`}
        />
        {isPassword && (
          <Button
            variant="ghost"
            size="icon"
            onClick={() => setShown(!isShown)}
            aria-label={t('chat.showPassword')}
            aria-pressed={isShown}
            className="absolute end-0 top-0 text-muted-foreground"
          >
            {isShown ? <EyeOff aria-hidden /> : <Eye aria-hidden />}
          </Button>
        )}
      </div>
      {error !== null && (
        <p role="alert" className="text-sm text-destructive-text">
          {error}
        </p>
      )}
      <DialogFooter>
        <Button
          type="submit"
          loading={isSaving}
          disabled={isPassword ? value === '' : value.length < SHORTEST_PIN}
          data-testid="button-chat-pin-next"
        >
          {texts.button}
        </Button>
      </DialogFooter>
    </form>
  )
}
