import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function SupportContactsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Support Contacts" />
      </Page>
    </EnglishPage>
  )
}
