import { Page, PageHeader } from '@/kit/page'

export default function LanguagesPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Languages" />
    </Page>
  )
}
