import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function BadgeManagementPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Badges" />
      </Page>
    </EnglishPage>
  )
}
