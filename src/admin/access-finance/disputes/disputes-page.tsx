import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function DisputesPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Disputes" />
      </Page>
    </EnglishPage>
  )
}
