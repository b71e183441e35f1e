import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function SectionControlsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Section Controls" />
      </Page>
    </EnglishPage>
  )
}
