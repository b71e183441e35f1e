import { Page, PageHeader } from '@/kit/page'

export default function IdVerificationPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="ID Verification" />
    </Page>
  )
}
