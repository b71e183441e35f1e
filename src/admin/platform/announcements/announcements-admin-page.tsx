import { Page, PageHeader } from '@/kit/page'

export default function AnnouncementsAdminPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Announcements" />
    </Page>
  )
}
