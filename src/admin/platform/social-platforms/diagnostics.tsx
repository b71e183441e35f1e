import { CircleCheck, CircleMinus, CircleX, TriangleAlert } from 'lucide-react'
import { type ReactNode, useEffect, useRef } from 'react'
import {
  configSourceLabel,
  resolutionModeLabel,
  type SocialPlatform,
  type Verification,
} from '@/admin/platform/social-platforms/provider-records'
import { SettingsGroup } from '@/core/parts/settings-card'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'

export function Warning({ children, isGrave = false }: { children: ReactNode; isGrave?: boolean }) {
  return (
    <p className={`flex items-start gap-2 ${isGrave ? 'text-destructive-text' : 'text-warning'}`}>
      <TriangleAlert className="mt-0.5 size-4 shrink-0" aria-hidden /> <span className="wrap-anywhere">{children}</span>
    </p>
  )
}

/** Where the credentials in use come from. */
export function SourceBox({ platform }: { platform: SocialPlatform }) {
  const { localized } = useI18n()
  const [mode, modeAr] = resolutionModeLabel(platform.resolutionMode)
  const [source, sourceAr] = configSourceLabel(platform.configSource)
  return (
    <SettingsGroup framed title={localized('Config Source + Compatibility', 'مصدر الإعدادات + التوافق')}>
      <div className="flex flex-col gap-1 text-sm text-muted-foreground">
        {platform.oauth.isEnabled && (
          <>
            <p>{localized(`Resolution mode: ${mode}`, `نمط حل المصدر: ${modeAr}`)}</p>
            <p>{localized(`Effective source: ${source}`, `المصدر الفعلي الحالي: ${sourceAr}`)}</p>
            <p dir="auto">{platform.selectedReason}</p>
          </>
        )}
        {platform.envFields.length > 0 && (
          <p className="wrap-anywhere">
            {localized('Related ENV variables:', 'متغيرات ENV المرتبطة:')} <bdi>{platform.envFields.join(', ')}</bdi>
          </p>
        )}
        {platform.warnings.slice(0, 2).map((warning) => (
          <Warning key={warning}>{warning}</Warning>
        ))}
        {platform.credentialConflicts.map((conflict) => (
          <Warning key={conflict} isGrave>
            {conflict}
          </Warning>
        ))}
      </div>
    </SettingsGroup>
  )
}

export function VerificationBox({ verification }: { verification: Verification }) {
  const { localized } = useI18n()
  const { isReady, checks, issues } = verification
  const box = useRef<HTMLDivElement>(null)
  // The button stays in sight above a long form: what it found may lie below the edge.
  useEffect(() => {
    box.current?.scrollIntoView({ block: 'start' })
  }, [verification])
  const passed = checks.filter(({ status }) => status === 'pass').length
  const mark = (status: string) =>
    status === 'pass' ? (
      <CircleCheck className="size-4 shrink-0 text-success" aria-hidden />
    ) : status === 'fail' ? (
      <CircleX className="size-4 shrink-0 text-destructive-text" aria-hidden />
    ) : (
      <CircleMinus className="size-4 shrink-0 text-muted-foreground" aria-hidden />
    )
  return (
    <div ref={box} role="status" className="flex scroll-mt-12 flex-col gap-2 rounded-md border p-3 text-sm">
      <p className="flex items-center gap-2 font-semibold">
        {mark(isReady ? 'pass' : 'fail')}
        <span className="flex-1">
          {isReady
            ? localized('Verification: Ready', 'تم التحقق: جاهز')
            : localized('Verification: Needs fixes', 'تم التحقق: يحتاج إصلاح')}
        </span>
        <Badge variant="secondary">
          <bdi>{`${passed}/${checks.length}`}</bdi> {localized('passed', 'نجح')}
        </Badge>
      </p>
      {issues.slice(0, 4).map((issue) => (
        <Warning key={issue} isGrave>
          {issue}
        </Warning>
      ))}
      {checks.map(({ name, status, detail }) => (
        <p key={name} className="flex items-center gap-2 rounded-md border px-2 py-1.5">
          {mark(status)} <strong>{name}</strong>
          <span className="ms-auto text-end text-muted-foreground">{detail}</span>
        </p>
      ))}
    </div>
  )
}
