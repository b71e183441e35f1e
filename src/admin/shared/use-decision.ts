import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { type ApiActionOptions, useApiAction } from '@/core/actions/use-api-action'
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

/** The decision in a dialog, about a record that colleagues can decide too: then it closes, and says why. */
export function useDecision<Input>(
  send: (input: Input) => Promise<unknown>,
  { isOver, onClose, failed, ...options }: DecisionOptions<Input>,
) {
  const isDone = useRef(false)
  const [wasOver] = useState(isOver)
  const decision = useApiAction(send, {
    ...options,
    then: () => {
      // The dialog is still on its way out when the list says so too.
      isDone.current = true
      onClose()
    },
    failed: { title: failed },
    lost: LOST_DECISION,
  })
  const end = useEffectEvent(() => {
    if (isDone.current) return
    toast({ title: 'Decided already', description: 'This has been decided. The list shows how.' })
    onClose()
  })
  const { isSending } = decision
  useEffect(() => {
    if (isOver && !wasOver && !isSending) end()
  }, [isOver, wasOver, isSending])
  return decision
}
