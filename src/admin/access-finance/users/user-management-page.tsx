import { Page, PageHeader } from '@/kit/page'

export default function UserManagementPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="User Management" />
    </Page>
  )
}
