import { Page, PageHeader } from '@/kit/page'

export default function FreePlayManagementPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Free Play" />
    </Page>
  )
}
