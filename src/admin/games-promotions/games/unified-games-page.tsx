import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function UnifiedGamesPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Games" />
      </Page>
    </EnglishPage>
  )
}
