import { Page, PageHeader } from '@/kit/page'

export default function SupportContactsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Support Contacts" />
    </Page>
  )
}
