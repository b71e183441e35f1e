import { queryOptions, useQuery } from '@tanstack/react-query'
import { BookOpen, Copy, ExternalLink, RefreshCw, Settings2 } from 'lucide-react'
import { useState } from 'react'
import {
  type ExternalIntegration,
  integrationCatalogue,
  integrationCategories,
  type IntegrationCategory,
} from '@/admin/platform/integrations/integration-catalogue'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { askApi } from '@/core/api/send-api-request'
import { copyText } from '@/core/links/copy-text'
import { isRecord } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button, buttonVariants } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { DialogFooter } from '@/kit/dialog'
import { IconSlot } from '@/kit/icon-slot'
import { IconTile } from '@/kit/icon-tile'
import { ListSkeleton } from '@/kit/list'
import { Page, PageHeader, StatTile } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'

const STATUS = '/api/admin/integrations/status'

const statusQuery = queryOptions({
  queryKey: [STATUS],
  queryFn: ({ signal }) => askApi('GET', STATUS, undefined, { asBearer: true, signal }),
  select: (answer: unknown) => new Set(isRecord(answer) ? Object.keys(answer).filter((id) => answer[id] === true) : []),
})

const categories = Object.entries(integrationCategories) as [IntegrationCategory, (typeof integrationCategories)['auth']][]
const inCategory = (category: string) => integrationCatalogue.filter((entry) => category === 'all' || entry.category === category)

/** Which outside services the platform can reach, and how the others are set up. */
export default function IntegrationsPage() {
  const { localized } = useI18n()
  const { data: configured, error, isPending, isRefetching, refetch } = useQuery(statusQuery)
  const [tab, setTab] = useState('all')
  const [open, setOpen] = useState<ExternalIntegration | null>(null)
  return (
    <Page width="wide">
      <PageHeader
        title={localized('External Integrations', 'إعدادات الربط الخارجي')}
        description={localized(
          'Connect your app to external services for additional features',
          'اربط التطبيق بالخدمات الخارجية للحصول على ميزات إضافية',
        )}
        actions={
          <Button
            variant="outline"
            loading={isRefetching}
            onClick={() => void refetch()}
            data-testid="button-refresh-integrations"
          >
            <RefreshCw aria-hidden /> {localized('Refresh', 'تحديث')}
          </Button>
        }
      />
      {isPending && <ListSkeleton />}
      {configured === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
      {configured && (
        <>
          <div className="grid grid-fill-44 gap-3 xl:grid-cols-3">
            {categories.map(([category, { text, textAr, icon }]) => {
              const entries = inCategory(category)
              const count = entries.filter(({ id }) => configured.has(id)).length
              return (
                <StatTile
                  key={category}
                  icon={icon}
                  label={localized(text, textAr)}
                  value={`${count}/${entries.length} ${localized('connected', 'مُفعّل')}`}
                />
              )
            })}
          </div>
          <Tabs value={tab} onValueChange={setTab}>
            <TabsList>
              <TabsTrigger value="all" data-testid="tab-all">
                {localized('All', 'الكل')}
              </TabsTrigger>
              {categories.map(([category, { text, textAr }]) => (
                <TabsTrigger key={category} value={category} data-testid={`tab-${category}`}>
                  {localized(text, textAr)}
                </TabsTrigger>
              ))}
            </TabsList>
            <TabsContent value={tab} className="grid gap-3 lg:grid-cols-2">
              {inCategory(tab).map((entry) => (
                <IntegrationCard
                  key={entry.id}
                  entry={entry}
                  isConfigured={configured.has(entry.id)}
                  onSetup={() => setOpen(entry)}
                />
              ))}
            </TabsContent>
          </Tabs>
        </>
      )}
      <RecordDialog
        record={open}
        keyOf={({ id }) => id}
        onClose={() => setOpen(null)}
        title={(entry) => (
          <span className="flex items-center gap-2 [&_svg]:size-5">
            <IconSlot icon={entry.icon} /> {localized(`Setup ${entry.name}`, `إعداد ${entry.nameAr}`)}
          </span>
        )}
      >
        {(entry) => <SetupSteps entry={entry} onClose={() => setOpen(null)} />}
      </RecordDialog>
    </Page>
  )
}

interface IntegrationCardProps {
  entry: ExternalIntegration
  isConfigured: boolean
  onSetup: () => void
}

function IntegrationCard({ entry, isConfigured, onSetup }: IntegrationCardProps) {
  const { localized } = useI18n()
  const { id, name, nameAr, description, descriptionAr, category, icon, requiredEnvVars, documentationUrl } = entry
  const count = `${requiredEnvVars.length} ${localized('variables required', 'متغيرات مطلوبة')}`
  return (
    <Card>
      <CardContent className="flex h-full flex-col gap-4">
        <div className="flex items-start gap-3">
          <IconTile className="[&_svg]:size-5">
            <IconSlot icon={icon} />
          </IconTile>
          <div className="min-w-0 flex-1">
            <h3 className="font-semibold">{localized(name, nameAr)}</h3>
            <p className="text-sm text-muted-foreground">{localized(description, descriptionAr)}</p>
          </div>
          <Badge variant={isConfigured ? 'success' : 'secondary'}>
            {isConfigured ? localized('Connected', 'مُفعّل') : localized('Not Connected', 'غير مُفعّل')}
          </Badge>
        </div>
        <div className="mt-auto flex flex-wrap items-center gap-2">
          <span className="flex-1 text-xs text-muted-foreground">
            {category === 'auth' ? localized('Managed in Social Platforms', 'تتم الإدارة من Social Platforms') : count}
          </span>
          <a
            href={documentationUrl}
            target="_blank"
            rel="noopener noreferrer"
            className={buttonVariants({ variant: 'outline', size: 'sm' })}
            data-testid={`button-docs-${id}`}
          >
            <BookOpen aria-hidden /> {localized('Docs', 'التوثيق')}
          </a>
          <Button size="sm" variant="secondary" onClick={onSetup} data-testid={`button-setup-${id}`}>
            <Settings2 aria-hidden /> {localized('Setup', 'الإعداد')}
          </Button>
        </div>
      </CardContent>
    </Card>
  )
}

const guides = {
  auth: {
    line: [
      'Social login settings are managed in Admin > Social Platforms. Environment variables below are optional fallback.',
      'إعدادات تسجيل الدخول الاجتماعي تتم من لوحة الأدمن > Social Platforms. متغيرات البيئة أدناه اختيارية كخطة احتياط.',
    ],
    variables: ['Optional Environment Variables (Fallback):', 'متغيرات بيئة اختيارية (Fallback):'],
    heading: ['How to configure:', 'كيفية الإعداد:'],
    steps: [
      ['Open Admin panel and go to Social Platforms', 'افتح لوحة الأدمن ثم انتقل إلى Social Platforms'],
      [
        'Set Client ID, Client Secret, and Callback URL for each provider',
        'أدخل Client ID و Client Secret و Callback URL لكل مزود',
      ],
      ['Enable the provider and save', 'فعّل المزود المطلوب ثم احفظ'],
      ['Use the .env file as the primary environment source', 'استخدم ملف .env كمصدر متغيرات البيئة الأساسي'],
    ],
  },
  others: {
    line: ['Add the following environment variables to your .env file', 'أضف المتغيرات التالية إلى ملف .env الخاص بك'],
    variables: ['Required Environment Variables:', 'المتغيرات المطلوبة:'],
    heading: ['How to add:', 'كيفية الإضافة:'],
    steps: [
      ['Open the .env file on your server', 'افتح ملف .env على الخادم'],
      ['Add each variable with the appropriate value', 'أضف كل متغير مع القيمة المناسبة'],
      ['Restart the application to apply changes', 'أعد تشغيل التطبيق لتفعيل التغييرات'],
    ],
  },
}

function SetupSteps({ entry, onClose }: { entry: ExternalIntegration; onClose: () => void }) {
  const { localized } = useI18n()
  const say = ([text = '', textAr]: readonly string[]) => localized(text, textAr)
  const guide = entry.category === 'auth' ? guides.auth : guides.others
  return (
    <>
      <p className="text-sm text-muted-foreground">{say(guide.line)}</p>
      <div className="flex flex-col gap-2">
        <h3 className="text-sm font-semibold">{say(guide.variables)}</h3>
        <ul className="flex flex-col gap-1">
          {entry.requiredEnvVars.map((name) => (
            <li key={name} className="flex items-center justify-between gap-2 rounded-md bg-muted ps-3">
              <code dir="ltr" className="min-w-0 text-sm wrap-anywhere">
                {name}
              </code>
              <Button
                variant="ghost"
                size="icon"
                aria-label={`${localized('Copy', 'نسخ')} ${name}`}
                onClick={() => void copyText(name)}
                data-testid={`button-copy-${name}`}
              >
                <Copy />
              </Button>
            </li>
          ))}
        </ul>
      </div>
      <div className="flex flex-col gap-2 text-sm">
        <h3 className="font-semibold">{say(guide.heading)}</h3>
        <ol className="flex list-decimal flex-col gap-1 ps-5 text-muted-foreground">
          {guide.steps.map((step) => (
            <li key={step[0]}>{say(step)}</li>
          ))}
        </ol>
      </div>
      <a
        href={entry.documentationUrl}
        target="_blank"
        rel="noopener noreferrer"
        className="inline-flex min-h-11 items-center gap-1.5 text-sm text-primary-text underline underline-offset-4"
      >
        <ExternalLink className="size-4" aria-hidden /> {localized('Read full documentation', 'اقرأ التوثيق الكامل')}
      </a>
      <DialogFooter>
        <Button variant="outline" onClick={onClose}>
          {localized('Close', 'إغلاق')}
        </Button>
      </DialogFooter>
    </>
  )
}
