import { Page, PageHeader } from '@/kit/page'

export default function BroadcastNotificationsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Notifications" />
    </Page>
  )
}
