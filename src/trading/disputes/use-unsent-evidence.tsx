import { useState } from 'react'
import { useApiAction } from '@/core/api/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Notice } from '@/kit/notice'
import { toast, ToastAction } from '@/kit/toast'
import { cleanFileName } from '@/trading/disputes/evidence-files'
import { type FiledDispute, sendEvidence } from '@/trading/disputes/file-dispute'

const namesOf = ({ unsent }: FiledDispute) => unsent.map(({ name }) => cleanFileName(name)).join(', ')

/**
 * Money is decided on the evidence: files that didn't arrive are named, and can be sent again by themselves.
 * The toast goes after some seconds, the notice stays until they are sent.
 */
export function useUnsentEvidence() {
  const { t, localized } = useI18n()
  const [kept, keep] = useState<FiledDispute | null>(null)
  const title = localized('The dispute is filed, but some evidence was not sent', 'تم تقديم النزاع، لكن بعض الأدلة لم تُرسل')
  const again = localized('Send again', 'إرسال مجددًا')

  const sending = useApiAction(async ({ id, unsent }: FiledDispute) => ({ id, unsent: await sendEvidence(id, unsent) }), {
    refreshes: ({ id }) => [['/api/p2p/disputes', id]],
    done: (left) => {
      if (left.unsent.length === 0) return t('p2p.dispute.evidenceUploaded')
      tell(left)
      return null
    },
    then: (left) => keep(left.unsent.length === 0 ? null : left),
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

  const notice = kept && (
    <Notice
      tone="destructive"
      title={title}
      actions={
        <Button variant="outline" size="sm" loading={sending.isPending} onClick={() => sending.run(kept)}>
          {again}
        </Button>
      }
    >
      {namesOf(kept)}
    </Notice>
  )
  return { tell, notice }
}
