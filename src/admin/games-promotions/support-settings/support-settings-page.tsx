import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function SupportSettingsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Support Settings" />
      </Page>
    </EnglishPage>
  )
}
