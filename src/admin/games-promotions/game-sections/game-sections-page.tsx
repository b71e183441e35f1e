import { useQuery } from '@tanstack/react-query'
import { LayoutGrid, Plus, RefreshCw } from 'lucide-react'
import { useState } from 'react'
import { colourStyle, SectionFields } from '@/admin/games-promotions/game-sections/section-fields'
import {
  type GameSection,
  initialised,
  sectionIcon,
  sectionKeys,
  SECTIONS,
  sectionsQuery,
} from '@/admin/games-promotions/game-sections/section-records'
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

/** How the categories of games are named and drawn. */
export default function GameSectionsPage() {
  const { data, error, isPending, refetch } = useQuery(sectionsQuery)
  const { rows, list, left } = useHeldRows(data ?? [], ({ id }) => id)
  const [open, setOpen] = useState<GameSection | 'new' | null>(null)
  const initialising = useApiAction(() => askApi('POST', `${SECTIONS}/initialize`), {
    refreshes: sectionKeys,
    done: initialised,
    failed: { title: 'Failed to initialize sections' },
  })
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          title="Game Sections"
          description="Customize game category names and appearance"
          actions={
            <>
              <Button
                variant="outline"
                loading={initialising.isBusy}
                onClick={() => initialising.run()}
                data-testid="button-init-sections"
              >
                <RefreshCw aria-hidden />
                {initialising.isBusy ? 'Initializing...' : 'Initialize Sections'}
              </Button>
              <Button onClick={() => setOpen('new')} data-testid="button-add-section">
                <Plus aria-hidden /> Add Section
              </Button>
            </>
          }
        />
        {isPending && <ListSkeleton />}
        {data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
        {data?.length === 0 && (
          <EmptyPanel
            icon={LayoutGrid}
            title={
              'No sections configured. Click "Initialize Sections" to import existing categories, or "Add Section" to create one manually.'
            }
          />
        )}
        {data && data.length > 0 && (
          <ListCard ref={list}>
            {rows.map((section) => (
              <div key={section.id} {...left(section)}>
                <SectionRow section={section} onEdit={() => setOpen(section)} />
              </div>
            ))}
          </ListCard>
        )}
        <RecordDialog
          record={open}
          onClose={() => setOpen(null)}
          title={(record) => (record === 'new' ? 'Add Section' : 'Edit Section')}
        >
          {(record) => <SectionFields section={record === 'new' ? null : record} onClose={() => setOpen(null)} />}
        </RecordDialog>
      </Page>
    </EnglishPage>
  )
}

function SectionRow({ section, onEdit }: { section: GameSection; onEdit: () => void }) {
  const { id, nameEn, nameAr, key, icon, iconColor, isActive } = section
  const deletion = useApiAction(() => askApi('DELETE', apiPath`/api/admin/game-sections/${id}`), {
    refreshes: sectionKeys,
    failed: { title: 'Failed to delete section' },
  })
  return (
    <ListRow
      media={
        <IconTile className={`[&_svg]:size-6 ${colourStyle(iconColor)}`}>
          <IconSlot icon={sectionIcon(icon)} />
        </IconTile>
      }
      title={
        <span className="flex flex-wrap items-center gap-2">
          <bdi>{nameEn}</bdi>
          <Badge variant={isActive ? 'default' : 'secondary'}>{isActive ? 'Active' : 'Inactive'}</Badge>
          <Badge variant="outline">{key}</Badge>
        </span>
      }
      description={<bdi dir="rtl">{nameAr}</bdi>}
      end={
        <EditAndDelete
          name={nameEn}
          testId={`section-${id}`}
          onEdit={onEdit}
          onDelete={() => deletion.run()}
          isDeleting={deletion.isBusy}
        />
      }
    />
  )
}
