import { EnglishPage } from '@/admin/shared/page-language'
import { Page, PageHeader } from '@/kit/page'

export default function SocialPlatformsPage() {
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Social Platforms" />
      </Page>
    </EnglishPage>
  )
}
