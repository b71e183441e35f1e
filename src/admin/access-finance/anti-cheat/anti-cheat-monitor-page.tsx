import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function AntiCheatMonitorPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Anti-Cheat" />
      </Page>
    </EnglishPage>
  )
}
