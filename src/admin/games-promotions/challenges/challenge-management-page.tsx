import { Page, PageHeader } from '@/kit/page'

export default function ChallengeManagementPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Challenges" />
    </Page>
  )
}
