import { Page, PageHeader } from '@/kit/page'

export default function AppSettingsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="App Settings" />
    </Page>
  )
}
