import { useQueryClient } from '@tanstack/react-query'
import { useApiAction } from '@/core/api/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast, ToastAction } from '@/kit/toast'
import { cleanFileName } from '@/trading/disputes/evidence-files'
import { type DisputeClaim, type FiledDispute, fileDispute, sendEvidence } from '@/trading/disputes/file-dispute'

interface Filing {
  claim: DisputeClaim
  files: readonly File[]
}

/** Money is decided on the evidence, so files that didn't arrive are named, and can be sent again by themselves. */
function useUnsentEvidence(): (filed: FiledDispute) => void {
  const { t, localized } = useI18n()
  const cache = useQueryClient()

  async function sendAgain({ id, unsent }: FiledDispute) {
    const left = await sendEvidence(id, unsent)
    void cache.invalidateQueries({ queryKey: ['/api/p2p/disputes', id] })
    if (left.length > 0) tell({ id, unsent: left })
    else toast({ title: t('p2p.dispute.evidenceUploaded') })
  }

  function tell(filed: FiledDispute) {
    const again = localized('Send again', 'إرسال مجددًا')
    toast({
      variant: 'destructive',
      title: localized('The dispute is filed, but some evidence was not sent', 'تم تقديم النزاع، لكن بعض الأدلة لم تُرسل'),
      description: filed.unsent.map(({ name }) => cleanFileName(name)).join(', '),
      action: filed.id === '' ? undefined : (
        <ToastAction altText={again} onClick={() => void sendAgain(filed)} data-testid="button-resend-evidence">
          {again}
        </ToastAction>
      ),
    })
  }
  return tell
}

export function useDisputeFiling(onFiled: () => void) {
  const { t, localized } = useI18n()
  const tellUnsent = useUnsentEvidence()
  return useApiAction(({ claim, files }: Filing) => fileDispute(claim, files), {
    refreshes: [['/api/p2p/disputes'], ['/api/p2p/my-trades']],
    failed: localized('No answer came. Look at your disputes before you try again.', 'لم يصل رد. راجع نزاعاتك قبل أن تحاول مرة أخرى.'),
    done: (filed) => {
      toast({ title: t('p2p.dispute.submitted'), description: t('p2p.dispute.submittedDesc') })
      if (filed.unsent.length > 0) tellUnsent(filed)
      return null
    },
    then: onFiled,
  })
}
