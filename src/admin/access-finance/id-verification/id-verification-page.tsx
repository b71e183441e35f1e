import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function IdVerificationPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="ID Verification" />
      </Page>
    </EnglishPage>
  )
}
