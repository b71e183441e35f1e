import { Page, PageHeader } from '@/kit/page'

export default function TournamentManagementPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Tournaments" />
    </Page>
  )
}
