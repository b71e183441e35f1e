import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function LanguagesPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Languages" />
      </Page>
    </EnglishPage>
  )
}
