import { Check, User } from 'lucide-react'
import { type FormEvent, useRef, useState } from 'react'
import { checkNickname } from '@/account/sign-in/nickname-requests'
import { StepHeading } from '@/account/sign-in/step-heading'
import { plainName } from '@/core/records/person-name'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'
import { Spinner } from '@/kit/spinner'

const SHORTEST = 3

const errorTexts = {
  'too-short': 'auth.nicknameTooShort',
  taken: 'auth.nicknameTaken',
  failed: 'auth.nicknameCheckError',
} as const

type Outcome = 'checking' | 'free' | keyof typeof errorTexts

interface NicknameFormProps {
  isBusy: boolean
  onChosen: (nickname: string) => void
}

export function NicknameForm({ isBusy, onChosen }: NicknameFormProps) {
  const { t } = useI18n()
  const [nickname, setNickname] = useState('')
  const [check, setCheck] = useState<{ nickname: string; outcome: Outcome; reason?: string } | null>(null)
  const typed = useRef('')
  /** The last name that was saved. If the answer got lost, a check would call it taken, though the player has it. */
  const sent = useRef('')
  const outcome = check?.nickname === nickname ? check.outcome : null
  const error = outcome === null || outcome === 'checking' || outcome === 'free' ? null : t(errorTexts[outcome])

  const type = (written: string) => {
    const text = plainName(written)
    typed.current = text
    setNickname(text)
    setCheck(null)
  }

  const checkNicknameAvailability = async (text: string): Promise<boolean> => {
    if (text.length < SHORTEST) {
      setCheck({ nickname: text, outcome: 'too-short' })
      return false
    }
    if (text === sent.current) return true
    setCheck({ nickname: text, outcome: 'checking' })
    const found = await checkNickname(text).then(
      ({ isFree, reason }) => ({ outcome: isFree ? 'free' : 'taken', reason }) as const,
      () => ({ outcome: 'failed' }) as const,
    )
    if (typed.current !== text) return false
    setCheck({ nickname: text, ...found })
    return found.outcome === 'free'
  }

  const save = async (event: FormEvent) => {
    event.preventDefault()
    if (isBusy || outcome === 'checking' || !(await checkNicknameAvailability(nickname))) return
    sent.current = nickname
    onChosen(nickname)
  }

  return (
    <form onSubmit={(event) => void save(event)} className="flex flex-col gap-4">
      <StepHeading icon={User} title={t('auth.chooseNickname')} description={t('auth.nicknameRegDesc')} />
      <FormRow
        label={t('auth.nickname')}
        htmlFor="nickname"
        hint={t('auth.nicknameMinChars')}
        error={error && <bdi>{check?.reason || error}</bdi>}
      >
        <div className="relative">
          <Input
            id="nickname"
            value={nickname}
            onChange={(event) => type(event.target.value)}
            onBlur={() => nickname.length >= SHORTEST && void checkNicknameAvailability(nickname)}
            placeholder={t('auth.enterNickname')}
            autoComplete="nickname"
            spellCheck={false}
            className="pe-10"
            data-testid="input-nickname"
          />
          <span className="pointer-events-none absolute inset-y-0 end-3 flex items-center">
            {outcome === 'checking' && <Spinner />}
            {outcome === 'free' && <Check className="size-5 text-success" aria-hidden />}
          </span>
        </div>
      </FormRow>
      <Button
        className="w-full"
        type="submit"
        loading={isBusy}
        disabled={nickname.length < SHORTEST}
        aria-disabled={outcome === 'checking'}
        // The field keeps the focus: leaving it starts a check, which would swallow this press.
        onMouseDown={(event) => event.preventDefault()}
        data-testid="button-set-nickname"
      >
        {t('auth.setNickname')}
      </Button>
    </form>
  )
}
