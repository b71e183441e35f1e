import { useQuery } from '@tanstack/react-query'
import { HandHeart, Pencil, Plus, RefreshCw } from 'lucide-react'
import { useState } from 'react'
import { type SupportSettings, supportSettingsQuery } from '@/admin/games-promotions/support-settings/support-records'
import { SupportSettingsForm } from '@/admin/games-promotions/support-settings/support-settings-form'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { failureText } from '@/core/api/request-failure'
import { CardSkeleton } from '@/core/parts/settings-card'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { Detail, DetailList } from '@/kit/detail-list'
import { Page, PageHeader } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'

/** An open dialog's record; "new" begins with an empty form. */
type Open = SupportSettings | 'new' | null

/** Whether and how spectators back players, for each game. */
export default function SupportSettingsPage() {
  const { data, error, isPending, isRefetching, refetch } = useQuery(supportSettingsQuery)
  const [open, setOpen] = useState<Open>(null)
  const close = () => setOpen(null)
  const addButton = (
    <Button onClick={() => setOpen('new')} data-testid="button-create-settings">
      <Plus aria-hidden /> إضافة إعدادات جديدة
    </Button>
  )
  return (
    <Page width="wide">
      <PageHeader
        title="إعدادات الدعم - ادعم واربح"
        description="إدارة إعدادات دعم المتفرجين لكل نوع لعبة"
        actions={
          <>
            <Button variant="outline" loading={isRefetching} onClick={() => void refetch()} data-testid="button-refresh">
              <RefreshCw aria-hidden /> تحديث
            </Button>
            {data && addButton}
          </>
        }
      />
      {isPending && <CardSkeleton rows={3} className="h-40" />}
      {data === undefined && error && (
        <EmptyPanel
          icon={HandHeart}
          title={`خطأ: ${failureText(error, 'فشل في جلب الإعدادات')}`}
          action={{ label: 'إعادة المحاولة', onClick: () => void refetch() }}
        />
      )}
      {data?.length === 0 && (
        <EmptyPanel
          icon={HandHeart}
          title="لا توجد إعدادات"
          description="ابدأ بإضافة إعدادات دعم لنوع لعبة"
          action={{ label: 'إضافة إعدادات جديدة', onClick: () => setOpen('new') }}
        />
      )}
      <div className="grid gap-4 lg:grid-cols-2">
        {data?.map((settings) => (
          <SupportSettingsCard key={settings.id} settings={settings} onEdit={() => setOpen(settings)} />
        ))}
      </div>
      <RecordDialog
        record={open}
        onClose={close}
        title={(record) => (record === 'new' ? 'إضافة إعدادات دعم جديدة' : `تعديل إعدادات الدعم - ${record.gameType}`)}
        className="sm:max-w-2xl"
      >
        {(record) => <SupportSettingsForm settings={record === 'new' ? null : record} onClose={close} />}
      </RecordDialog>
    </Page>
  )
}

function SupportSettingsCard({ settings, onEdit }: { settings: SupportSettings; onEdit: () => void }) {
  const { gameType, isEnabled, oddsMode, allowInstantMatch, winRateWeight, experienceWeight, streakWeight } = settings
  const weights = [
    ['فوز', winRateWeight],
    ['خبرة', experienceWeight],
    ['سلسلة', streakWeight],
  ] as const
  return (
    <Card>
      <CardHeader className="flex-row items-center justify-between gap-2">
        <CardTitle className="flex flex-wrap items-center gap-2">
          <bdi>{gameType}</bdi>
          <Badge variant={isEnabled ? 'default' : 'secondary'}>{isEnabled ? 'مفعّل' : 'معطّل'}</Badge>
          <Badge variant="outline">{oddsMode === 'automatic' ? 'تلقائي' : 'يدوي'}</Badge>
        </CardTitle>
        <Button
          variant="ghost"
          size="icon"
          aria-label={`تعديل ${gameType}`}
          onClick={onEdit}
          data-testid={`button-edit-${gameType}`}
        >
          <Pencil />
        </Button>
      </CardHeader>
      <CardContent className="flex flex-col gap-3">
        <DetailList>
          <Detail label="الحد الأدنى">
            <bdi dir="ltr">${settings.minSupportAmount}</bdi>
          </Detail>
          <Detail label="الحد الأقصى">
            <bdi dir="ltr">${settings.maxSupportAmount}</bdi>
          </Detail>
          <Detail label="رسوم المنصة">
            <bdi dir="ltr">{settings.houseFeePercent}%</bdi>
          </Detail>
          <Detail label="المطابقة الفورية">{allowInstantMatch ? 'نعم' : 'لا'}</Detail>
          {oddsMode === 'manual' && <Detail label="احتمالات اللاعب 1">{settings.defaultOddsPlayer1}</Detail>}
          {oddsMode === 'manual' && <Detail label="احتمالات اللاعب 2">{settings.defaultOddsPlayer2}</Detail>}
        </DetailList>
        {oddsMode === 'automatic' && (
          <div className="flex flex-wrap items-center gap-2 text-sm text-muted-foreground">
            <bdi>أوزان الخوارزمية:</bdi>
            {weights.map(([name, weight]) => (
              <Badge key={name} variant="outline">
                <bdi>
                  {name}: <bdi dir="ltr">{Math.round(weight * 100)}%</bdi>
                </bdi>
              </Badge>
            ))}
          </div>
        )}
      </CardContent>
    </Card>
  )
}
