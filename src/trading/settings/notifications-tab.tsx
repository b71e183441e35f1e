/*
 * Renders a switch for each kind of trader notification. A press sends a change with a single
 * field through save, and the position moves once the parent passes in new settings.
 */
import { ArrowLeftRight, MessageSquare, TriangleAlert } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { IconTile } from '@/kit/icon-tile'
import { Switch } from '@/kit/switch'
import type { P2PUserSettings, SettingsChange } from '@/trading/settings/trader-settings'

/** Switches show what the server has stored, never a press that it hasn't answered. */
export function NotificationsTab({ settings, save }: { settings: P2PUserSettings; save: (change: SettingsChange) => void }) {
  const { t } = useI18n()
  // The name does two jobs: it reads the position from settings and is the field sent to save, so
  // turning off the dispute switch sends { notifyOnDispute: false }. The names must stay literal
  // types through as const, since a plain string couldn't index settings. The rows are built
  // during rendering because their texts come from t.
  const rows = [
    {
      name: 'notifyOnTrade',
      icon: ArrowLeftRight,
      tint: 'bg-primary/12 text-primary-text',
      title: t('p2p.settings.tradeNotifications'),
      description: t('p2p.settings.tradeNotificationsDesc'),
      testId: 'switch-notify-trade',
    },
    {
      name: 'notifyOnDispute',
      icon: TriangleAlert,
      tint: 'bg-destructive/12 text-destructive-text',
      title: t('p2p.settings.disputeNotifications'),
      description: t('p2p.settings.disputeNotificationsDesc'),
      testId: 'switch-notify-dispute',
    },
    {
      name: 'notifyOnMessage',
      icon: MessageSquare,
      tint: 'bg-info/12 text-info',
      title: t('p2p.settings.messageNotifications'),
      description: t('p2p.settings.messageNotificationsDesc'),
      testId: 'switch-notify-message',
    },
  ] as const
  // testId is also the id that ties a label to its switch, so it has to be unique on the page; a
  // press on the row's text then works the switch. The aria-label limits the switch's accessible
  // name to the title, as the label around it holds the description too.
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('p2p.settings.notificationPrefs')}</CardTitle>
        <CardDescription>{t('p2p.settings.notificationDesc')}</CardDescription>
      </CardHeader>
      <CardContent className="divide-y">
        {rows.map(({ name, icon: Icon, tint, title, description, testId }) => (
          <label key={name} htmlFor={testId} className="flex items-center gap-3 py-3">
            <IconTile className={`rounded-full ${tint}`}>
              <Icon className="size-4" aria-hidden />
            </IconTile>
            <span className="flex min-w-0 flex-1 flex-col gap-0.5">
              <span className="text-sm font-medium">{title}</span>
              <span className="text-xs text-muted-foreground">{description}</span>
            </span>
            <Switch
              id={testId}
              aria-label={title}
              checked={settings[name]}
              onCheckedChange={(position) => save({ [name]: position })}
              data-testid={testId}
            />
          </label>
        ))}
      </CardContent>
    </Card>
  )
}
