import type { Dispatch, SetStateAction } from 'react'
import { useApiAction } from '@/core/actions/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Notice } from '@/kit/notice'
import { ToastAction } from '@/kit/toast'
import { toast } from '@/kit/toast-manager'
import { cleanFileName } from '@/trading/disputes/evidence-files'
import { type FiledDispute, sendEvidence } from '@/trading/disputes/file-dispute'

/** Filed disputes that lack some of their evidence. */
export type UnsentEvidence = readonly FiledDispute[]

const namesOf = ({ unsent }: FiledDispute) => unsent.map(({ name }) => cleanFileName(name)).join(', ')

/**
 * Money is decided on the evidence: files that didn't arrive are named, and can be sent again by themselves.
 * The toast goes after some seconds, the notice stays until they are sent: its state belongs to the page, not to the tab.
 */
export function useUnsentEvidence(kept: UnsentEvidence, setKept: Dispatch<SetStateAction<UnsentEvidence>>) {
  const { t } = useI18n()
  const title = t('p2p.dispute.evidenceMissing')
  const again = t('common.retry')

  const keep = (filed: FiledDispute) =>
    setKept((all) => [...all.filter(({ id }) => id !== filed.id), ...(filed.unsent.length > 0 ? [filed] : [])])

  const sending = useApiAction(async ({ id, unsent }: FiledDispute) => ({ id, unsent: await sendEvidence(id, unsent) }), {
    refreshes: ({ id }) => [['/api/p2p/disputes', id]],
    done: (left) => {
      if (left.unsent.length > 0) {
        tell(left)
        return null
      }
      keep(left)
      return t('p2p.dispute.evidenceUploaded')
    },
  })

  function tell(filed: FiledDispute) {
    keep(filed)
    toast({
      variant: 'destructive',
      title,
      description: namesOf(filed),
      action: (
        <ToastAction altText={again} onClick={() => sending.run(filed)} data-testid="button-resend-evidence">
          {again}
        </ToastAction>
      ),
    })
  }

  const notices = kept.map((filed) => (
    <Notice
      key={filed.id}
      tone="destructive"
      title={title}
      actions={
        <Button variant="outline" size="sm" loading={sending.isSending} onClick={() => sending.run(filed)}>
          {again}
        </Button>
      }
    >
      {namesOf(filed)}
    </Notice>
  ))
  return { tell, notices }
}
