/*
 * Shows where an identity check stands and, when there is none or the last one was rejected,
 * collects a front and a back photo for a new one. Each slot checks the chosen file and turns it
 * into a data URL, which the card holds until both sides are filled. Submitting posts the two
 * together and names the status query for a refresh, and the status then decides whether the slots
 * appear again.
 */
import { queryOptions, useQuery } from '@tanstack/react-query'
import { IdCard, ShieldCheck, Upload, X } from 'lucide-react'
import { type ChangeEvent, useState } from 'react'
import { namesReadsOf } from '@/core/api/changed-reads'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { LARGEST_FILE } from '@/core/files/largest-file'
import { readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { recordOf, textOf } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { Notice } from '@/kit/notice'
import { Skeleton } from '@/kit/skeleton'
import { toast } from '@/kit/toast-manager'
import { useTradingTexts } from '@/trading/trading-texts'

/**
 * The card compares status with 'approved', 'pending', 'rejected' and ''. Another value would show
 * neither a notice nor the photo slots, so a new status needs a branch there.
 */
const idVerificationQuery = queryOptions({
  queryKey: ['/api/user/id-verification'],
  select: (answer: unknown) => {
    const record = recordOf(answer)
    return {
      status: textOf(record.idVerificationStatus),
      verifiedAt: textOf(record.idVerifiedAt),
      reason: textOf(record.idVerificationRejectionReason),
    }
  },
})

// Runs when the module is imported, so the key is tied to 'identity' before the card is first
// rendered.
namesReadsOf('identity', [idVerificationQuery.queryKey])

/**
 * Serves as the starting state and as the state after a submission, with '' for a side that has no
 * photo. Its keys are also the field names of the posted body, so renaming one changes the
 * request.
 */
const empty = { frontImage: '', backImage: '' }

/** Where the trader's identity check stands, and the photos for a new one. */
export function IdVerificationCard() {
  // The hooks all stand above the early return for the pending state, because React needs the same
  // hooks in the same order on each render.
  const { t, localized } = useI18n()
  const texts = useTradingTexts()
  const check = useQuery(idVerificationQuery)
  const [images, setImages] = useState(empty)
  // Gives each slot a setter for its own side. Files are read asynchronously, so the update builds
  // on the newest state: if front and back are read at the same time, the one that finishes last
  // keeps the other instead of putting '' back.
  const put = (side: keyof typeof empty) => (image: string) => setImages((held) => ({ ...held, [side]: image }))
  // The key under refreshes is the one idVerificationQuery reads with, and the two have to change
  // together for the card to pick up the new status.
  const submission = useApiAction((photos: typeof empty) => sendApiRequest('POST', '/api/user/id-verification', photos), {
    refreshes: [['/api/user/id-verification']],
    done: {
      title: t('common.success'),
      description: localized('ID verification request submitted successfully', 'تم إرسال طلب التحقق من الهوية بنجاح'),
    },
    // Lets go of the data URLs, which can be large, and leaves the slots blank for another attempt
    // after a rejection.
    then: () => setImages(empty),
  })

  if (check.isPending) return <Skeleton className="h-72 rounded-lg" />
  // There is no data when the first load fails, and the blanks spare the markup below from
  // checking for that. If a later refetch fails, the earlier data is still there, so the last
  // known status stays and the error state is held back.
  const { status, verifiedAt, reason } = check.data ?? { status: '', verifiedAt: '', reason: '' }
  return (
    <Card>
      <CardHeader>
        <CardTitle className="flex items-center gap-2">
          <IdCard className="size-5" aria-hidden />
          {t('p2p.settings.idVerification')}
        </CardTitle>
        <CardDescription>{t('p2p.settings.idVerificationDesc')}</CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">
        {check.isError && !check.data && <QueryErrorState compact error={check.error} onRetry={() => void check.refetch()} />}
        {status === 'approved' && (
          <Notice tone="success" title={t('p2p.settings.verificationApproved')}>
            {verifiedAt && `${t('common.date')}: ${texts.date(verifiedAt)}`}
          </Notice>
        )}
        {status === 'pending' && (
          <Notice tone="warning" title={t('p2p.settings.verificationPending')}>
            {localized('Your documents are being reviewed by our team', 'يقوم فريقنا بمراجعة مستنداتك')}
          </Notice>
        )}
        {status === 'rejected' && (
          <Notice tone="destructive" title={t('p2p.settings.verificationRejected')}>
            <span dir="auto">{reason || localized('Please try again', 'يرجى المحاولة مرة أخرى')}</span>
          </Notice>
        )}
        {(status === '' || status === 'rejected') && (
          <>
            <div className="grid gap-4 sm:grid-cols-2">
              <PhotoSlot
                label={t('p2p.settings.uploadIdFront')}
                alt={localized('Front ID', 'الوجه الأمامي للهوية')}
                testId="input-id-front"
                image={images.frontImage}
                onChange={put('frontImage')}
              />
              <PhotoSlot
                label={t('p2p.settings.uploadIdBack')}
                alt={localized('Back ID', 'الوجه الخلفي للهوية')}
                testId="input-id-back"
                image={images.backImage}
                onChange={put('backImage')}
              />
            </div>
            <Button
              className="w-full"
              loading={submission.isSending}
              disabled={images.frontImage === '' || images.backImage === ''}
              onClick={() => submission.run(images)}
              data-testid="button-submit-verification"
            >
              <ShieldCheck aria-hidden />
              {t('p2p.settings.submitVerification')}
            </Button>
          </>
        )}
      </CardContent>
    </Card>
  )
}

/**
 * A slot keeps no photo itself: the card passes image in, and onChange hands back a data URL, or
 * '' when the photo is removed.
 */
interface PhotoSlotProps {
  label: string
  alt: string
  testId: string
  /** A data URL, or nothing yet. */
  image: string
  onChange: (image: string) => void
}

function PhotoSlot({ label, alt, testId, image, onChange }: PhotoSlotProps) {
  const { t, localized } = useI18n()
  // A refused file ends in a toast without a call to onChange, so the card's state stays as it
  // was.
  const refuse = (description: string) => toast({ variant: 'destructive', title: t('common.error'), description })

  async function choose({ target }: ChangeEvent<HTMLInputElement>) {
    // The file has to be taken before the value is cleared, because clearing a file input empties
    // its file list too. The File object itself stays readable afterwards.
    const file = target.files?.[0]
    // The same file can be chosen again after a refusal.
    target.value = ''
    if (file === undefined) return
    // The size is checked before anything is read, so an oversized file isn't loaded into memory.
    // A file of exactly LARGEST_FILE bytes still passes.
    if (file.size > LARGEST_FILE) {
      refuse(localized('File size must be less than 10MB', 'يجب أن يكون حجم الملف أقل من 10 ميجابايت'))
    } else if (!file.type.startsWith('image/')) {
      // The accept attribute merely guides the file picker, so the type is checked here as well. A
      // file whose type the browser can't tell has '' as its type and is refused.
      refuse(localized('Please upload an image file only', 'يرجى رفع ملف صورة فقط'))
    } else {
      // The second handler turns a failed read into a toast, so the caller can drop the promise
      // with void.
      await readFileAsDataUrl(file).then(onChange, () => refuse(t('common.fileUnreadable')))
    }
  }

  // The file input exists just while the slot is empty, so a photo has to be removed before
  // another can be chosen. The input is hidden with sr-only, which keeps it reachable by keyboard,
  // and the frame draws the focus outline on its behalf.
  return (
    <div className="flex flex-col gap-2">
      <span className="text-sm font-medium">{label}</span>
      <div className="relative flex min-h-40 items-center justify-center rounded-lg border border-dashed border-input has-focus-visible:outline-2 has-focus-visible:outline-ring">
        {image ? (
          <>
            <img src={image} alt={alt} loading="lazy" className="max-h-48 rounded-md object-contain p-2" />
            <Button
              variant="destructive"
              size="icon-sm"
              className="absolute end-2 top-2"
              aria-label={`${t('common.remove')}: ${alt}`}
              onClick={() => onChange('')}
            >
              <X aria-hidden />
            </Button>
          </>
        ) : (
          <label className="flex min-h-40 w-full cursor-pointer flex-col items-center justify-center gap-2 text-sm text-muted-foreground hover:text-foreground">
            <Upload className="size-6" aria-hidden />
            {localized('Click to upload', 'انقر للرفع')}
            <input
              type="file"
              accept="image/*"
              aria-label={label}
              className="sr-only"
              onChange={(event) => void choose(event)}
              data-testid={testId}
            />
          </label>
        )}
      </div>
    </div>
  )
}
