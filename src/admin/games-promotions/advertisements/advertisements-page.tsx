import { Page, PageHeader } from '@/kit/page'

export default function AdvertisementsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Advertisements" />
    </Page>
  )
}
