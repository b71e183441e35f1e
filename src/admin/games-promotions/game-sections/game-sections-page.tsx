import { Page, PageHeader } from '@/kit/page'

export default function GameSectionsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Game Sections" />
    </Page>
  )
}
