/*
 * Draws the account settings as four tabs, each with its own cards. One piece of state, the chosen
 * tab, drives the whole page: a trigger sets it through Tabs, and the heading and the contents
 * follow from it. The cards get no props from here, so each one finds its data by itself and
 * nothing passes between them through this page.
 */
import { Eye, Shield, SlidersHorizontal, UserRound } from 'lucide-react'
import { useState } from 'react'
import { PreferencesCard } from '@/account/settings/preferences/preferences-card'
import { BlockedMutedCard } from '@/account/settings/privacy/blocked-muted-card'
import { PrivacyVisibilityCard } from '@/account/settings/privacy/privacy-visibility-card'
import { ContactVerificationCard } from '@/account/settings/profile/contact-verification-card'
import { ProfileCard } from '@/account/settings/profile/profile-card'
import { SecurityTab } from '@/account/settings/security/security-tab'
import { useI18n } from '@/core/translation/i18n-provider'
import { Page, PageHeader } from '@/kit/page'
import { Tabs, TabsContent, TabsHeading, TabsList, TabsTrigger } from '@/kit/tabs'

/**
 * Triggers and headings both come from this list, but the contents are written out by hand below.
 * An entry added here therefore also needs a TabsContent with the same value, and a renamed value
 * must change in both places. The value is part of the trigger's test id too, as in tab-privacy.
 */
const tabs = [
  { value: 'profile', label: 'settings.profile', icon: UserRound },
  { value: 'preferences', label: 'settings.preferences', icon: SlidersHorizontal },
  { value: 'privacy', label: 'settings.privacy', icon: Eye },
  { value: 'security', label: 'settings.security', icon: Shield },
] as const

export default function SettingsPage() {
  const { t } = useI18n()
  // Lives only in this component, so the page starts at the profile again whenever it is mounted
  // anew.
  const [tab, setTab] = useState<string>('profile')
  return (
    <Page>
      <PageHeader title={<span data-testid="text-settings-title">{t('nav.settings')}</span>} />
      <Tabs value={tab} onValueChange={setTab} className="xl:grid xl:grid-cols-[14rem_minmax(0,1fr)] xl:items-start xl:gap-6">
        <TabsList
          className="sm:self-stretch xl:sticky xl:top-20 xl:h-auto xl:self-start xl:flex-col xl:items-stretch xl:p-1"
          aria-label={t('nav.settings')}
        >
          {tabs.map(({ value, label, icon: Icon }) => (
            <TabsTrigger
              key={value}
              value={value}
              className="basis-0 xl:h-11 xl:flex-none xl:justify-start xl:after:hidden"
              data-testid={`tab-${value}`}
            >
              <Icon aria-hidden />
              <span className="max-sm:sr-only">{t(label)}</span>
            </TabsTrigger>
          ))}
        </TabsList>
        {tabs.map(({ value, label }) => value === tab && <TabsHeading key={value}>{t(label)}</TabsHeading>)}
        <TabsContent value="profile" className="flex flex-col gap-6">
          <ProfileCard />
          <ContactVerificationCard />
        </TabsContent>
        <TabsContent value="preferences">
          <PreferencesCard />
        </TabsContent>
        <TabsContent value="privacy" className="flex flex-col gap-6">
          <PrivacyVisibilityCard />
          <BlockedMutedCard />
        </TabsContent>
        <TabsContent value="security">
          <SecurityTab />
        </TabsContent>
      </Tabs>
    </Page>
  )
}
