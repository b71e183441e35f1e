import { useQuery } from '@tanstack/react-query'
import { Image, Megaphone, Plus } from 'lucide-react'
import { useState } from 'react'
import type { Advertisement } from '@/admin/advertisements/advertisement'
import { AdvertisementFields } from '@/admin/games-promotions/advertisements/advertisement-fields'
import {
  advertisementKeys,
  advertisementsQuery,
  advertisementTypes,
} from '@/admin/games-promotions/advertisements/advertisement-records'
import { EditAndDelete } from '@/admin/shared/edit-and-delete'
import { EnglishPage } from '@/admin/shared/page-language'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { IconSlot } from '@/kit/icon-slot'
import { IconTile } from '@/kit/icon-tile'
import { ListCard, ListSkeleton } from '@/kit/list'
import { ListRow, Page, PageHeader } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'
import { useHeldRows } from '@/kit/use-held-rows'

/** What players watch for a reward. */
export default function AdvertisementsPage() {
  const { data, error, isPending, refetch } = useQuery(advertisementsQuery)
  const { rows, list, left } = useHeldRows(data ?? [], ({ id }) => id)
  const [open, setOpen] = useState<Advertisement | 'new' | null>(null)
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          title="Advertisements"
          description="Manage carousel advertisements on the games page"
          actions={
            <Button onClick={() => setOpen('new')} data-testid="button-add-advertisement">
              <Plus aria-hidden /> Add Advertisement
            </Button>
          }
        />
        {isPending && <ListSkeleton />}
        {data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
        {data?.length === 0 && (
          <EmptyPanel icon={Megaphone} title={'No advertisements yet. Click "Add Advertisement" to create one.'} />
        )}
        {data && data.length > 0 && (
          <ListCard ref={list}>
            {rows.map((advertisement) => (
              <div key={advertisement.id} {...left(advertisement)}>
                <AdvertisementRow advertisement={advertisement} onEdit={() => setOpen(advertisement)} />
              </div>
            ))}
          </ListCard>
        )}
        <RecordDialog
          record={open}
          onClose={() => setOpen(null)}
          title={(record) => (record === 'new' ? 'Add Advertisement' : 'Edit Advertisement')}
        >
          {(record) => <AdvertisementFields advertisement={record === 'new' ? null : record} onClose={() => setOpen(null)} />}
        </RecordDialog>
      </Page>
    </EnglishPage>
  )
}

const iconOf = (type: string) => (Object.hasOwn(advertisementTypes, type) ? advertisementTypes[type]!.icon : Image)

function AdvertisementRow({ advertisement, onEdit }: { advertisement: Advertisement; onEdit: () => void }) {
  const { id, form } = advertisement
  const { title, titleAr, type, displayDuration, sortOrder, isActive } = form
  const deletion = useApiAction(
    () => askApi('DELETE', apiPath`/api/admin/advertisements/${id}`, undefined, { asBearer: true }),
    {
      refreshes: advertisementKeys,
      done: 'Advertisement deleted',
      failed: { title: 'Failed to delete advertisement' },
    },
  )
  return (
    <ListRow
      media={
        <IconTile className="[&_svg]:size-5">
          <IconSlot icon={iconOf(type)} />
        </IconTile>
      }
      title={
        <span className="flex flex-wrap items-center gap-2">
          <bdi>{title}</bdi>
          <Badge variant={isActive ? 'default' : 'secondary'}>{isActive ? 'Active' : 'Inactive'}</Badge>
          <Badge variant="outline">{type}</Badge>
        </span>
      }
      description={
        <>
          {titleAr && (
            <bdi dir="rtl" className="block">
              {titleAr}
            </bdi>
          )}
          Duration: {displayDuration}ms | Order: {sortOrder}
        </>
      }
      end={
        <EditAndDelete
          name={title}
          testId={`ad-${id}`}
          onEdit={onEdit}
          onDelete={() => deletion.run()}
          isDeleting={deletion.isBusy}
        />
      }
    />
  )
}
