import { useQuery } from '@tanstack/react-query'
import { Award, Bell, IdCard, Settings, Snowflake, WalletCards } from 'lucide-react'
import { useReloadedState } from '@/core/actions/drafts'
import { BackButton } from '@/core/parts/back-button'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card } from '@/kit/card'
import { Page, PageHeader } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { BadgesTab } from '@/trading/settings/badges-tab'
import { FreezeProgram } from '@/trading/settings/freeze-program'
import { GeneralTab } from '@/trading/settings/general-tab'
import { IdVerificationCard } from '@/trading/settings/id-verification-card'
import { OwnMethods } from '@/trading/settings/own-methods'
import { NotificationsTab } from '@/trading/settings/notifications-tab'
import { traderSettingsQuery, useSettingsSave, useTypedUsername } from '@/trading/settings/trader-settings'
import { useFreezeRequests } from '@/trading/settings/use-freeze-requests'
import { useOwnMethods } from '@/trading/settings/use-own-methods'
import { badgesQuery } from '@/trading/trader-badge'

/** Reads start here, whatever tab is shown, and what is typed for a payment method or a freeze outlives its tab. */
export default function P2PSettingsPage() {
  const { t, localized, dir } = useI18n()
  const [tab, setTab] = useReloadedState('trader settings tab', 'verification')
  const settings = useQuery(traderSettingsQuery)
  const badges = useQuery(badgesQuery)
  const methods = useOwnMethods()
  const freeze = useFreezeRequests(tab === 'freeze-program')
  const saving = useSettingsSave()
  const username = useTypedUsername(settings.data?.p2pUsername ?? '')

  const missing = settings.isPending ? (
    <Skeleton className="h-96 rounded-lg" />
  ) : (
    <Card>
      <QueryErrorState error={settings.error} onRetry={() => void settings.refetch()} />
    </Card>
  )
  const tabs = [
    { value: 'verification', icon: IdCard, label: t('p2p.settings.idVerification') },
    { value: 'general', icon: Settings, label: t('p2p.settings.general') },
    { value: 'notifications', icon: Bell, label: t('p2p.settings.notifications') },
    { value: 'payment', icon: WalletCards, label: t('p2p.settings.paymentMethods') },
    { value: 'badges', icon: Award, label: t('p2p.settings.badges') },
    { value: 'freeze-program', icon: Snowflake, label: localized('Freeze Program', 'برنامج التجميد') },
  ]
  return (
    <Page dir={dir}>
      <PageHeader
        back={<BackButton path="/p2p" />}
        icon={Settings}
        title={<span data-testid="text-settings-title">{t('p2p.settings.title')}</span>}
        description={t('p2p.settings.description')}
      />
      <Tabs value={tab} onValueChange={setTab}>
        <TabsList className="grid h-auto py-1 min-[20rem]:grid-cols-2 sm:grid-cols-3 sm:self-stretch lg:grid-cols-[repeat(6,auto)]">
          {tabs.map(({ value, icon: Icon, label }) => (
            <TabsTrigger
              key={value}
              value={value}
              className="h-11 min-w-0 gap-1.5 px-1 whitespace-normal after:hidden max-sm:text-xs lg:max-xl:text-xs"
            >
              <Icon aria-hidden />
              <span className="min-w-0 leading-tight">{label}</span>
            </TabsTrigger>
          ))}
        </TabsList>
        <TabsContent value="verification">
          <IdVerificationCard />
        </TabsContent>
        <TabsContent value="general">
          {settings.data ? <GeneralTab settings={settings.data} username={username} {...saving} /> : missing}
        </TabsContent>
        <TabsContent value="notifications">
          {settings.data ? <NotificationsTab settings={settings.data} save={saving.save} /> : missing}
        </TabsContent>
        <TabsContent value="payment">
          <OwnMethods methods={methods} />
        </TabsContent>
        <TabsContent value="badges">
          <BadgesTab badges={badges} />
        </TabsContent>
        <TabsContent value="freeze-program">
          <FreezeProgram freeze={freeze} />
        </TabsContent>
      </Tabs>
    </Page>
  )
}
