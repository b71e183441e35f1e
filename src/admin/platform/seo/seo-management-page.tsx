import { Page, PageHeader } from '@/kit/page'

export default function SeoManagementPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="SEO Settings" />
    </Page>
  )
}
