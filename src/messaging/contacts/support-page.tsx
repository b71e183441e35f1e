import { useQuery } from '@tanstack/react-query'
import { CircleHelp, Headset } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { Page, PageHeader } from '@/kit/page'
import { ContactCards, contactsQuery } from '@/messaging/contacts/contact-cards'
import { GuidesCard } from '@/messaging/contacts/guides-card'

export default function SupportPage() {
  const { t } = useI18n()
  const { isPending } = useQuery(contactsQuery)
  return (
    <Page>
      <PageHeader
        icon={Headset}
        title={<span data-testid="text-support-title">{t('support.title')}</span>}
        description={t('support.subtitle')}
      />
      <ContactCards />
      {/* Not before the contacts are there: it would move down. */}
      {!isPending && <Help />}
    </Page>
  )
}

function Help() {
  const { t } = useI18n()
  return (
    <>
      <Card>
        <CardHeader>
          <CardTitle className="flex items-center gap-2">
            <CircleHelp className="size-5 shrink-0 text-primary-text" aria-hidden /> {t('support.helpTitle')}
          </CardTitle>
          <CardDescription>{t('support.helpDesc')}</CardDescription>
        </CardHeader>
        <CardContent className="flex flex-wrap gap-2">
          <Badge variant="secondary" className="max-[20rem]:h-auto max-[20rem]:shrink max-[20rem]:whitespace-normal">{t('support.available247')}</Badge>
          <Badge variant="secondary">{t('support.fastResponse')}</Badge>
          <Badge variant="secondary">{t('support.multiLang')}</Badge>
        </CardContent>
      </Card>
      <GuidesCard />
    </>
  )
}
