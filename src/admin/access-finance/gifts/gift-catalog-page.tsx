import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function GiftCatalogPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Gift Catalog" />
      </Page>
    </EnglishPage>
  )
}
