import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function FreePlayManagementPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Free Play" />
      </Page>
    </EnglishPage>
  )
}
