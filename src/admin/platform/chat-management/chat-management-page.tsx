import { Page, PageHeader } from '@/kit/page'

export default function ChatManagementPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Chat Management" />
    </Page>
  )
}
