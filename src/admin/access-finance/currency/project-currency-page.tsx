import { Page, PageHeader } from '@/kit/page'

export default function ProjectCurrencyPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Project Currency" />
    </Page>
  )
}
