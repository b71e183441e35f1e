import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function GameSectionsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Game Sections" />
      </Page>
    </EnglishPage>
  )
}
