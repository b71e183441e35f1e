import { Check, X } from 'lucide-react'
import { useState } from 'react'
import { type IdVerificationRequest, verificationsQuery } from '@/admin/access-finance/id-verification/verification-records'
import { VerificationBadge } from '@/admin/access-finance/id-verification/verification-badge'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Textarea } from '@/kit/textarea'

/** Both sides of a document, and the decision while there is none. The reason belongs to this request. */
export function IdReview({ request, onReviewed }: { request: IdVerificationRequest; onReviewed: () => void }) {
  const { localized } = useI18n()
  const { id, username, idVerificationStatus, idFrontImage, idBackImage } = request
  const [reason, setReason] = useState('')
  const review = useApiAction(
    (action: 'approve' | 'reject') =>
      askApi('POST', apiPath`/api/admin/id-verifications/${id}/review`, action === 'approve' ? { action } : { action, reason }),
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
      <div className="grid gap-4 sm:grid-cols-2">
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
              loading={review.isPending}
              onClick={() => review.run('reject')}
              data-testid="button-reject"
            >
              {!review.isPending && <X aria-hidden />}
              {localized('Reject', 'رفض')}
            </Button>
            <Button loading={review.isPending} onClick={() => review.run('approve')} data-testid="button-approve">
              <Check aria-hidden />
              {localized('Approve', 'موافقة')}
            </Button>
          </DialogFooter>
        </>
      )}
    </>
  )
}

function Side({ label, image, alt }: { label: string; image: string; alt: string }) {
  return (
    <figure className="flex flex-col gap-2">
      <figcaption className="text-sm font-medium">{label}</figcaption>
      <img src={image || undefined} alt={alt} loading="lazy" className="aspect-[8/5] w-full rounded-md bg-muted object-contain" />
    </figure>
  )
}
