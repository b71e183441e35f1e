import { Page, PageHeader } from '@/kit/page'

export default function P2PManagementPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="P2P Management" />
    </Page>
  )
}
