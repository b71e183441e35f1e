import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { type ApiActionOptions, useApiAction } from '@/core/actions/use-api-action'
import { toast } from '@/kit/toast-manager'

/** Where to look when nobody knows whether a decision has arrived. */
export const LOST_DECISION = 'No answer came. Look at the list before you try again.'

interface DecisionOptions<Input> extends Pick<ApiActionOptions<Input, unknown>, 'done' | 'refreshes' | 'terms'> {
  /** The newest read shows the record as decided. */
  isOver: boolean
  onClose: () => void
  /** The title of the toast of failure. */
  failed: string
}

/** The decision in a dialog. When a colleague decides the same record first, the dialog closes and says why. */
export function useDecision<Input>(
  send: (input: Input) => Promise<unknown>,
  { isOver, onClose, failed, ...options }: DecisionOptions<Input>,
) {
  const isDone = useRef(false)
  const [wasOver] = useState(isOver)
  const decision = useApiAction(send, {
    ...options,
    then: () => {
      // Our own decision makes the list say "decided" as well: that is no colleague's.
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
