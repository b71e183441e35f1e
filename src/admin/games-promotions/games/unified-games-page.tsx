import { Page, PageHeader } from '@/kit/page'

export default function UnifiedGamesPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Games" />
    </Page>
  )
}
