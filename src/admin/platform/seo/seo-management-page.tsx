import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function SeoManagementPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="SEO Settings" />
      </Page>
    </EnglishPage>
  )
}
