import { Page, PageHeader } from '@/kit/page'

export default function GiftCatalogPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Gift Catalog" />
    </Page>
  )
}
