import { useQuery } from '@tanstack/react-query'
import { Settings2, Trash2 } from 'lucide-react'
import { Warning } from '@/admin/platform/social-platforms/diagnostics'
import {
  configSourceLabel,
  platformPath,
  PLATFORMS,
  platformsQuery,
  type Readiness,
  type SocialPlatform,
} from '@/admin/platform/social-platforms/provider-records'
import { useSavedSwitch } from '@/admin/shared/saved-switch'
import { askApi } from '@/core/api/send-api-request'
import { readAgain } from '@/core/actions/use-seeded-form'
import { SocialIcon } from '@/core/parts/social-icons'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { cn } from '@/kit/cn'

interface PlatformCardProps {
  platform: SocialPlatform
  onEdit: () => void
  onDelete: () => void
}

/** One provider, with a switch of its own. */
export function PlatformCard({ platform, onEdit, onDelete }: PlatformCardProps) {
  const { localized } = useI18n()
  const { name, displayName, displayNameAr, type, icon, isEnabled, oauth, otp } = platform
  const list = useQuery(platformsQuery)
  const toggling = useSavedSwitch({
    isOn: isEnabled,
    // The server flips what it finds, which a colleague or a lost answer may have changed.
    save: async (wanted) => {
      const newest = (await readAgain(list))?.find(({ id }) => id === platform.id)
      return newest?.isEnabled === wanted ? null : askApi('POST', `${platformPath(platform)}/toggle`)
    },
    refreshes: [[PLATFORMS]],
    done: {
      title: localized('Updated', 'تم التحديث'),
      description: localized('Platform status changed', 'تم تغيير حالة المنصة'),
    },
    failed: {
      variant: 'destructive',
      title: localized('Error', 'خطأ'),
      description: localized('Failed to change platform status', 'فشل تغيير حالة المنصة'),
    },
  })
  const [source, sourceAr] = configSourceLabel(platform.configSource)
  const state = ({ isEnabled: isUsed, isReady }: Readiness, kind: 'OAuth' | 'OTP') =>
    isEnabled &&
    isUsed && (
      <Badge variant={isReady ? 'success' : 'destructive'}>
        {isReady ? localized(`${kind} Ready`, `${kind} جاهز`) : localized(`${kind} Not Ready`, `${kind} غير جاهز`)}
      </Badge>
    )
  const [issue] = [...oauth.issues, ...otp.issues]
  const [conflict = platform.conflicts[0]] = platform.credentialConflicts
  return (
    <Card>
      <CardContent className="flex h-full flex-col gap-3">
        <div className="flex items-start gap-3">
          <span
            className={cn(
              'flex size-11 shrink-0 items-center justify-center rounded-full [&_svg]:size-5',
              isEnabled ? 'bg-primary/12 text-primary-text' : 'bg-muted text-muted-foreground',
            )}
          >
            <SocialIcon name={icon} />
          </span>
          <div className="flex min-w-0 flex-1 flex-col gap-2">
            <h3 className="font-semibold">{localized(displayName, displayNameAr)}</h3>
            <div className="flex flex-wrap gap-1.5">
              <Badge variant={isEnabled ? 'default' : 'secondary'}>
                {isEnabled ? localized('Enabled', 'مفعّل') : localized('Disabled', 'معطّل')}
              </Badge>
              {state(oauth, 'OAuth')}
              {state(otp, 'OTP')}
              {isEnabled && oauth.isEnabled && (
                <Badge
                  variant={
                    platform.configSource === 'missing' ? 'destructive' : platform.configSource === 'env' ? 'warning' : 'info'
                  }
                >
                  {localized(source, sourceAr)}
                </Badge>
              )}
              {type !== 'otp' && <Badge variant="outline">{localized('Login', 'تسجيل دخول')}</Badge>}
              {type !== 'oauth' && <Badge variant="outline">OTP</Badge>}
            </div>
          </div>
        </div>
        {isEnabled && (
          <div className="flex flex-col gap-1 text-sm">
            {issue && <p className="text-destructive-text">{issue}</p>}
            {platform.warnings[0] && <Warning>{platform.warnings[0]}</Warning>}
            {conflict && <Warning isGrave>{conflict}</Warning>}
          </div>
        )}
        <div className="mt-auto flex items-center gap-2">
          <Button size="sm" variant="outline" onClick={onEdit} data-testid={`button-edit-${name}`}>
            <Settings2 aria-hidden /> {localized('Settings', 'الإعدادات')}
          </Button>
          <Button
            size="sm"
            variant={isEnabled ? 'outline' : 'default'}
            loading={toggling.isBusy}
            onClick={() => toggling.change(!isEnabled)}
            data-testid={`button-toggle-${name}`}
          >
            {isEnabled ? localized('Disable', 'إيقاف') : localized('Enable', 'تفعيل')}
          </Button>
          <Button
            variant="ghost"
            size="icon"
            className="ms-auto text-destructive-text"
            aria-label={`${localized('Delete', 'حذف')}: ${displayName}`}
            onClick={onDelete}
            data-testid={`button-delete-${name}`}
          >
            <Trash2 />
          </Button>
        </div>
      </CardContent>
    </Card>
  )
}
