import { notifyManager, type QueryKey, useMutation, useQueryClient } from '@tanstack/react-query'
import { createContext, use, useEffect, useRef, useState } from 'react'
import { NotSent } from '@/core/api/payment-operation-request'
import { failureText, RequestFailure } from '@/core/api/request-failure'
import type { Terms } from '@/core/api/use-terms'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast, type ToastRecord } from '@/kit/toast-manager'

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
  /** The toast of failure. A text stands under "Error" where the server gave no reason; null keeps silent. */
  failed?: Told<[error: unknown, input: Input]>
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

/**
 * A change that somebody asks for by a press. One at a time: a press meanwhile does nothing,
 * so a row of a list has an action of its own. It ends properly when its page is gone.
 */
export function useApiAction<Input = void, Answer = unknown>(
  send: (input: Input) => Promise<Answer>,
  { terms = [], done, refreshes = [], failed, wayOut, then, refreshed, takesEveryPress = false }: ApiActionOptions<Input, Answer> = {},
) {
  const { t, localized } = useI18n()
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
    const reads = Promise.all(keys.map((queryKey) => cache.invalidateQueries({ queryKey })))
    // Behind the news of the reads themselves.
    const finish = () => {
      setEnded((last) => (last === change ? undefined : last))
      if (isShown.current) then?.()
    }
    void reads.then(() => notifyManager.schedule(finish))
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
      const notice = told(done, answer, input)
      if (notice) toast({ of: subject, ...(typeof notice === 'string' ? { title: notice } : notice) })
      if (isShown.current) then?.(answer, input)
    },
    onError: (error, input) => {
      // Without an answer it may have gone through, and a refusal often means that the page is out of date.
      refresh(input, {})
      const isUnsent = error instanceof NotSent
      const notice = isUnsent ? error.message : told(failed, error, input)
      if (notice === null) return
      const lost = localized('No answer came. Check your connection.', 'لم يصل رد. تحقق من اتصالك.')
      const refused = localized('That did not work. Please try again.', 'لم ينجح ذلك. يُرجى المحاولة مرة أخرى.')
      const isAnswered = error instanceof RequestFailure
      // A fixed text says that it failed, too; a function has looked at the error.
      const own = typeof notice === 'string' && (isUnsent || isAnswered || typeof failed === 'function') ? notice : ''
      const words = { title: t('common.error'), description: failureText(error, own || (isAnswered ? refused : lost)) }
      // A page's fixed text says that it failed, which nobody knows without an answer.
      const isUnknown = error instanceof TypeError && typeof failed === 'object'
      toast({
        variant: 'destructive',
        of: subject,
        action: wayOut?.(error),
        ...(typeof notice === 'object' ? notice : words),
        ...(isUnknown && { description: lost }),
      })
    },
    onSettled: () => {
      isUnderWay.current = false
    },
  })
  const run = (input: Input) => {
    if (isUnderWay.current && !takesEveryPress) return
    isUnderWay.current = true
    mutate(input)
  }
  return {
    run,
    isPending,
    /** Until the page shows the new state, also after a refusal: what a press means depends on it. */
    isBusy: isPending || ended !== undefined,
    pendingInput: isPending ? variables : ended?.stored,
  }
}
