import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function PaymentSecurityPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Payment Security" />
      </Page>
    </EnglishPage>
  )
}
