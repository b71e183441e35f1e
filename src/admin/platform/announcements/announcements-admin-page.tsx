import { useQuery } from '@tanstack/react-query'
import { Archive, Eye, Megaphone, Pencil, Pin, Plus, Send } from 'lucide-react'
import { useEffect, useState } from 'react'
import { useLocation } from 'wouter'
import { AnnouncementEditor } from '@/admin/platform/announcements/announcement-editor'
import {
  type Announcement,
  ANNOUNCEMENTS,
  announcementsQuery,
  targets,
} from '@/admin/platform/announcements/announcement-records'
import { usePublishing } from '@/admin/platform/announcements/use-publishing'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge, type StatusLooks } from '@/core/parts/status-badge'
import { dateIn } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { type Column, DataTable } from '@/kit/data-table'
import { Page, PageHeader } from '@/kit/page'
import { Select } from '@/kit/select'
import { EmptyPanel } from '@/kit/states'

const looks: StatusLooks = {
  draft: { label: 'admin.announcements.statusDraft', variant: 'secondary' },
  scheduled: { label: 'admin.announcements.statusScheduled', variant: 'secondary' },
  published: { label: 'admin.announcements.statusPublished', variant: 'default' },
  archived: { label: 'admin.announcements.statusArchived', variant: 'outline' },
}
const priorityLooks: Record<string, 'destructive' | 'default'> = { urgent: 'destructive', high: 'destructive', normal: 'default' }

/** For players who are administrators; everybody else is sent home. */
export default function AnnouncementsAdminPage() {
  const { user } = useAuth()
  const [, navigate] = useLocation()
  const isAdmin = user?.role === 'admin'
  useEffect(() => {
    if (!isAdmin) navigate('/', { replace: true })
  }, [isAdmin, navigate])
  return isAdmin ? <Announcements /> : null
}

function Announcements() {
  const { t, localized } = useI18n()
  const [filter, setFilter] = useState('all')
  const { data, error, isPending, refetch } = useQuery(announcementsQuery(filter))
  const [open, setOpen] = useState<Announcement | 'new' | null>(null)
  const [asked, setAsked] = useState<string | null>(null)
  const publishing = usePublishing(() => setAsked(null))
  const archiving = useApiAction(
    (id: string) => askApi('PATCH', apiPath`/api/admin/announcements/${id}`, { status: 'archived' }),
    {
      refreshes: [[ANNOUNCEMENTS]],
      done: { title: t('common.success'), description: t('admin.announcements.archived') },
    },
  )
  const columns: Column<Announcement>[] = [
    {
      label: t('admin.announcements.columnTitle'),
      phone: 'title',
      cell: ({ id, form }) => (
        <span className="flex items-center gap-1.5 font-medium">
          {form.isPinned && <Pin className="size-4 shrink-0 text-primary-text" aria-label={t('announcements.pinned')} />}
          <bdi data-testid={`text-title-${id}`}>{localized(form.title, form.titleAr)}</bdi>
        </span>
      ),
    },
    {
      label: t('admin.announcements.columnTarget'),
      phone: 'text',
      cell: ({ form }) => <StatusBadge of={targets} status={form.target} variant="outline" />,
    },
    {
      label: t('admin.announcements.columnPriority'),
      cell: ({ form }) => <Badge variant={priorityLooks[form.priority] ?? 'secondary'}>{form.priority}</Badge>,
    },
    {
      label: t('common.status'),
      phone: 'end',
      cell: ({ id, status }) => <StatusBadge of={looks} status={status} data-testid={`badge-status-${id}`} />,
    },
    {
      label: t('admin.announcements.columnViews'),
      cell: ({ id, viewCount }) => (
        <span className="tabular inline-flex items-center gap-1.5" data-testid={`text-views-${id}`}>
          <Eye className="size-4 text-muted-foreground" aria-hidden /> {viewCount}
        </span>
      ),
    },
    {
      label: t('common.date'),
      cell: ({ createdAt }) => (
        <bdi dir="ltr">{dateIn('en-US', createdAt, { month: 'short', day: '2-digit', year: 'numeric' })}</bdi>
      ),
    },
  ]
  const rowActions = (announcement: Announcement) => {
    const { id, status } = announcement
    return (
      <span className="flex justify-end">
        <Button
          variant="ghost"
          size="icon"
          aria-label={t('common.edit')}
          onClick={() => setOpen(announcement)}
          data-testid={`button-edit-${id}`}
        >
          <Pencil />
        </Button>
        {status === 'draft' && (
          <Button
            variant="ghost"
            size="icon"
            aria-label={t('admin.announcements.publishNow')}
            onClick={() => setAsked(id)}
            data-testid={`button-publish-${id}`}
          >
            <Send />
          </Button>
        )}
        {status === 'published' && (
          <Button
            variant="ghost"
            size="icon"
            aria-label={t('admin.announcements.statusArchived')}
            loading={archiving.pendingInput === id}
            onClick={() => archiving.run(id)}
            data-testid={`button-archive-${id}`}
          >
            <Archive />
          </Button>
        )}
      </span>
    )
  }
  return (
    <Page width="wide">
      <PageHeader
        icon={Megaphone}
        title={t('admin.announcements.title')}
        description={t('admin.announcements.description')}
        actions={
          <>
            <div className="w-36">
              <Select
                aria-label={t('common.status')}
                value={filter}
                onValueChange={setFilter}
                options={[
                  { value: 'all', label: t('p2p.all') },
                  { value: 'draft', label: t('admin.announcements.statusDraft') },
                  { value: 'published', label: t('admin.announcements.statusPublished') },
                  { value: 'archived', label: t('admin.announcements.statusArchived') },
                ]}
                triggerTestId="select-status-filter"
              />
            </div>
            <Button onClick={() => setOpen('new')} data-testid="button-create-announcement">
              <Plus aria-hidden /> {t('admin.announcements.create')}
            </Button>
          </>
        }
      />
      <DataTable
        label={t('admin.announcements.title')}
        columns={columns}
        items={data ?? []}
        keyOf={({ id }) => id}
        loading={isPending}
        error={data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
        empty={<EmptyPanel icon={Megaphone} title={t('admin.announcements.noAnnouncements')} />}
        rowTestId={({ id }) => `row-announcement-${id}`}
        actions={rowActions}
      />
      <RecordDialog
        record={open}
        onClose={() => setOpen(null)}
        title={(record) => t(record === 'new' ? 'admin.announcements.createTitle' : 'admin.announcements.editTitle')}
        description={(record) =>
          t(record === 'new' ? 'admin.announcements.createDescription' : 'admin.announcements.editDescription')
        }
        className="sm:max-w-2xl"
      >
        {(record) => <AnnouncementEditor announcement={record === 'new' ? null : record} onClose={() => setOpen(null)} />}
      </RecordDialog>
      <ConfirmDialog
        open={asked !== null}
        title={t('admin.announcements.publishConfirmTitle')}
        description={t('admin.announcements.publishConfirmDescription')}
        confirmLabel={t('admin.announcements.publishNow')}
        loading={publishing.isSending}
        onConfirm={() => asked && publishing.run(asked)}
        onCancel={() => setAsked(null)}
      />
    </Page>
  )
}
