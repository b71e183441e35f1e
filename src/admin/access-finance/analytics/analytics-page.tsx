import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function AnalyticsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Analytics" />
      </Page>
    </EnglishPage>
  )
}
