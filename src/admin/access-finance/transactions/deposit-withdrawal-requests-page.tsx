import { Page, PageHeader } from '@/kit/page'

export default function DepositWithdrawalRequestsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Transactions" />
    </Page>
  )
}
