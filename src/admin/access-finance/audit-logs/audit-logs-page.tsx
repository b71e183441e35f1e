import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function AuditLogsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Audit Logs" />
      </Page>
    </EnglishPage>
  )
}
