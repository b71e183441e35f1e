import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function PaymentMethodsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Payment Methods" />
      </Page>
    </EnglishPage>
  )
}
