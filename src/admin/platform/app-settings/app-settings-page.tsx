import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function AppSettingsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="App Settings" />
      </Page>
    </EnglishPage>
  )
}
