import { Page, PageHeader } from '@/kit/page'

export default function AgentControlCenterPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="ZEP9 Control" />
    </Page>
  )
}
