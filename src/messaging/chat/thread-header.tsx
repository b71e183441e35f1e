import { ArrowLeft, Check, Ellipsis, Languages, LockKeyhole, Palette, Search, ShieldCheck } from 'lucide-react'
import { useState } from 'react'
import { Link } from 'wouter'
import { apiPath } from '@/core/api/api-path'
import { shortened } from '@/core/helpers/shortened'
import { useI18n } from '@/core/translation/i18n-provider'
import { TranslationLanguageMenu } from '@/core/translation/translation-language-menu'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { IconButton } from '@/kit/icon-button'
import { Menu, MenuContent, MenuItem, MenuTrigger } from '@/kit/menu'
import { Tooltip } from '@/kit/tooltip'
import { bubbleLooks, type BubbleStyle } from '@/messaging/chat/bubble-style'
import { ChatAvatar, shownName } from '@/messaging/chat/chat-people'
import type { ChatUser } from '@/messaging/chat/chat-records'
import { formatLastSeen } from '@/messaging/chat/chat-times'

const styles = Object.keys(bubbleLooks) as BubbleStyle[]

interface ThreadHeaderProps {
  otherUserId: string
  otherUser: ChatUser | undefined
  isOnline: boolean
  isTyping: boolean
  lastSeen?: string
  isSearching: boolean
  hasPin: boolean
  translation: MessageTranslation
  look: BubbleStyle
  onLook: (look: BubbleStyle) => void
  onBack: () => void
  onSearch: () => void
  onPin: () => void
}

const switchedOn = 'bg-primary/15 text-primary-text'

export function ThreadHeader(props: ThreadHeaderProps) {
  const { otherUserId, otherUser, isOnline, isTyping, lastSeen, isSearching, hasPin, translation, look, onLook } = props
  const i18n = useI18n()
  const { t } = i18n
  const [hasTools, setTools] = useState(false)
  const state = isTyping ? t('chat.typing') : isOnline ? t('chat.online') : formatLastSeen(lastSeen, i18n)
  const page = apiPath`/player/${otherUserId}`

  return (
    <header className="flex flex-wrap items-center gap-x-[8px] border-b px-[8px] py-2 @2xl:px-4">
      <Button
        variant="ghost"
        size="icon"
        onClick={props.onBack}
        aria-label={t('common.back')}
        className="size-[44px] @2xl:hidden"
        data-testid="button-chat-back"
      >
        <ArrowLeft className="rtl:-scale-x-100" aria-hidden />
      </Button>
      <Link href={page} tabIndex={-1} aria-hidden className="relative shrink-0 after:absolute after:-inset-0.5">
        <ChatAvatar user={otherUser} isOnline={isOnline} size={40} />
      </Link>
      <div className="flex min-w-0 flex-1 flex-col">
        <div className="flex min-w-0 items-center gap-2">
          <h2 className="min-w-0 truncate text-base font-semibold" dir="auto">
            <Link
              href={page}
              className="relative hover:underline after:absolute after:inset-x-0 after:-inset-y-2.5"
              data-testid="link-chat-player"
            >
              {shownName(otherUser, otherUserId)}
            </Link>
          </h2>
          <Tooltip label={t('chat.e2eeTooltip')}>
            <Badge
              variant="outline"
              className="h-5 border-success/50 px-1.5 text-success"
              tabIndex={0}
              aria-label={t('chat.e2eeTooltip')}
              role="img"
            >
              <ShieldCheck aria-hidden />
              <span className="max-sm:hidden">{t('chat.protected')}</span>
            </Badge>
          </Tooltip>
        </div>
        <div className="flex min-w-0 gap-2 text-xs text-muted-foreground">
          {/* Anybody can call himself "Support": the user name shows who it really is. */}
          <bdi dir="ltr" className="max-w-3/5 shrink-0 truncate" data-testid="text-chat-username">
            {`@${shortened(otherUser?.username || otherUserId)}`}
          </bdi>
          <p
            className={cn('truncate', isTyping && 'animate-pulse text-primary-text', isOnline && 'text-success')}
            dir="auto"
          >
            {state}
          </p>
        </div>
      </div>
      <IconButton
        label={t('chat.moreTools')}
        onClick={() => setTools(!hasTools)}
        aria-expanded={hasTools}
        className="size-[44px] @4xl:hidden"
        data-testid="button-chat-tools"
      >
        <Ellipsis aria-hidden />
      </IconButton>
      <div className={cn('flex items-center justify-end gap-0.5 @max-4xl:w-full @max-4xl:pt-1', !hasTools && '@max-4xl:hidden')}>
        <IconButton
          label={t('chat.searchInChat')}
          onClick={props.onSearch}
          aria-pressed={isSearching}
          className={cn(isSearching && switchedOn)}
          data-testid="button-chat-search"
        >
          <Search aria-hidden />
        </IconButton>
        <IconButton label={t(hasPin ? 'chat.pinSettings' : 'chat.setPin')} onClick={props.onPin} data-testid="button-chat-pin">
          <LockKeyhole className={cn(hasPin && 'text-success')} aria-hidden />
        </IconButton>
        <IconButton
          label={t('chat.autoTranslate')}
          onClick={() => translation.setAutoTranslate(!translation.autoTranslate)}
          aria-pressed={translation.autoTranslate}
          className={cn(translation.autoTranslate && switchedOn)}
          data-testid="button-auto-translate"
        >
          <Languages aria-hidden />
        </IconButton>
        <TranslationLanguageMenu translation={translation} />
        <Menu>
          <MenuTrigger
            render={
              <Button
                variant="ghost"
                size="icon"
                aria-label={t('chat.bubbleStyle')}
                data-testid="button-bubble-style"
              />
            }
          >
            <Palette aria-hidden />
          </MenuTrigger>
          <MenuContent>
            {styles.map((style) => (
              <MenuItem key={style} onSelect={() => onLook(style)} className={cn(style === look && 'font-semibold')}>
                <Check className={cn(style !== look && 'invisible')} aria-hidden />
                {t(bubbleLooks[style].label)}
              </MenuItem>
            ))}
          </MenuContent>
        </Menu>
      </div>
    </header>
  )
}
