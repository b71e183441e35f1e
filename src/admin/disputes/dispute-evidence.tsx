import { useQuery } from '@tanstack/react-query'
import { ExternalLink } from 'lucide-react'
import { type AdminEvidence, disputeDetailsQuery, disputeKeys } from '@/admin/disputes/dispute-reads'
import { momentText } from '@/admin/shared/moment-text'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { safeExternalUrl } from '@/core/links/external-links'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Section } from '@/kit/page'

interface DisputeEvidenceProps {
  disputeId: string
  canVerify: boolean
}

/** What both sides have sent, to be looked at before a ruling. */
export function DisputeEvidence({ disputeId, canVerify }: DisputeEvidenceProps) {
  const { data, error, isPending, refetch } = useQuery(disputeDetailsQuery(disputeId))
  return (
    <Section title={`Evidence (${data?.evidence.length ?? '–'})`}>
      {isPending && <p className="text-sm text-muted-foreground">Loading evidence...</p>}
      {error && !data && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data?.evidence.length === 0 && (
        <p className="text-sm text-muted-foreground">No evidence uploaded for this dispute.</p>
      )}
      {data && data.evidence.length > 0 && (
        <ul className="flex max-h-80 flex-col divide-y overflow-y-auto rounded-lg border" tabIndex={0} aria-label="Evidence">
          {data.evidence.map((item) => (
            <EvidenceRow key={item.id} item={item} disputeId={disputeId} canVerify={canVerify} />
          ))}
        </ul>
      )}
    </Section>
  )
}

function EvidenceRow({ item, disputeId, canVerify }: DisputeEvidenceProps & { item: AdminEvidence }) {
  const { id, fileName, fileUrl, evidenceType, uploaderName, createdAt, isVerified, verifiedAt, verifiedBy } = item
  const address = safeExternalUrl(fileUrl)
  const verification = useApiAction(
    (isNow: boolean) =>
      askApi('POST', apiPath`/api/admin/p2p/disputes/${disputeId}/evidence/${id}/verify`, { isVerified: isNow }),
    {
      refreshes: disputeKeys,
      done: (_, isNow) =>
        isNow
          ? { title: 'Evidence Verified', description: 'The selected evidence is now verified.' }
          : { title: 'Evidence Marked Unverified', description: 'The selected evidence is now marked as unverified.' },
      failed: 'Failed to update evidence verification',
    },
  )
  return (
    <li className="flex flex-col gap-2 p-3 text-sm">
      <div className="flex items-start justify-between gap-2">
        <div className="min-w-0">
          <p dir="auto" className="font-medium wrap-anywhere">
            {fileName}
          </p>
          <p className="text-xs text-muted-foreground">
            {evidenceType} • {momentText(createdAt)}
            {uploaderName && (
              <>
                {' • '}
                <bdi>{uploaderName}</bdi>
              </>
            )}
          </p>
          {verifiedAt && (
            <p className="text-xs text-muted-foreground">
              Verified by <bdi>{verifiedBy}</bdi> at {momentText(verifiedAt)}
            </p>
          )}
        </div>
        <Badge variant={isVerified ? 'default' : 'outline'}>{isVerified ? 'verified' : 'unverified'}</Badge>
      </div>
      <div className="flex flex-wrap gap-2">
        {address && (
          <a
            href={address}
            target="_blank"
            rel="noopener noreferrer"
            className="inline-flex min-h-9 items-center gap-1.5 text-primary-text underline underline-offset-4"
          >
            <ExternalLink className="size-4" aria-hidden /> Open
          </a>
        )}
        {canVerify && (
          <Button
            // A colleague verifies it just before a press on "Verify": a new button takes none at first.
            key={String(isVerified)}
            size="sm"
            variant="outline"
            loading={verification.isBusy}
            onClick={() => verification.run(!isVerified)}
          >
            {isVerified ? 'Mark Unverified' : 'Verify Evidence'}
          </Button>
        )}
      </div>
    </li>
  )
}
