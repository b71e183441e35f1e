import { Check, Copy, Ellipsis, Share2 } from 'lucide-react'
import { useState } from 'react'
import { SocialIcon } from '@/core/parts/social-icons'
import { apiPath } from '@/core/api/api-path'
import { copyText, shareText } from '@/core/links/copy-text'
import { useMoment } from '@/core/helpers/use-moment'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogHeader, DialogTitle } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'
import { Menu, MenuContent, MenuItem, MenuTrigger } from '@/kit/menu'
import { toast } from '@/kit/toast-manager'
import { gameNameOf } from '@/matches/room/seat-names'
import { openShareWindow, SHARE_TARGETS, type ShareTarget } from '@/matches/share/share-links'

interface ShareMatchButtonProps {
  challengeId: string
  gameType: string
  className?: string
}

const COPIED_MARK = 2000

const offersShareSheet = () => typeof navigator.share === 'function'

/** Spreads the address where anybody can watch the match. */
export function ShareMatchButton({ challengeId, gameType, className }: ShareMatchButtonProps) {
  const i18n = useI18n()
  const { localized } = i18n
  const [isCopied, markCopied] = useMoment<true>(COPIED_MARK)
  const [isDialogOpen, setDialogOpen] = useState(false)
  const title = localized('Share Match', 'مشاركة المباراة')
  const url = window.location.origin + apiPath`/challenge/${challengeId}/watch`
  const text = localized(`Watch this exciting ${gameType} match now!`, `شاهد مباراة ${gameNameOf(gameType, i18n)} المثيرة الآن!`)

  const copy = async () => {
    const isDone = await copyText(url)
    if (isDone) markCopied(true)
    toast(
      isDone
        ? { title: localized('Copied!', 'تم النسخ!') }
        : { title: localized('Failed to copy', 'فشل النسخ'), variant: 'destructive' },
    )
  }
  const post = (target: ShareTarget) => openShareWindow(target.link(text, url))
  const shareElsewhere = async () => {
    try {
      await shareText({ title, text, url })
    } catch (error) {
      const isCancelled = error instanceof Error && error.name === 'AbortError'
      if (!isCancelled) setDialogOpen(true)
    }
  }

  const copyIcon = isCopied ? <Check aria-hidden /> : <Copy aria-hidden />
  return (
    <>
      <Menu>
        <MenuTrigger render={<Button variant="outline" size="sm" className={className} data-testid="button-share-match" />}>
          <Share2 aria-hidden />
          <span className="@max-xl:sr-only">{localized('Share', 'مشاركة')}</span>
        </MenuTrigger>
        <MenuContent>
          <MenuItem onSelect={() => void copy()} data-testid="share-copy-link">
            {copyIcon}
            {localized('Copy Link', 'نسخ الرابط')}
          </MenuItem>
          {SHARE_TARGETS.map((target) => (
            <MenuItem key={target.name} onSelect={() => post(target)} data-testid={`share-${target.name.toLowerCase()}`}>
              <SocialIcon name={target.icon} />
              <bdi>{target.name}</bdi>
            </MenuItem>
          ))}
          {offersShareSheet() && (
            <MenuItem onSelect={() => void shareElsewhere()} data-testid="share-more">
              <Ellipsis aria-hidden />
              {localized('More...', 'المزيد...')}
            </MenuItem>
          )}
        </MenuContent>
      </Menu>
      <Dialog open={isDialogOpen} onOpenChange={setDialogOpen}>
        <DialogContent className="max-w-md">
          <DialogHeader>
            <DialogTitle>{title}</DialogTitle>
          </DialogHeader>
          <FormRow label={localized('Match Link', 'رابط المباراة')} htmlFor="match-link">
            <div className="flex gap-2">
              <Input
                id="match-link"
                readOnly
                dir="ltr"
                value={url}
                onClick={(event) => event.currentTarget.select()}
                className="font-mono text-sm"
                data-testid="input-share-url"
              />
              <Button
                variant="outline"
                size="icon"
                aria-label={localized('Copy Link', 'نسخ الرابط')}
                onClick={() => void copy()}
                data-testid="button-copy-url"
              >
                {copyIcon}
              </Button>
            </div>
          </FormRow>
          <div className="grid grid-cols-4 gap-2">
            {SHARE_TARGETS.map((target) => (
              <Button
                key={target.name}
                variant="ghost"
                onClick={() => post(target)}
                className="h-auto flex-col justify-start gap-1.5 px-1 py-3 text-xs [&_svg]:size-5"
                data-testid={`dialog-share-${target.name.toLowerCase()}`}
              >
                <SocialIcon name={target.icon} />
                <bdi>{target.name}</bdi>
              </Button>
            ))}
          </div>
        </DialogContent>
      </Dialog>
    </>
  )
}
