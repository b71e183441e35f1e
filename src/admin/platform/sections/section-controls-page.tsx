import { Page, PageHeader } from '@/kit/page'

export default function SectionControlsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Section Controls" />
    </Page>
  )
}
