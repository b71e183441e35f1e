import { Settings } from 'lucide-react'
import { BrandingCard } from '@/admin/platform/app-settings/branding-card'
import { SignInMethodsCard } from '@/admin/platform/app-settings/sign-in-methods-card'
import { StoreCard } from '@/admin/platform/app-settings/store-card'
import { useI18n } from '@/core/translation/i18n-provider'
import { Page, PageHeader } from '@/kit/page'

export default function AppSettingsPage() {
  const { localized } = useI18n()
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
      <BrandingCard />
      <StoreCard />
      <SignInMethodsCard />
    </Page>
  )
}
