import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function P2PManagementPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="P2P Management" />
      </Page>
    </EnglishPage>
  )
}
