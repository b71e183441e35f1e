import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function BroadcastNotificationsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Notifications" />
      </Page>
    </EnglishPage>
  )
}
