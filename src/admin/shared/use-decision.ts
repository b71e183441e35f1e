import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { isRefusal } from '@/core/api/request-failure'
import { type ApiActionOptions, useApiAction } from '@/core/api/use-api-action'
import { toast } from '@/kit/toast-manager'

/** Where to look when nobody knows whether a decision has arrived. */
export const LOST_DECISION = 'No answer came. Look at the list before you try again.'

interface DecisionOptions<Input> extends Pick<ApiActionOptions<Input, unknown>, 'done' | 'refreshes'> {
  /** The record is decided, by whomever. */
  isOver: boolean
  onClose: () => void
  /** The title of the toast of failure. */
  failed: string
}

/** The decision in a dialog, about a record that colleagues can decide too: it closes once that has happened. */
export function useDecision<Input>(
  send: (input: Input) => Promise<unknown>,
  { isOver, onClose, failed, ...options }: DecisionOptions<Input>,
) {
  const isTold = useRef(false)
  const [wasOver] = useState(isOver)
  const decision = useApiAction(send, {
    ...options,
    then: () => {
      // The dialog is still on its way out when the list says so too.
      isTold.current = true
      onClose()
    },
    failed: { title: failed },
    onFailure: (error) => {
      isTold.current = isRefusal(error)
    },
    lost: LOST_DECISION,
  })
  const end = useEffectEvent(() => {
    if (!isTold.current) toast({ title: 'Decided already', description: 'This has been decided. The list shows how.' })
    onClose()
  })
  const { isBusy } = decision
  useEffect(() => {
    if (isOver && !wasOver && !isBusy) end()
  }, [isOver, wasOver, isBusy])
  return decision
}
