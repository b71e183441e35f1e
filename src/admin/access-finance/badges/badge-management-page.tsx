import { Page, PageHeader } from '@/kit/page'

export default function BadgeManagementPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Badges" />
    </Page>
  )
}
