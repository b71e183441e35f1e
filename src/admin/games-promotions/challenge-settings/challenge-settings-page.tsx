import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function ChallengeSettingsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Challenge Settings" />
      </Page>
    </EnglishPage>
  )
}
