import { Page, PageHeader } from '@/kit/page'

export default function IntegrationsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Integrations" />
    </Page>
  )
}
