import { Share2 } from 'lucide-react'
import { useState } from 'react'
import { CopyField } from '@/competition/rewards/copy-parts'
import type { FreeRewardsStatus } from '@/competition/rewards/free-rewards'
import { RewardRow, RewardTab } from '@/competition/rewards/free/reward-tab'
import { useCoinWords } from '@/competition/rewards/free/use-coin-words'
import { freeReferral } from '@/competition/rewards/referral-code'
import { ReferralsOff } from '@/competition/rewards/referrals-off'
import { useCopy } from '@/competition/rewards/use-copy'
import { shareText } from '@/core/links/copy-text'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'
import { Money } from '@/kit/money'

export function ReferralTab({ status }: { status: FreeRewardsStatus }) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const coins = useCoinWords()
  const { code, link } = freeReferral(user)
  const { copied, copy } = useCopy<'code' | 'link'>()
  const [isSharing, setSharing] = useState(false)

  const title = localized(t('dailyRewards.copiedTitle'), 'تم النسخ')
  const copyCode = () => copy('code', code, { title, description: localized('Referral code copied', 'تم نسخ كود الإحالة') })
  const copyLink = () => copy('link', link, { title, description: localized('Referral link copied', 'تم نسخ رابط الإحالة') })
  const words = {
    code: localized('Referral Code', 'كود الإحالة'),
    link: localized('Referral Link', 'رابط الإحالة'),
    copyCode: t('referral.copyCode'),
    copyLink: localized('Copy Link', 'نسخ الرابط'),
  }
  const share = () => {
    if (typeof navigator.share !== 'function') return setSharing(true)
    const invitation = {
      title: localized('Join JEBO and Get Free Project Coins!', 'انضم إلى JEBO واحصل على عملة مشروع مجانية!'),
      text: localized(`Join using my referral: ${code}`, `انضم عبر رابط الإحالة الخاص بي: ${code}`),
      url: link,
    }
    // Closing the sheet is no failure.
    shareText(invitation).catch((error: unknown) =>
      error instanceof DOMException && error.name === 'AbortError' ? undefined : copyLink(),
    )
  }

  return (
    <RewardTab
      title={localized(t('referral.title'), 'دعوة الأصدقاء')}
      description={localized('Share your code or link and earn rewards', 'شارك الكود أو الرابط واكسب مكافآت')}
    >
      <FormRow label={words.code} htmlFor="referral-code">
        <CopyField id="referral-code" value={code} isCopied={copied === 'code'} copyLabel={words.copyCode} onCopy={copyCode} />
      </FormRow>
      <FormRow label={words.link} htmlFor="referral-link">
        <CopyField id="referral-link" value={link} isCopied={copied === 'link'} copyLabel={words.copyLink} onCopy={copyLink}>
          <Button
            size="icon"
            aria-label={localized('Share Referral Link', 'مشاركة رابط الإحالة')}
            onClick={share}
            data-testid="button-share-referral"
          >
            <Share2 />
          </Button>
        </CopyField>
      </FormRow>
      <RewardRow amount={status.referralReward} note={localized('per referral', 'لكل إحالة ناجحة')}>
        <div className="flex flex-col items-end gap-1 text-sm">
          <Badge variant="outline">
            <bdi>{status.referrals}</bdi> {localized('referred', 'إحالة')}
          </Badge>
          <span className="text-muted-foreground">
            {localized('Earned: ', 'الأرباح: ')}
            <Money className="font-medium text-foreground">{coins(status.totalReferralEarnings)}</Money>
          </span>
        </div>
      </RewardRow>
      {status.referralReward === 0 && <ReferralsOff />}

      <Dialog open={isSharing} onOpenChange={setSharing}>
        <DialogContent className="max-w-md">
          <DialogHeader>
            <DialogTitle>{localized('Share Referral Link', 'مشاركة رابط الإحالة')}</DialogTitle>
            <DialogDescription>{localized('Share to earn rewards', 'شارك الرابط للحصول على مكافآت')}</DialogDescription>
          </DialogHeader>
          <FormRow label={words.code} htmlFor="shared-code">
            <Input id="shared-code" readOnly dir="ltr" value={code} className="font-mono text-sm" />
          </FormRow>
          <FormRow label={words.link} htmlFor="shared-link">
            <Input id="shared-link" readOnly dir="ltr" value={link} className="font-mono text-sm" />
          </FormRow>
          <DialogFooter className="grid grid-cols-2">
            <Button variant="outline" onClick={copyCode}>
              {words.copyCode}
            </Button>
            <Button onClick={copyLink}>{words.copyLink}</Button>
          </DialogFooter>
        </DialogContent>
      </Dialog>
    </RewardTab>
  )
}
