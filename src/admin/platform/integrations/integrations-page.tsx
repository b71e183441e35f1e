import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function IntegrationsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Integrations" />
      </Page>
    </EnglishPage>
  )
}
