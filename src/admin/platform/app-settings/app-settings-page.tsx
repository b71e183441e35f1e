import { Settings } from 'lucide-react'
import { useState } from 'react'
import { BrandingCard } from '@/admin/platform/app-settings/branding-card'
import { SignInMethodsCard } from '@/admin/platform/app-settings/sign-in-methods-card'
import { StoreCard } from '@/admin/platform/app-settings/store-card'
import type { Storing } from '@/admin/platform/app-settings/use-settings-group'
import { useI18n } from '@/core/translation/i18n-provider'
import { Page, PageHeader } from '@/kit/page'

export default function AppSettingsPage() {
  const { localized } = useI18n()
  const [underWay, setUnderWay] = useState(0)
  const storing: Storing = (work) => {
    setUnderWay((count) => count + 1)
    return work.finally(() => setUnderWay((count) => count - 1))
  }
  return (
    <Page width="wide">
      <PageHeader
        icon={Settings}
        title={localized('App Settings', 'إعدادات التطبيق')}
        description={localized(
          'Manage app configuration, branding, and login methods',
          'إدارة إعدادات التطبيق والعلامة التجارية وطرق تسجيل الدخول',
        )}
      />
      <BrandingCard storing={storing} isStoring={underWay > 0} />
      <StoreCard storing={storing} isStoring={underWay > 0} />
      <SignInMethodsCard storing={storing} />
    </Page>
  )
}
