import { notifyManager, type QueryKey, useMutation, useQueryClient } from '@tanstack/react-query'
import { createContext, use, useEffect, useRef, useState } from 'react'
import { isRepeatedPayment } from '@/core/api/payment-operation-request'
import { failureText, isRefusal, NotSent, RequestFailure } from '@/core/api/request-failure'
import type { Terms } from '@/core/api/use-terms'
import { within } from '@/core/api/within'
import { restWhatTakesItsPlace } from '@/core/shared/press-rest'
import { useI18n } from '@/core/translation/i18n-provider'
import { forgetErrors, toast, type ToastRecord } from '@/kit/toast-manager'

type Told<Arguments extends unknown[]> = ToastRecord | string | null | ((...all: Arguments) => ToastRecord | string | null)

/** What stands around an action and has to stay until its answer: called at its start, and the answer at its end. */
export const StaysWhileSavingContext = createContext<() => () => void>(() => () => undefined)

export interface ApiActionOptions<Input, Answer> {
  /** What the press rests on: read again before anything is sent. */
  terms?: readonly Terms[] | ((input: Input) => readonly Terms[])
  /** The toast of success; a text is its title. */
  done?: Told<[answer: Answer, input: Input]>
  /** The keys of what the change makes stale. */
  refreshes?: readonly QueryKey[] | ((input: Input) => readonly QueryKey[])
  /**
   * The toast of failure, in words alone. A text says what failed where the server gave no reason, a title stands above
   * the server's words, a pair is shown as it is; null keeps silent.
   */
  failed?: Told<[error: unknown, input: Input]>
  /** What a failure does on the page, beside its words. */
  onFailure?: (error: unknown, input: Input) => void
  /** The words for a lost answer: where to look, when nobody knows whether something was made or paid. */
  lost?: string
  /**
   * What follows on the page then, or when what got no answer is refused the second time: close the form, and show the
   * list in which the thing would stand.
   */
  onUncertain?: () => void
  /** Whether a failure says for certain that nothing happened, where the status alone doesn't tell. */
  isRefused?: (error: unknown) => boolean
  /** A button in the toast of failure that leads on. */
  wayOut?: (error: unknown) => ToastRecord['action']
  /** What follows on the page, such as closing its dialog; left out when the page is gone. */
  then?: (answer: Answer, input: Input) => void
  /** What follows once the page shows what the change made of its reads: a form forgets what it has sent. */
  refreshed?: (answer: Answer, input: Input) => void
  /** Every press counts, also while an earlier one is under way. */
  takesEveryPress?: boolean
}

function told<Arguments extends unknown[]>(value: Told<Arguments> | undefined, ...all: Arguments) {
  return typeof value === 'function' ? value(...all) : value
}

/** A page that is slow to read again doesn't keep its buttons for ever. */
const LONGEST_READING = 8000

/**
 * A change that somebody asks for by a press. One at a time, until the page shows what came of it: a press meanwhile
 * does nothing, so a row of a list has an action of its own. It ends properly when its page is gone.
 */
export function useApiAction<Input = void, Answer = unknown>(
  send: (input: Input) => Promise<Answer>,
  options: ApiActionOptions<Input, Answer> = {},
) {
  const { terms = [], done, refreshes = [], failed, onFailure, lost, onUncertain, wayOut, then, refreshed } = options
  const { isRefused = isRefusal, takesEveryPress = false } = options
  const { t } = useI18n()
  const cache = useQueryClient()
  const startSaving = use(StaysWhileSavingContext)
  const isUnderWay = useRef(false)
  const isShown = useRef(false)
  // Of several presses at once one can fail and the next go well.
  const subject = takesEveryPress ? undefined : isUnderWay

  useEffect(() => {
    isShown.current = true
    return () => {
      isShown.current = false
    }
  }, [])

  /** What has been stored or refused, while the page still shows the reads from before. */
  const [ended, setEnded] = useState<{ stored?: Input }>()
  const refresh = (input: Input, change: { stored?: Input }, then?: () => void) => {
    setEnded(change)
    const keys = typeof refreshes === 'function' ? refreshes(input) : refreshes
    const reads = () => Promise.all(keys.map((queryKey) => cache.invalidateQueries({ queryKey })))
    // Behind the news of the reads themselves.
    const finish = () => {
      isUnderWay.current = false
      setEnded((last) => (last === change ? undefined : last))
      if (isShown.current) then?.()
    }
    void within(LONGEST_READING, reads)
      .catch(() => undefined)
      .then(() => notifyManager.schedule(finish))
  }
  /** Whether it may have gone through all the same. */
  const isUncertain = (error: unknown) => {
    if (error instanceof NotSent) return false
    return lost === undefined ? !(error instanceof RequestFailure) : !isRefused(error)
  }
  const { mutate, isPending, variables } = useMutation({
    mutationFn: async (input: Input) => {
      const endSaving = startSaving()
      try {
        await Promise.all((typeof terms === 'function' ? terms(input) : terms).map(({ confirm }) => confirm()))
        return await send(input)
      } finally {
        endSaving()
      }
    },
    onSuccess: (answer, input) => {
      refresh(input, { stored: input }, () => refreshed?.(answer, input))
      forgetErrors(isUnderWay)
      const notice = told(done, answer, input)
      if (notice) toast({ of: subject, ...(typeof notice === 'string' ? { title: notice } : notice) })
      if (isShown.current) then?.(answer, input)
    },
    onError: (error, input) => {
      const mayHaveHappened = isUncertain(error)
      if (isShown.current) {
        onFailure?.(error, input)
        if (mayHaveHappened || isRepeatedPayment(error)) onUncertain?.()
      }
      // Without an answer it may have gone through, and a refusal often means that the page is out of date.
      refresh(input, {})
      const notice = error instanceof NotSent && error.message !== '' ? error.message : told(failed, error, input)
      if (notice === null) return
      const { title, description, ...others } = typeof notice === 'object' ? notice : { title: undefined }
      const text = typeof notice === 'string' ? notice : undefined
      toast({
        variant: 'destructive',
        of: error instanceof NotSent ? isUnderWay : subject,
        action: wayOut?.(error),
        ...others,
        title: title ?? t('common.error'),
        description: mayHaveHappened
          ? failureText(error, lost ?? t('common.noAnswer'))
          : (description ?? failureText(error, text ?? (title ? '' : t('common.didNotWork')))),
      })
    },
  })
  const run = (input: Input) => {
    if (isUnderWay.current && !takesEveryPress) return
    isUnderWay.current = true
    mutate(input)
  }
  const isBusy = isPending || ended !== undefined
  useEffect(() => (isBusy ? restWhatTakesItsPlace() : undefined), [isBusy])
  return {
    run,
    /** From the press until the page shows what came of it, also after a refusal: what a press means depends on it. */
    isBusy,
    pendingInput: isPending ? variables : ended?.stored,
  }
}
