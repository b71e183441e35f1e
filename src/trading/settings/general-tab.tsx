/*
 * Renders the general trader settings as a stack of cards for the username, the automatic reply,
 * the trade limits and the preferred currencies. Stored values come in through settings, and the
 * username and auto-reply cards send partial changes back through save. The parent holds the typed
 * username, while the auto-reply and limit cards keep their own drafts. Such a draft lies over the
 * stored value and hides it from the first keystroke on.
 */
import { useState } from 'react'
import { latinDigits } from '@/core/helpers/latin-digits'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { FormRow } from '@/kit/form-row'
import { Label } from '@/kit/label'
import { Switch } from '@/kit/switch'
import { Textarea } from '@/kit/textarea'
import {
  isValidUsername,
  type P2PUserSettings,
  type SettingsChange,
  type TradeLimits,
  tradeLimitNames,
  usernameCandidate,
} from '@/trading/settings/trader-settings'

/**
 * The badges follow this order, and a preferred currency that isn't listed here gets no badge.
 */
const currencies = ['USD', 'USDT', 'EUR', 'GBP', 'SAR', 'AED', 'EGP']

/**
 * The typed username lives above this tab, so it doesn't depend on the tab staying mounted. A
 * change passed to save names just the fields that differ, such as { autoReplyEnabled: true }.
 */
interface GeneralTabProps {
  settings: P2PUserSettings
  username: { typed: string; type: (text: string) => void }
  save: (change: SettingsChange) => void
  isSaving: boolean
}

export function GeneralTab({ settings, username, save, isSaving }: GeneralTabProps) {
  const { t } = useI18n()
  return (
    <div className="flex flex-col gap-4">
      <UsernameCard settings={settings} username={username} save={save} isSaving={isSaving} />
      <AutoReplyCard settings={settings} save={save} isSaving={isSaving} />
      <TradeLimitsCard limits={settings.tradeLimits} />
      <Card>
        <CardHeader>
          <CardTitle>{t('p2p.settings.preferredCurrencies')}</CardTitle>
        </CardHeader>
        <CardContent className="flex flex-wrap gap-2">
          {currencies.map((code) => (
            <Badge
              key={code}
              variant={settings.preferredCurrencies.includes(code) ? 'default' : 'outline'}
              className="cursor-pointer"
              data-testid={`badge-currency-${code}`}
            >
              {code}
            </Badge>
          ))}
        </CardContent>
      </Card>
    </div>
  )
}

/**
 * Keeps the typed text apart from the name that would be saved: the field shows the text as typed,
 * while the format check, the comparison with the stored name and the save itself use the
 * candidate. Saving needs four things at once: the change is still available, the candidate is
 * valid, it differs from the stored name and no save is running.
 */
function UsernameCard({ settings, username, save, isSaving }: GeneralTabProps) {
  const { t, localized } = useI18n()
  // Derived again on each render, so the error and the button can't lag behind the text. An empty
  // candidate shows no error, which keeps a blank field from being marked as wrong.
  const candidate = usernameCandidate(username.typed)
  const isValid = isValidUsername(candidate)
  // Drives both the badge and the button, so the two agree on whether the one change is left.
  const canChange = settings.canChangeP2PUsername
  return (
    <Card>
      <CardHeader>
        <CardTitle>{localized('P2P Username', 'اسم مستخدم P2P')}</CardTitle>
        <CardDescription>
          {localized(
            'Auto-generated and shown in P2P ads and transactions. You can change it once only.',
            'يُنشأ تلقائيًا ويظهر في إعلانات ومعاملات P2P. يمكنك تغييره مرة واحدة فقط.',
          )}
        </CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">
        <TextFormRow
          id="p2p-username-input"
          label={t('auth.username')}
          hint={localized(
            'Use lowercase letters, numbers, and underscore only. Length must be 4-24 characters.',
            'استخدم الأحرف الإنجليزية الصغيرة والأرقام والشرطة السفلية فقط. الطول من 4 إلى 24 حرفًا.',
          )}
          error={candidate !== '' && !isValid ? localized('Invalid username format.', 'صيغة اسم المستخدم غير صالحة.') : undefined}
          value={username.typed}
          onValueChange={username.type}
          placeholder={localized('e.g. trader_1024', 'مثال: trader_1024')}
          autoCapitalize="none"
          autoCorrect="off"
          spellCheck={false}
          dir="ltr"
          className="rtl:text-end"
          data-testid="input-p2p-username"
        />
        <div className="flex flex-wrap items-center justify-between gap-3">
          <Badge variant={canChange ? 'outline' : 'secondary'}>
            {canChange
              ? localized('One change available', 'تغيير واحد متاح')
              : localized('Change already used', 'تم استخدام التغيير')}
          </Badge>
          <Button
            variant="outline"
            disabled={!canChange || !isValid || candidate === settings.p2pUsername || isSaving}
            onClick={() => save({ p2pUsername: candidate })}
            data-testid="button-save-p2p-username"
          >
            {t('common.save')}
          </Button>
        </div>
      </CardContent>
    </Card>
  )
}

/** The field shows the stored message until somebody types. */
function AutoReplyCard({ settings, save, isSaving }: Omit<GeneralTabProps, 'username'>) {
  const { t } = useI18n()
  // undefined means that nobody has typed yet, which is not the same as '', a message that was
  // cleared on purpose.
  const [typed, setTyped] = useState<string>()
  // With || in place of ?? a cleared field would jump back to the stored message. The draft stays
  // after a save, so the field goes on showing the text as it was typed.
  const message = typed ?? settings.autoReplyMessage
  // The switch saves at once and takes its position from settings, while the message waits for the
  // button. The button compares and sends the trimmed text: with "Hello" stored, typing "Hello "
  // leaves nothing to save, and clearing the field allows '' to be saved.
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('p2p.settings.autoReply')}</CardTitle>
        <CardDescription>{t('p2p.settings.autoReplyDesc')}</CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">
        <div className="flex items-center justify-between gap-4">
          <Label htmlFor="auto-reply">{t('p2p.settings.enableAutoReply')}</Label>
          <Switch
            id="auto-reply"
            checked={settings.autoReplyEnabled}
            onCheckedChange={(autoReplyEnabled) => save({ autoReplyEnabled })}
            data-testid="switch-auto-reply"
          />
        </div>
        <FormRow label={t('p2p.settings.autoReplyMessage')} htmlFor="auto-reply-message">
          <Textarea
            id="auto-reply-message"
            dir="auto"
            rows={3}
            value={message}
            onChange={(event) => setTyped(event.target.value)}
            placeholder={t('p2p.settings.autoReplyPlaceholder')}
            data-testid="input-auto-reply-message"
          />
        </FormRow>
        <Button
          variant="outline"
          className="self-end"
          disabled={message.trim() === settings.autoReplyMessage || isSaving}
          onClick={() => save({ autoReplyMessage: message.trim() })}
          data-testid="button-save-auto-reply"
        >
          {t('common.save')}
        </Button>
      </CardContent>
    </Card>
  )
}

function TradeLimitsCard({ limits }: { limits: TradeLimits }) {
  const { t } = useI18n()
  // Holds an entry just for the limits somebody has typed in; the others fall through to limits.
  // Typing 50 for minBuy gives { minBuy: '50' }, and a cleared field stays empty because ''
  // doesn't trigger the ?? fallback.
  const [typed, setTyped] = useState<Partial<TradeLimits>>({})
  // Looked up by limit name, while tradeLimitNames sets which fields appear and in what order. A
  // name added to that list needs an entry here, or reading its label fails.
  const rows = {
    minBuy: { label: t('p2p.settings.minBuy'), testId: 'input-min-buy' },
    maxBuy: { label: t('p2p.settings.maxBuy'), testId: 'input-max-buy' },
    minSell: { label: t('p2p.settings.minSell'), testId: 'input-min-sell' },
    maxSell: { label: t('p2p.settings.maxSell'), testId: 'input-max-sell' },
  }
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('p2p.settings.tradeLimits')}</CardTitle>
        <CardDescription>{t('p2p.settings.tradeLimitsDesc')}</CardDescription>
      </CardHeader>
      <CardContent className="grid grid-cols-2 gap-4">
        {tradeLimitNames.map((name) => (
          <TextFormRow
            key={name}
            id={`trade-limit-${name}`}
            label={rows[name].label}
            inputMode="decimal"
            value={typed[name] ?? limits[name]}
            onValueChange={(text) => setTyped({ ...typed, [name]: latinDigits(text) })}
            data-testid={rows[name].testId}
          />
        ))}
      </CardContent>
    </Card>
  )
}
