import { useQuery } from '@tanstack/react-query'
import { Pencil, RefreshCw } from 'lucide-react'
import { useState } from 'react'
import { ChallengeSettingsDialog } from '@/admin/games-promotions/challenge-settings/challenge-settings-dialog'
import {
  type ChallengeSettings,
  challengeSettingsQuery,
  gameName,
  hasTurnTime,
  SETTINGS,
  settingGames,
} from '@/admin/games-promotions/challenge-settings/setting-records'
import { SoloCard } from '@/admin/games-promotions/challenge-settings/solo-card'
import { arabicWordsOr } from '@/admin/shared/arabic-failure'
import { ArabicPage } from '@/admin/shared/page-language'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { type Column, DataTable } from '@/kit/data-table'
import { Page, PageHeader, Section, StatTile, StatTiles } from '@/kit/page'

const dollars = (amount: string) => `$${(Number(amount) || 0).toFixed(2)}`

const columns: Column<ChallengeSettings>[] = [
  {
    label: 'اللعبة',
    phone: 'title',
    cell: ({ gameType }) => `${gameName(gameType)} ${settingGames[gameType]?.symbol ?? ''}`.trim(),
  },
  {
    label: 'الحالة',
    phone: 'end',
    cell: ({ isEnabled }) => <Badge variant={isEnabled ? 'success' : 'destructive'}>{isEnabled ? 'مُفعّل' : 'مُعطّل'}</Badge>,
  },
  {
    label: 'العمولة',
    phone: 'text',
    cell: ({ commissionPercent }) => (
      <>
        <span className="in-[table]:hidden">العمولة </span>
        <bdi dir="ltr">{commissionPercent}%</bdi>
      </>
    ),
  },
  {
    label: 'الاستسلام',
    cell: ({ allowSurrender }) => (
      <Badge variant={allowSurrender ? 'outline' : 'destructive'}>{allowSurrender ? '✓ مسموح' : '✗ ممنوع'}</Badge>
    ),
  },
  {
    label: 'الفائز/الخاسر',
    cell: ({ surrenderWinnerPercent, surrenderLoserRefundPercent }) => (
      <bdi dir="ltr">
        {surrenderWinnerPercent}% / {surrenderLoserRefundPercent}%
      </bdi>
    ),
  },
  { label: 'الحد الأدنى', cell: ({ minStake }) => <bdi dir="ltr">{dollars(minStake)}</bdi> },
  { label: 'الحد الأقصى', cell: ({ maxStake }) => <bdi dir="ltr">{Number(maxStake) > 0 ? dollars(maxStake) : '∞'}</bdi> },
  { label: 'مهلة الدور', cell: ({ gameType, turnTimeoutSeconds }) => (hasTurnTime(gameType) ? <bdi dir="ltr">{turnTimeoutSeconds}s</bdi> : '–') },
  { label: 'تحديات متزامنة', cell: ({ maxConcurrentChallenges }) => maxConcurrentChallenges },
]

const notes = [
  ['العمولة', 'تُخصم تلقائياً من مجموع الرهان قبل الدفع للفائز'],
  ['الحد الأدنى من الحركات', 'يمنع الاستسلام الفوري (مكافحة غسيل الأموال)'],
  ['التحديات المتزامنة', 'يمنع استنزاف الرصيد بإنشاء تحديات متعددة'],
  ['غرامة الانسحاب = 0%', 'استرداد كامل لإلغاء تحدي لم ينضم إليه أحد'],
  ['نسبة الاستسلام 70/30', 'الفائز يحصل على 70% والخاسر يسترد 30% (بعد العمولة)'],
]

/** What matches cost and pay, for each game. */
export default function ChallengeSettingsPage() {
  const { data, error, isPending, isFetching, refetch } = useQuery(challengeSettingsQuery)
  const [openId, setOpenId] = useState<string | null>(null)
  const initialising = useApiAction(
    async () => {
      // Reading a game's settings creates them.
      for (const gameType of Object.keys(settingGames)) await askApi('GET', `${SETTINGS}/${gameType}`)
    },
    { refreshes: [[SETTINGS]], done: { title: 'تم', description: 'تم تهيئة إعدادات جميع الألعاب' }, ...arabicWordsOr('Failed') },
  )
  const count = (isCounted: (settings: ChallengeSettings) => boolean) => data?.filter(isCounted).length ?? '–'
  const first = data?.[0]
  return (
    <ArabicPage>
      <Page width="wide">
        <PageHeader
          title="إعدادات التحديات"
          description="تحكم بالعمولة والاستسلام والأمان لكل نوع لعبة"
          actions={
            <>
              <Button variant="outline" loading={isFetching && !isPending} onClick={() => void refetch()}>
                <RefreshCw aria-hidden /> تحديث
              </Button>
              {data && data.length < Object.keys(settingGames).length && (
                <Button loading={initialising.isBusy} onClick={() => initialising.run()}>
                  تهيئة جميع الألعاب
                </Button>
              )}
            </>
          }
        />
        <StatTiles>
          <StatTile label="ألعاب مُفعّلة" value={count(({ isEnabled }) => isEnabled)} />
          <StatTile label="عمولة افتراضية" value={first ? <bdi dir="ltr">{first.commissionPercent}%</bdi> : '—'} />
          <StatTile label="تسمح بالاستسلام" value={count(({ allowSurrender }) => allowSurrender)} />
          <StatTile label="ألعاب مُعطّلة" value={count(({ isEnabled }) => !isEnabled)} />
        </StatTiles>
        <SoloCard />
        <Section title="إعدادات كل لعبة" description="اضغط على تعديل لتغيير الإعدادات">
          <DataTable
            label="إعدادات كل لعبة"
            columns={columns}
            items={data ?? []}
            keyOf={({ id }) => id}
            loading={isPending}
            error={data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
            empty={
              <p className="p-6 text-center text-muted-foreground">
                لا توجد إعدادات. اضغط "تهيئة جميع الألعاب" لإنشاء الإعدادات الافتراضية.
              </p>
            }
            actions={({ id, gameType }) => (
              <Button
                variant="ghost"
                size="icon"
                aria-label={`تعديل ${gameName(gameType)}`}
                onClick={() => setOpenId(id)}
                data-testid={`button-edit-${gameType}`}
              >
                <Pencil />
              </Button>
            )}
          />
        </Section>
        <TitledCard title="ملاحظات أمنية">
          <ul className="flex flex-col gap-2 text-sm text-muted-foreground">
            {notes.map(([term, text]) => (
              <li key={term}>
                <strong className="text-foreground">{term}:</strong> {text}
              </li>
            ))}
          </ul>
        </TitledCard>
        <RecordDialog
          record={data?.find(({ id }) => id === openId) ?? null}
          keyOf={({ id }) => id}
          onClose={() => setOpenId(null)}
          title={({ gameType }) => `إعدادات تحديات ${gameName(gameType)}`}
          className="sm:max-w-3xl"
        >
          {(settings) => <ChallengeSettingsDialog settings={settings} onClose={() => setOpenId(null)} />}
        </RecordDialog>
      </Page>
    </ArabicPage>
  )
}
