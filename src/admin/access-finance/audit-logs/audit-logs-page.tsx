import { Page, PageHeader } from '@/kit/page'

export default function AuditLogsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Audit Logs" />
    </Page>
  )
}
