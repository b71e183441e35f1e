import { Page, PageHeader } from '@/kit/page'

export default function ExternalGamesPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="External Games" />
    </Page>
  )
}
