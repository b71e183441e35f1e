import { LockKeyhole, ShieldCheck, TimerReset } from 'lucide-react'
import { type KeyboardEvent, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { latinDigits } from '@/core/helpers/latin-digits'
import { openSupportChat } from '@/core/support/open-support-chat'
import { useI18n } from '@/core/translation/i18n-provider'
import { formatClockShort } from '@/games/match/clock-text'
import { Button } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { cn } from '@/kit/cn'
import { Input } from '@/kit/input'
import type { ChatActionResult } from '@/messaging/chat/chat-action-result'
import { changeBox, emptyBoxes, PIN_LENGTH, pinIn } from '@/messaging/chat/pin/pin-boxes'
import { useServerNow } from '@/messaging/chat/use-server-now'

const ERROR_SHOWS = 500

interface ChatPinLockScreenProps {
  onUnlock: (pin: string) => Promise<ChatActionResult>
  /** The lockout is over. */
  onWaited: () => void
  lockedUntil?: string
  failedAttempts: number
}

/** Stands in place of the chats until their PIN is entered. */
export function ChatPinLockScreen({ onUnlock, onWaited, lockedUntil, failedAttempts }: ChatPinLockScreenProps) {
  const now = useServerNow()
  const end = Date.parse(lockedUntil ?? '')
  const isLockedOut = end > now
  const wasLockedOut = useRef(false)
  const tellEnd = useEffectEvent(onWaited)
  useEffect(() => {
    if (wasLockedOut.current && !isLockedOut) tellEnd()
    wasLockedOut.current = isLockedOut
  }, [isLockedOut])
  return (
    <div className="flex min-h-full items-center justify-center overflow-y-auto p-4">
      <div className="flex w-full max-w-sm flex-col gap-3">
        {isLockedOut ? (
          <Lockout millisecondsLeft={end - now} />
        ) : (
          <PinEntry onUnlock={onUnlock} failedAttempts={failedAttempts} />
        )}
        <ForgottenPin />
      </div>
    </div>
  )
}

function ForgottenPin() {
  const { t } = useI18n()
  return (
    <div className="flex flex-col items-center text-center text-sm text-muted-foreground">
      <p>{t('chat.forgotPin')}</p>
      <Button variant="link" onClick={openSupportChat} data-testid="button-forgotten-pin">
        {t('support.contactUs')}
      </Button>
    </div>
  )
}

function LockCard({ className, children }: { className?: string; children: ReactNode }) {
  return (
    <Card className={cn('w-full max-w-sm py-6 sm:py-8', className)}>
      <CardContent className="flex flex-col items-center gap-4 text-center">{children}</CardContent>
    </Card>
  )
}

function Lockout({ millisecondsLeft }: { millisecondsLeft: number }) {
  const { t } = useI18n()
  return (
    <LockCard>
      <TimerReset className="size-12 text-destructive-text" aria-hidden />
      <h1 className="text-lg font-semibold">{t('chat.locked')}</h1>
      <p className="text-sm text-muted-foreground">{t('chat.tooManyPins')}</p>
      <p className="tabular text-2xl font-semibold" dir="ltr" role="timer" data-testid="text-chat-lockout">
        {formatClockShort(Math.ceil(millisecondsLeft / 1000))}
      </p>
      <p className="text-xs text-muted-foreground">{t('chat.tryWhenOver')}</p>
    </LockCard>
  )
}

function PinEntry({ onUnlock, failedAttempts }: Pick<ChatPinLockScreenProps, 'onUnlock' | 'failedAttempts'>) {
  const { t } = useI18n()
  const [boxes, setBoxes] = useState(emptyBoxes)
  const [error, setError] = useState<string | null>(null)
  const [isChecking, setChecking] = useState(false)
  const [isWrong, setWrong] = useState(false)
  const row = useRef<HTMLDivElement>(null)
  const pin = pinIn(boxes)
  const focus = (index: number) => row.current?.querySelectorAll('input')[index]?.focus()

  useEffect(() => focus(0), [])
  useEffect(() => {
    if (!isWrong) return
    const timer = setTimeout(() => {
      setBoxes(emptyBoxes)
      setWrong(false)
      focus(0)
    }, ERROR_SHOWS)
    return () => clearTimeout(timer)
  }, [isWrong])

  const submit = async (entered: string | null) => {
    if (entered === null || isChecking || isWrong) return
    setChecking(true)
    const result = await onUnlock(entered)
    setChecking(false)
    if (result.success) return
    setError(result.error)
    setWrong(true)
  }
  const type = (index: number, typed: string) => {
    const next = changeBox(boxes, index, latinDigits(typed))
    if (next === null) return
    setBoxes(next)
    setError(null)
    if (next[index] !== '') focus(index + 1)
    if (!next.includes('')) void submit(pinIn(next))
  }
  const pressKey = (index: number, event: KeyboardEvent) => {
    if (event.key === 'Enter') void submit(pin)
    if (event.key !== 'Backspace' || boxes[index] !== '' || index === 0) return
    event.preventDefault()
    setBoxes(boxes.with(index - 1, ''))
    focus(index - 1)
  }

  return (
    <LockCard className={cn(isWrong && 'animate-shake')}>
      <span className="relative flex size-16 items-center justify-center rounded-full bg-primary/12 text-primary-text">
        <LockKeyhole className="size-7" aria-hidden />
        <ShieldCheck className="absolute -end-1 -bottom-1 size-6 rounded-full bg-card p-0.5 text-success" aria-hidden />
      </span>
      <div className="flex flex-col gap-1">
        <h1 className="text-lg font-semibold">{t('chat.locked')}</h1>
        <p className="text-sm text-muted-foreground">{t('chat.enterPin')}</p>
      </div>
      <div ref={row} dir="ltr" className="flex gap-2">
        {boxes.map((digit, index) => (
          <Input
            key={index}
            type="password"
            inputMode="numeric"
            autoComplete="off"
            value={digit}
            onChange={(event) => type(index, event.target.value)}
            onKeyDown={(event) => pressKey(index, event)}
            onFocus={(event) => event.target.select()}
            disabled={isChecking}
            aria-label={`PIN ${index + 1}/${PIN_LENGTH}`}
            aria-invalid={isWrong || undefined}
            className={cn('w-11 px-0 text-center text-base', isWrong && 'border-destructive')}
            data-testid={`input-chat-pin-${index}`}
          />
        ))}
      </div>
      {error !== null && (
        <div role="alert" className="flex flex-col gap-1 text-sm text-destructive-text">
          <p>{error}</p>
          {failedAttempts > 0 && <p>{t('chat.failedPins', { count: failedAttempts })}</p>}
        </div>
      )}
      <Button
        className="w-full max-w-76"
        disabled={pin === null || isWrong}
        loading={isChecking}
        onClick={() => void submit(pin)}
        data-testid="button-chat-unlock"
      >
        {t('chat.unlock')}
      </Button>
      <p className="flex items-center gap-1.5 text-xs text-muted-foreground">
        <ShieldCheck className="size-3.5 shrink-0 text-success" aria-hidden />
        {t('chat.e2eeTooltip')}
      </p>
    </LockCard>
  )
}
