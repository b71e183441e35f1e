import { Page, PageHeader } from '@/kit/page'

export default function SupportSettingsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Support Settings" />
    </Page>
  )
}
