import { Languages, Pencil, Reply, SmilePlus, Trash2 } from 'lucide-react'
import type { ReactElement, ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { IconButton } from '@/kit/icon-button'
import { Menu, MenuContent, MenuItem, MenuTrigger } from '@/kit/menu'
import { type DirectMessage, translationKey } from '@/messaging/chat/chat-records'

const REACTION_EMOJIS = ['❤️', '👍', '😂', '😮', '😢', '🔥']

interface MessageToolsProps {
  message: DirectMessage
  isOwn: boolean
  translation: MessageTranslation
  onReact: (messageId: string, emoji: string) => void
  onReply: (message: DirectMessage) => void
  onEdit: (message: DirectMessage) => void
  onDelete: (messageId: string, forEveryone: boolean) => void
}

function ToolMenu({ tool, className, children }: { tool: ReactElement; className?: string; children: ReactNode }) {
  return (
    <Menu>
      <MenuTrigger render={tool} />
      <MenuContent align="start" side="top" className={className}>
        {children}
      </MenuContent>
    </Menu>
  )
}

const OVERLAP = 8

/** Above its bubble, but never above the visible part of the thread. */
function place(toolbar: HTMLElement | null): void {
  const [bubble, list] = [toolbar?.parentElement, toolbar?.closest('[role="log"]')]
  if (!toolbar || !bubble || !list) return
  const hidden = list.getBoundingClientRect().top - bubble.getBoundingClientRect().top
  toolbar.style.top = `${Math.max(OVERLAP - toolbar.offsetHeight, hidden + OVERLAP / 2)}px`
}

/** What one can do with a message. It lies above the bubble, towards the middle of the thread. */
export function MessageTools({ message, isOwn, translation, onReact, onReply, onEdit, onDelete }: MessageToolsProps) {
  const { t } = useI18n()
  const { id, content } = message
  const key = translationKey(message)
  const isText = message.messageType === 'text'
  return (
    <div
      ref={place}
      role="toolbar"
      aria-label={t('chat.messageTools')}
      className={cn(
        // These buttons don't rest: a pointer that passed through them would pick the message below.
        'absolute z-10 flex gap-0.5 rounded-lg border bg-popover p-0.5 shadow-lg shadow-black/25 [--rest:0s]',
        isOwn ? 'end-0' : 'start-0',
      )}
      data-testid={`chat-tools-${id}`}
    >
      <ToolMenu
        className="flex min-w-0"
        tool={
          <Button variant="ghost" size="icon-sm" aria-label={t('chat.react')} data-testid="button-chat-react">
            <SmilePlus aria-hidden />
          </Button>
        }
      >
        {REACTION_EMOJIS.map((emoji) => (
          <MenuItem key={emoji} onSelect={() => onReact(id, emoji)} className="min-w-11 justify-center px-0 text-xl">
            {emoji}
          </MenuItem>
        ))}
      </ToolMenu>
      <IconButton size="icon-sm" label={t('chat.reply')} onClick={() => onReply(message)} data-testid="button-chat-reply">
        <Reply className="rtl:-scale-x-100" aria-hidden />
      </IconButton>
      {isText && content !== '' && (
        <IconButton
          size="icon-sm"
          label={t(translation.isShowingOriginal(key) ? 'chat.showTranslation' : 'chat.showOriginal')}
          loading={translation.isTranslating(key)}
          onClick={() => void translation.toggleTranslation(key, content)}
          data-testid="button-chat-translate"
        >
          {!translation.isTranslating(key) && <Languages aria-hidden />}
        </IconButton>
      )}
      {isText && isOwn && (
        <IconButton size="icon-sm" label={t('common.edit')} onClick={() => onEdit(message)} data-testid="button-chat-edit">
          <Pencil aria-hidden />
        </IconButton>
      )}
      <ToolMenu
        tool={
          <Button variant="ghost" size="icon-sm" aria-label={t('common.delete')} data-testid="button-chat-delete">
            <Trash2 aria-hidden />
          </Button>
        }
      >
        <MenuItem onSelect={() => onDelete(id, false)}>{t('chat.deleteForMe')}</MenuItem>
        {isOwn && (
          <MenuItem destructive onSelect={() => onDelete(id, true)}>
            {t('chat.deleteForAll')}
          </MenuItem>
        )}
      </ToolMenu>
    </div>
  )
}
