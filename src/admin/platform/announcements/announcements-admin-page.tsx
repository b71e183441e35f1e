import { Page, PageHeader } from '@/kit/page'

export default function AnnouncementsAdminPage() {
  return (
    <Page width="wide">
      <PageHeader title="Announcements" />
    </Page>
  )
}
