import { TriangleAlert } from 'lucide-react'
import { referralCode } from '@/account/sign-in/kept-referral'
import { useI18n } from '@/core/translation/i18n-provider'
import { Checkbox } from '@/kit/checkbox'
import { cn } from '@/kit/cn'

interface TermsBoxProps {
  isAccepted: boolean
  isMissing: boolean
  onChange: (isAccepted: boolean) => void
}

export function TermsBox({ isAccepted, isMissing, onChange }: TermsBoxProps) {
  const { t } = useI18n()
  return (
    <div
      className={cn(
        '-mx-3 flex flex-col gap-2 rounded-md border border-transparent px-3 py-2 transition-colors duration-150',
        isMissing && 'border-destructive bg-destructive/10',
      )}
      data-testid="terms-agreement-container"
    >
      <div className="flex items-start gap-3">
        <Checkbox
          id="terms-agreement"
          checked={isAccepted}
          onCheckedChange={onChange}
          aria-invalid={isMissing || undefined}
          aria-describedby={isMissing ? 'terms-hint' : undefined}
          data-testid="checkbox-terms"
        />
        <label htmlFor="terms-agreement" className="text-sm text-muted-foreground">
          {t('auth.termsAgreementPrefix')} <TermsLink path="/terms">{t('auth.termsConditions')}</TermsLink> {t('common.and')}{' '}
          <TermsLink path="/privacy">{t('auth.privacyPolicy')}</TermsLink>
        </label>
      </div>
      {isMissing && (
        <p
          id="terms-hint"
          className="flex items-center gap-2 text-sm text-destructive-text"
          data-testid="terms-strong-visual-hint"
        >
          <TriangleAlert className="size-4 shrink-0" aria-hidden />
          {t('auth.termsRequiredDescription')}
        </p>
      )}
    </div>
  )
}

/** Takes a friend's code along: the new tab leads to the sign-in page too. */
function TermsLink({ path, children }: { path: string; children: string }) {
  const code = referralCode()
  return (
    <a
      href={code ? `${path}?ref=${encodeURIComponent(code)}` : path}
      target="_blank"
      rel="noopener noreferrer"
      className="inline-block font-medium text-foreground underline decoration-muted-foreground underline-offset-4 hover:decoration-current"
    >
      {children}
    </a>
  )
}
