import { Page, PageHeader } from '@/kit/page'

export default function PaymentMethodsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Payment Methods" />
    </Page>
  )
}
