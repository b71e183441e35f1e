import { Page, PageHeader } from '@/kit/page'

export default function AdminDashboardPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Dashboard" />
    </Page>
  )
}
