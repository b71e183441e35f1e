import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function TournamentManagementPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Tournaments" />
      </Page>
    </EnglishPage>
  )
}
