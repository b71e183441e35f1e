import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function DepositWithdrawalRequestsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Transactions" />
      </Page>
    </EnglishPage>
  )
}
