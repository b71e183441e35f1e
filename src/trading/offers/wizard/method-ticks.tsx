import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Checkbox } from '@/kit/checkbox'
import { RequiredMark } from '@/kit/form-row'
import { WrittenText } from '@/kit/written-text'
import { methodNames } from '@/trading/method-look'
import type { P2PPaymentMethod } from '@/trading/trading-records'

interface MethodTicksProps {
  methods: readonly P2PPaymentMethod[]
  ticked: readonly string[]
  onChange: (ids: string[]) => void
  error: string | undefined
}

/** Which of the player's own ways to be paid an offer names. */
export function MethodTicks({ methods, ticked, onChange, error }: MethodTicksProps) {
  const { t } = useI18n()
  const tick = (id: string, isTicked: boolean) => onChange(isTicked ? [...ticked, id] : ticked.filter((other) => other !== id))
  return (
    <fieldset className="flex flex-col gap-2">
      <legend className="mb-2 text-sm font-medium">
        {t('p2p.paymentMethods')}
        <RequiredMark />
      </legend>
      <div className="flex flex-col divide-y rounded-md border" data-testid="input-offer-payment-methods">
        {methods.length === 0 && <p className="p-4 text-sm text-muted-foreground">{t('p2p.settings.noPaymentMethods')}</p>}
        {methods.map((method) => (
          <label key={method.id} className="flex min-h-14 cursor-pointer items-center gap-3 px-4 py-2">
            <Checkbox checked={ticked.includes(method.id)} onCheckedChange={(isTicked) => tick(method.id, isTicked)} />
            <MethodName
              method={method}
              isAmbiguous={methods.some((other) => other !== method && methodNames(other).title === methodNames(method).title)}
            />
            {method.isVerified && <Badge variant="success">{t('common.verified')}</Badge>}
          </label>
        ))}
      </div>
      {error && (
        <p role="alert" className="text-xs text-destructive-text">
          {error}
        </p>
      )}
    </fieldset>
  )
}

/** Of two accounts with one name, the numbers tell which is which. */
function MethodName({ method, isAmbiguous }: { method: P2PPaymentMethod; isAmbiguous: boolean }) {
  const { title, detail } = methodNames(method)
  const kind = detail ? `${detail} - ${method.type}` : method.type
  return (
    <span className="flex min-w-0 flex-1 flex-col">
      <span dir="auto" className="truncate text-sm font-medium">
        <WrittenText>{title}</WrittenText>
      </span>
      <span dir="auto" className="truncate text-xs text-muted-foreground">
        <WrittenText>{isAmbiguous && method.accountNumber ? `${kind} - ${method.accountNumber}` : kind}</WrittenText>
      </span>
    </span>
  )
}
