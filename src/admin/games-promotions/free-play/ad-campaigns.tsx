import { useQuery } from '@tanstack/react-query'
import { Pencil, Plus, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { CampaignFields } from '@/admin/games-promotions/free-play/campaign-fields'
import {
  type AdCampaign,
  adAnalyticsQuery,
  campaignsQuery,
  FREE_PLAY,
  refused,
} from '@/admin/games-promotions/free-play/free-play-reads'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { StatTile } from '@/kit/page'
import { useHeldRows } from '@/kit/use-held-rows'

const rateOf = ({ views, clicks }: AdCampaign): string => (views > 0 ? ((clicks / views) * 100).toFixed(2) : '0.00')

/** What players watch for rewards, and how often. */
export function AdCampaigns({ windowDays }: { windowDays: number }) {
  const analytics = useQuery(adAnalyticsQuery(windowDays))
  const totals = analytics.data
  const { data, error, refetch } = useQuery(campaignsQuery(windowDays))
  const { rows, list, left } = useHeldRows(data ?? [], ({ id }) => id)
  const [open, setOpen] = useState<AdCampaign | 'new' | null>(null)
  const deletion = useApiAction((id: string) => askApi('DELETE', apiPath`/api/admin/free-play/ads/campaigns/${id}`), {
    refreshes: [[`${FREE_PLAY}/ads/campaigns`], [`${FREE_PLAY}/ads/analytics`]],
    done: 'Ad campaign deleted',
    failed: refused('Failed to delete campaign'),
  })
  return (
    <>
      {totals === undefined && analytics.error ? (
        <QueryErrorState compact error={analytics.error} onRetry={() => void analytics.refetch()} />
      ) : (
        <div className="grid grid-cols-3 gap-3">
          <StatTile label="Total Impressions" value={totals?.views ?? '–'} />
          <StatTile label="Total Clicks" value={totals?.clicks ?? '–'} />
          <StatTile label="Average CTR" value={totals ? `${totals.rate}%` : '–'} />
        </div>
      )}
      <Card>
        <CardHeader className="flex-row flex-wrap items-start justify-between gap-3">
          <div className="flex min-w-0 flex-col gap-1">
            <CardTitle>Ads Campaign Management</CardTitle>
            <CardDescription>Create image/video/link campaigns and monitor performance</CardDescription>
          </div>
          <Button onClick={() => setOpen('new')} data-testid="button-new-campaign">
            <Plus aria-hidden /> New Campaign
          </Button>
        </CardHeader>
        <CardContent>
          {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
          {data === undefined && !error && <p className="text-sm text-muted-foreground">Loading campaigns...</p>}
          {data?.length === 0 && <p className="text-sm text-muted-foreground">No campaigns found</p>}
          <ul ref={list} className="flex flex-col divide-y">
            {rows.map((campaign) => (
              <li key={campaign.id} {...left(campaign)} className="flex flex-col gap-2 py-3 text-sm">
                <div className="flex flex-wrap items-center gap-2">
                  <div className="min-w-48 flex-1">
                    <p className="font-medium wrap-anywhere">
                      <bdi>{campaign.form.title}</bdi>
                    </p>
                    <p className="text-xs wrap-anywhere text-muted-foreground">
                      {campaign.form.type.toUpperCase()} • {campaign.form.targetUrl || 'No target URL'}
                    </p>
                  </div>
                  <Badge variant={campaign.form.isActive ? 'default' : 'outline'}>
                    {campaign.form.isActive ? 'Active' : 'Inactive'}
                  </Badge>
                  <Button
                    size="sm"
                    variant="outline"
                    onClick={() => setOpen(campaign)}
                    data-testid={`button-edit-campaign-${campaign.id}`}
                  >
                    <Pencil aria-hidden /> Edit
                  </Button>
                  <Button
                    size="sm"
                    variant="destructive"
                    loading={deletion.pendingInput === campaign.id}
                    disabled={deletion.isBusy}
                    onClick={() => deletion.run(campaign.id)}
                    data-testid={`button-delete-campaign-${campaign.id}`}
                  >
                    <Trash2 aria-hidden /> Delete
                  </Button>
                </div>
                <p className="tabular flex flex-wrap gap-x-4 text-muted-foreground">
                  <span>Impressions: {campaign.views}</span>
                  <span>Clicks: {campaign.clicks}</span>
                  <span>Claims: {campaign.claims}</span>
                  <span>CTR: {rateOf(campaign)}%</span>
                </p>
              </li>
            ))}
          </ul>
        </CardContent>
      </Card>
      <RecordDialog
        record={open}
        onClose={() => setOpen(null)}
        title={(record) => (record === 'new' ? 'Create Ad Campaign' : 'Edit Ad Campaign')}
        description="Manage ad metadata, media asset, target URL, and ordering."
        className="sm:max-w-2xl"
      >
        {(record) => (
          <CampaignFields campaign={record === 'new' ? null : record} windowDays={windowDays} onClose={() => setOpen(null)} />
        )}
      </RecordDialog>
    </>
  )
}
