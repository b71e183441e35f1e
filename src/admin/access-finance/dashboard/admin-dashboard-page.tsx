import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function AdminDashboardPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Dashboard" />
      </Page>
    </EnglishPage>
  )
}
