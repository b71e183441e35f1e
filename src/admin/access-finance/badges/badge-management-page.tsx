import { useQuery } from '@tanstack/react-query'
import { Award, Plus, Sparkles } from 'lucide-react'
import { useState } from 'react'
import { BadgeAssignment } from '@/admin/access-finance/badges/badge-assignment'
import { BadgeCard } from '@/admin/access-finance/badges/badge-card'
import { BadgeEditor } from '@/admin/access-finance/badges/badge-editor'
import { type TrustBadge, badgeKeys, badgesQuery, lacksDefaults } from '@/admin/access-finance/badges/badge-records'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { numberOf, recordOf } from '@/core/records/read-values'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { ListCard } from '@/kit/list'
import { Page, PageHeader } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { EmptyPanel } from '@/kit/states'

/** The marks of trust: what they look like, what they allow and who holds them. */
export default function BadgeManagementPage() {
  const { localized } = useI18n()
  const { data, error, isPending, refetch } = useQuery(badgesQuery)
  const [edited, setEdited] = useState<{ badge: TrustBadge | null } | null>(null)
  const [doomed, setDoomed] = useState<TrustBadge | null>(null)
  const initialisation = useApiAction(() => askApi('POST', '/api/admin/badges/initialize'), {
    refreshes: [badgesQuery.queryKey],
    done: (answer) => {
      const { insertedCount, skippedCount } = recordOf(answer)
      const [inserted, skipped] = [numberOf(insertedCount), numberOf(skippedCount)]
      return {
        title: localized('Badges Initialized', 'تمت التهيئة'),
        description: localized(
          `Inserted ${inserted} badges. Already existed: ${skipped}`,
          `تم إدراج ${inserted} شارة. المتبقي موجود مسبقًا: ${skipped}`,
        ),
      }
    },
  })
  const deletion = useApiAction(
    (id: string) => askApi('DELETE', apiPath`/api/admin/badges/${id}`).finally(() => setDoomed(null)),
    {
      refreshes: badgeKeys,
      done: { title: localized('Deleted', 'تم الحذف'), description: localized('Badge deleted', 'تم حذف الشارة') },
    },
  )

  return (
    <Page width="wide">
      <PageHeader
        title={<span data-testid="text-page-title">{localized('Badge Management', 'إدارة الشارات')}</span>}
        description={localized('Manage trust badges, rewards, and entitlement limits', 'إدارة شارات الثقة والمكافآت والصلاحيات')}
        actions={
          <>
            {data && lacksDefaults(data) && (
              <Button
                variant="outline"
                loading={initialisation.isBusy}
                onClick={() => initialisation.run()}
                data-testid="button-initialize-badges"
              >
                <Sparkles aria-hidden />
                {localized('Initialize Badges', 'تهيئة الشارات')}
              </Button>
            )}
            <Button disabled={data === undefined} onClick={() => setEdited({ badge: null })} data-testid="button-add-badge">
              <Plus aria-hidden /> {localized('Add Badge', 'إضافة شارة')}
            </Button>
          </>
        }
      />
      {error && !data && (
        <ListCard>
          <QueryErrorState error={error} onRetry={() => void refetch()} />
        </ListCard>
      )}
      {data && <BadgeAssignment badges={data} />}
      {isPending && (
        <div
          className="grid grid-fill-76 gap-4 xl:grid-cols-3"
          role="status"
          aria-label={localized('Loading...', 'جاري التحميل...')}
        >
          {['a', 'b', 'c', 'd', 'e', 'f'].map((key) => (
            <Skeleton key={key} className="h-52 rounded-lg" />
          ))}
        </div>
      )}
      {data?.length === 0 && (
        <ListCard>
          <EmptyPanel icon={Award} title={localized('No badges found', 'لا توجد شارات')} />
        </ListCard>
      )}
      {data && data.length > 0 && (
        <ul className="grid grid-fill-76 gap-4 xl:grid-cols-3">
          {data.map((badge) => (
            <BadgeCard key={badge.id} badge={badge} onEdit={() => setEdited({ badge })} onDelete={() => setDoomed(badge)} />
          ))}
        </ul>
      )}
      <RecordDialog
        record={edited}
        keyOf={({ badge }) => badge?.id ?? 'new'}
        onClose={() => setEdited(null)}
        title={({ badge }) => (badge ? localized('Edit Badge', 'تعديل الشارة') : localized('Add New Badge', 'إضافة شارة جديدة'))}
        className="max-w-2xl"
      >
        {({ badge }) => <BadgeEditor badge={badge} onClose={() => setEdited(null)} />}
      </RecordDialog>
      <ConfirmDialog
        open={doomed !== null}
        variant="destructive"
        title={localized('Confirm Deletion', 'تأكيد الحذف')}
        description={localized(
          `Are you sure you want to delete the badge "${doomed?.name}"? This action cannot be undone.`,
          `هل أنت متأكد من حذف الشارة "${doomed?.name}"؟ لا يمكن التراجع عن هذا الإجراء.`,
        )}
        confirmLabel={localized('Delete', 'حذف')}
        cancelLabel={localized('Cancel', 'إلغاء')}
        loading={deletion.isSending}
        onConfirm={() => doomed && deletion.run(doomed.id)}
        onCancel={() => setDoomed(null)}
      />
    </Page>
  )
}
