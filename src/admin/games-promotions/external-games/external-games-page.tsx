import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function ExternalGamesPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="External Games" />
      </Page>
    </EnglishPage>
  )
}
