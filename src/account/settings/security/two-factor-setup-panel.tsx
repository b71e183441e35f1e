/*
 * Leads a started two-factor setup to its confirmation. It shows the otpauth URI as a QR code and
 * the secret as text, takes a code of six digits and has the server verify it. The caller hears of
 * the sending before the request and gets the backup codes after it, which lets it notice an
 * answer that was lost. The QR code is drawn apart from the form, so the code can be typed while
 * the image is still missing.
 */
import { type FormEvent, useEffect, useState } from 'react'
import { readBackupCodes, type TwoFactorSetup, twoFactorStatusQuery } from '@/account/settings/security/two-factor'
import { useSettingsToasts } from '@/account/settings/use-settings-answers'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { latinDigits } from '@/core/helpers/latin-digits'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Spinner } from '@/kit/spinner'

interface TwoFactorSetupPanelProps {
  setup: TwoFactorSetup
  onCancel: () => void
  onSend: () => void
  /**
   * Gets the codes read from the server's answer. This panel doesn't keep them, so the caller
   * must.
   */
  onVerified: (backupCodes: string[]) => void
}

export function TwoFactorSetupPanel({ setup, onCancel, onSend, onVerified }: TwoFactorSetupPanelProps) {
  const { t, localized } = useI18n()
  const { success } = useSettingsToasts()
  const image = useQrImage(setup.otpauthUri)
  // Holds at most six digits. The order in the field's handler matters: \D also matches Arabic
  // digits, so latinDigits has to come before the replace, and the cut comes last. Cutting '123
  // 456' to six characters first would leave just 12345.
  const [code, setCode] = useState('')
  // Refreshing the status tells the card that the protection is on; the list of codes goes
  // straight to onVerified.
  const verify = useApiAction(async () => readBackupCodes(await askApi('POST', '/api/auth/2fa/verify-setup', { code })), {
    refreshes: [twoFactorStatusQuery.queryKey],
    done: success(t('settings.twoFactorEnabledSuccess')),
    failed: localized('Failed to verify 2FA setup', 'تعذر التحقق من إعداد المصادقة الثنائية'),
    then: onVerified,
  })
  const submit = (event: FormEvent) => {
    event.preventDefault()
    // The field lets nothing but digits through, so the length alone tells a complete code: '12 34
    // 56' was stored as 123456 and passes, 12345 stops here.
    if (code.length !== 6) return
    // Has to come before the request: if the page is left or the answer is lost, the card then
    // still knows that codes were due.
    onSend()
    verify.run()
  }
  return (
    <form noValidate onSubmit={submit} className="flex flex-col gap-4 border-t pt-4">
      <p className="text-sm">{t('settings.twoFactorSetupStep1')}</p>
      {/* Cameras need dark on light, in the dark theme too. */}
      <div className="flex size-[220px] items-center justify-center self-center rounded-lg border bg-white">
        {image === null ? (
          <Spinner className="size-8 text-neutral-500" />
        ) : (
          <img src={image} width={200} height={200} alt={t('settings.twoFactorAuth')} data-testid="img-two-factor-qr" />
        )}
      </div>
      <TextFormRow
        id="two-factor-secret"
        label={t('settings.twoFactorSecret')}
        value={setup.secret}
        onValueChange={() => undefined}
        readOnly
        onFocus={(event) => event.target.select()}
        dir="ltr"
        className="font-mono text-sm"
        data-testid="input-two-factor-secret"
      />
      <TextFormRow
        id="two-factor-setup-code"
        label={t('settings.twoFactorCode')}
        value={code}
        onValueChange={(typed) => setCode(latinDigits(typed).replace(/\D/g, '').slice(0, 6))}
        placeholder={t('settings.otpPlaceholder')}
        inputMode="numeric"
        autoComplete="one-time-code"
        dir="ltr"
        className="tabular rtl:text-right"
        data-testid="input-two-factor-setup-code"
      />
      <div className="flex flex-wrap gap-2">
        <Button
          type="submit"
          loading={verify.isSending}
          disabled={code.length !== 6}
          data-testid="button-two-factor-verify-setup"
        >
          {t('settings.twoFactorVerifyAndEnable')}
        </Button>
        <Button variant="outline" disabled={verify.isSending} onClick={onCancel} data-testid="button-two-factor-cancel-setup">
          {t('common.cancel')}
        </Button>
      </div>
    </form>
  )
}

/** Drawn here: the secret inside goes to nobody. */
async function drawQrCode(text: string): Promise<string> {
  // Loaded when a code is first drawn, so the settings page doesn't have to bring the library
  // along. A failed load rejects the promise, which useQrImage handles.
  const { renderSVG } = await import('uqr')
  // An SVG contains characters such as # that would cut a data URL short, so it is encoded as a
  // whole.
  return `data:image/svg+xml,${encodeURIComponent(renderSVG(text, { ecc: 'M', border: 1 }))}`
}

/** None while it is drawn; where that fails, the secret can still be typed. */
function useQrImage(text: string): string | null {
  const [image, setImage] = useState<string | null>(null)
  useEffect(() => {
    // The cleanup sets this to false when the text changes or the panel goes, so a drawing that
    // finishes late can't replace the image of a newer setup.
    let counts = true
    drawQrCode(text).then(
      (drawn) => counts && setImage(drawn),
      () => undefined,
    )
    return () => {
      counts = false
    }
  }, [text])
  return image
}
