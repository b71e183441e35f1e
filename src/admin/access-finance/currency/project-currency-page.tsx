import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function ProjectCurrencyPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Project Currency" />
      </Page>
    </EnglishPage>
  )
}
