import { Page, PageHeader } from '@/kit/page'

export default function SocialPlatformsPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Social Platforms" />
    </Page>
  )
}
