import { Page, PageHeader } from '@/kit/page'

export default function ChallengeSettingsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Challenge Settings" />
    </Page>
  )
}
