import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function AdvertisementsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Advertisements" />
      </Page>
    </EnglishPage>
  )
}
