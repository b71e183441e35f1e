import { Page, PageHeader } from '@/kit/page'

export default function PaymentSecurityPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Payment Security" />
    </Page>
  )
}
