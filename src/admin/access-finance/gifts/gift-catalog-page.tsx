import { useQuery } from '@tanstack/react-query'
import { Gift } from 'lucide-react'
import { toSafeIconPath } from '@/admin/access-finance/gifts/gift-form'
import { NewGiftCard } from '@/admin/access-finance/gifts/new-gift-card'
import { EnglishPage } from '@/admin/shared/page-language'
import { type GiftRecord, readGifts } from '@/core/gifts/gift-reads'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { type Column, DataTable } from '@/kit/data-table'
import { Page, PageHeader, Section } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'

function GiftIcon({ iconUrl }: Pick<GiftRecord, 'iconUrl'>) {
  const path = toSafeIconPath(iconUrl)
  return path ? (
    <img src={path} alt="" className="size-9 rounded-md bg-muted object-contain" />
  ) : (
    <Badge variant="outline">gift</Badge>
  )
}

const columns: Column<GiftRecord>[] = [
  { label: 'Icon', cell: GiftIcon, phone: 'hidden' },
  { label: 'Name', cell: ({ name }) => <span className="font-medium">{name}</span>, phone: 'title' },
  { label: 'Arabic', cell: ({ nameAr }) => <bdi lang="ar">{nameAr || '-'}</bdi>, phone: 'text' },
  { label: 'Price', cell: ({ price }) => <ProjectCurrencyAmount amount={price.toFixed(2)} />, align: 'end', phone: 'end' },
  { label: 'Category', cell: ({ category }) => category },
  { label: 'Animation', cell: ({ animationType }) => animationType },
  {
    label: 'Status',
    cell: ({ isActive }) => <Badge variant={isActive ? 'default' : 'outline'}>{isActive ? 'Active' : 'Inactive'}</Badge>,
    phone: 'end',
  },
]

/** The gifts that players buy and send during matches. */
export default function GiftCatalogPage() {
  const { data, error, isPending, refetch } = useQuery({ queryKey: ['/api/admin/gifts'], select: readGifts })
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          icon={Gift}
          title="Gift Catalog"
          description="Manage game gifts, upload icon images, and set prices in project currency."
          actions={data && <Badge variant="secondary">{data.length} gifts</Badge>}
        />
        <NewGiftCard />
        <Section title="Existing Gifts" description="Current gift catalog entries available in the platform.">
          <DataTable
            label="Existing Gifts"
            columns={columns}
            items={data ?? []}
            keyOf={({ id }) => id}
            loading={isPending}
            error={error && !data && <QueryErrorState error={error} onRetry={() => void refetch()} />}
            empty={<EmptyPanel icon={Gift} title="No gifts found." />}
          />
        </Section>
      </Page>
    </EnglishPage>
  )
}
