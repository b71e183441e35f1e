import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function ChatManagementPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Chat Management" />
      </Page>
    </EnglishPage>
  )
}
