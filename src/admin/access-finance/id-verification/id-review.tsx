import { Check, X } from 'lucide-react'
import { useState } from 'react'
import { type IdVerificationRequest, verificationsQuery } from '@/admin/access-finance/id-verification/verification-records'
import { VerificationBadge } from '@/admin/access-finance/id-verification/verification-badge'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { forgetStaffDraft, useStaffDraft } from '@/core/actions/drafts'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogFooter, DialogTitle } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Textarea } from '@/kit/textarea'

interface IdReviewProps {
  request: IdVerificationRequest
  onReviewed: () => void
}

/** Both sides of a document, and the decision while there is none. */
export function IdReview({ request, onReviewed }: IdReviewProps) {
  const { localized } = useI18n()
  const { id, username, idVerificationStatus, idFrontImage, idBackImage } = request
  const keptName = `id-rejection ${id}`
  const [reason, setReason] = useStaffDraft(keptName, '')
  const review = useApiAction(
    async (action: 'approve' | 'reject') => {
      const decision = action === 'approve' ? { action } : { action, reason }
      await askApi('POST', apiPath`/api/admin/id-verifications/${id}/review`, decision)
      forgetStaffDraft(keptName)
    },
    {
      refreshes: [verificationsQuery.queryKey],
      done: {
        title: localized('Updated', 'تم التحديث'),
        description: localized('Verification status updated', 'تم تحديث حالة التوثيق'),
      },
      then: onReviewed,
    },
  )
  return (
    <>
      <p className="flex items-center justify-between gap-3 text-sm">
        <span>
          <span className="text-muted-foreground">{localized('Username', 'اسم المستخدم')}: </span>
          <bdi className="font-medium">{username}</bdi>
        </span>
        <VerificationBadge status={idVerificationStatus} />
      </p>
      <div className="grid items-start gap-4 sm:grid-cols-2">
        <Side label={localized('Front Side', 'الوجه الأمامي')} image={idFrontImage} alt="Front ID" />
        <Side label={localized('Back Side', 'الوجه الخلفي')} image={idBackImage} alt="Back ID" />
      </div>
      {idVerificationStatus === 'pending' && (
        <>
          <FormRow label={localized('Rejection Reason (optional)', 'سبب الرفض (اختياري)')} htmlFor="rejection-reason">
            <Textarea
              id="rejection-reason"
              dir="auto"
              value={reason}
              onChange={({ target }) => setReason(target.value)}
              placeholder={localized('Enter rejection reason...', 'أدخل سبب الرفض...')}
              data-testid="input-rejection-reason"
            />
          </FormRow>
          <DialogFooter>
            <Button
              variant="destructive"
              loading={review.isBusy}
              onClick={() => review.run('reject')}
              data-testid="button-reject"
            >
              <X aria-hidden />
              {localized('Reject', 'رفض')}
            </Button>
            <Button loading={review.isBusy} onClick={() => review.run('approve')} data-testid="button-approve">
              <Check aria-hidden />
              {localized('Approve', 'موافقة')}
            </Button>
          </DialogFooter>
        </>
      )}
    </>
  )
}

/** One side in its own shape, and in the size of the window at a press. */
function Side({ label, image, alt }: { label: string; image: string; alt: string }) {
  const { localized } = useI18n()
  const [isEnlarged, setEnlarged] = useState(false)
  return (
    <figure className="flex flex-col gap-2">
      <figcaption className="text-sm font-medium">{label}</figcaption>
      <button
        type="button"
        onClick={() => setEnlarged(true)}
        className="cursor-zoom-in overflow-hidden rounded-md bg-muted"
        aria-label={localized(`Enlarge: ${label}`, `تكبير: ${label}`)}
        data-testid={`button-enlarge-${alt.split(' ')[0]?.toLowerCase()}`}
      >
        <img src={image || undefined} alt={alt} loading="lazy" className="mx-auto min-h-24 max-w-full" />
      </button>
      <Dialog open={isEnlarged} onOpenChange={setEnlarged}>
        <DialogContent className="max-w-none items-center border-none bg-black/95 p-2">
          <DialogTitle className="sr-only">{label}</DialogTitle>
          <img src={image || undefined} alt={alt} className="h-[88dvh] w-full object-contain" />
        </DialogContent>
      </Dialog>
    </figure>
  )
}
