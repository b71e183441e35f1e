import { notifyManager, type QueryKey, replaceEqualDeep, useMutation, useQueryClient } from '@tanstack/react-query'
import { createContext, use, useEffect, useId, useRef, useState } from 'react'
import { failureNotice, mayHaveHappened } from '@/core/actions/failure-notice'
import { isRepeatedPayment } from '@/core/api/payment-operation-request'
import { NotSent } from '@/core/api/request-failure'
import type { Terms } from '@/core/actions/use-terms'
import { within } from '@/core/api/within'
import { useI18n } from '@/core/translation/i18n-provider'
import { forgetErrors, toast, type ToastRecord } from '@/kit/toast-manager'

type Told<Arguments extends unknown[]> = ToastRecord | string | null | ((...all: Arguments) => ToastRecord | string | null)

/** For a dialog that mustn't close while something in it saves: called as a save starts, and what it answers as that ends. */
export const StaysWhileSavingContext = createContext<() => () => void>(() => () => undefined)

export interface ApiActionOptions<Input, Answer> {
  /** What the press rests on: read again before anything is sent. */
  terms?: readonly Terms[] | ((input: Input) => readonly Terms[])
  /** The toast of success; a text is its title. */
  done?: Told<[answer: Answer, input: Input]>
  /** The keys of what the change makes stale. */
  refreshes?: readonly QueryKey[] | ((input: Input) => readonly QueryKey[])
  /** The words of failure, as `failureNotice` puts them together; null keeps silent. */
  failed?: Told<[error: unknown, input: Input]>
  lost?: string
  /** What a failure does on the page, beside its words. */
  onFailure?: (error: unknown, input: Input) => void
  /** What follows when it may have happened all the same: close the form, and show the list in which it would stand. */
  onUncertain?: () => void
  /** What follows on the page, such as closing its dialog; left out when the page is gone. */
  then?: (answer: Answer, input: Input) => void
  /** What follows once the page shows what the change made of its reads: a form forgets what it has sent. */
  refreshed?: (answer: Answer, input: Input) => void
}

export function told<Arguments extends unknown[]>(value: Told<Arguments> | undefined, ...all: Arguments) {
  return typeof value === 'function' ? value(...all) : value
}

const isSame = (one: unknown, other: unknown) => replaceEqualDeep(one, other) === one

/** A page that is slow to read again doesn't keep its buttons for ever. */
const LONGEST_READING = 8000

/**
 * A change that somebody asks for by a press. The same input again does nothing while it is on its way; another one
 * counts, and goes out after the one before. It ends properly when its page is gone.
 */
export function useApiAction<Input = void, Answer = unknown>(
  send: (input: Input) => Promise<Answer>,
  options: ApiActionOptions<Input, Answer> = {},
) {
  const { terms = [], done, refreshes = [], failed, lost, onFailure, onUncertain, then, refreshed } = options
  const { t } = useI18n()
  const cache = useQueryClient()
  const startSaving = use(StaysWhileSavingContext)
  const id = useId()
  const onTheirWay = useRef<Input[]>([])
  const isShown = useRef(false)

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
    // React Query tells the page of new reads a moment later, and of this after them.
    const finish = () => {
      setEnded((last) => (last === change ? undefined : last))
      if (isShown.current) then?.()
    }
    void within(LONGEST_READING, reads)
      .catch(() => undefined)
      .then(() => notifyManager.schedule(finish))
  }
  const { mutate, isPending, variables } = useMutation({
    scope: { id },
    mutationFn: async (input: Input) => {
      const endSaving = startSaving()
      try {
        await Promise.all((typeof terms === 'function' ? terms(input) : terms).map(({ confirm }) => confirm()))
        return await send(input)
      } finally {
        endSaving()
        onTheirWay.current.shift()
      }
    },
    onSuccess: (answer, input) => {
      refresh(input, { stored: input }, () => refreshed?.(answer, input))
      const notice = told(done, answer, input)
      if (notice) toast({ of: id, ...(typeof notice === 'string' ? { title: notice } : notice) })
      if (isShown.current) then?.(answer, input)
    },
    onError: (error, input) => {
      if (isShown.current) {
        onFailure?.(error, input)
        if (mayHaveHappened(error) || isRepeatedPayment(error)) onUncertain?.()
      }
      // Without an answer it may have gone through, and a refusal often means that the page is out of date.
      refresh(input, {})
      const words = told(failed, error, input)
      if (words === null && !(error instanceof NotSent && error.message !== '')) return
      toast({ of: id, ...failureNotice(error, { failed: words ?? undefined, lost }, t) })
    },
  })
  const run = (input: Input) => {
    // Only the last one: a switch turned on, off and on again has been pressed three times.
    if (onTheirWay.current.slice(-1).some((last) => isSame(last, input))) return
    onTheirWay.current.push(input)
    forgetErrors(id)
    mutate(input)
  }
  return {
    run,
    /** Tells what keeps a press from being sent; the next one takes it away. */
    refuse: (description: string, title = t('common.error')) => {
      forgetErrors(id)
      toast({ of: id, variant: 'destructive', title, description })
    },
    /** Until the answer: for fields, messages and closing a dialog. */
    isSending: isPending,
    /** Until the page shows what came of it, also after a refusal: for a button whose meaning hangs on the page. */
    isBusy: isPending || ended !== undefined,
    pendingInput: isPending ? variables : ended?.stored,
  }
}
