import { Page, PageHeader } from '@/kit/page'

export default function AnalyticsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Analytics" />
    </Page>
  )
}
