import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function AgentControlCenterPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="ZEP9 Control" />
      </Page>
    </EnglishPage>
  )
}
