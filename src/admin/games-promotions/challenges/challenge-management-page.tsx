import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function ChallengeManagementPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Challenges" />
      </Page>
    </EnglishPage>
  )
}
