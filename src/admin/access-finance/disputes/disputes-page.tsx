import { Page, PageHeader } from '@/kit/page'

export default function DisputesPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Disputes" />
    </Page>
  )
}
