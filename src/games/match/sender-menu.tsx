/*
 * Offers to block or mute the sender of one chat message, each by a POST that carries the sender's
 * id in its path. The signed-in user's lists of blocked and muted people decide which items
 * appear.
 */
import { Ban, EllipsisVertical, VolumeX } from 'lucide-react'
import { sessionUserKey } from '@/core/access/session-events'
import { apiPath } from '@/core/api/api-path'
import { failureText } from '@/core/api/request-failure'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import type { GameChatTexts } from '@/games/match/game-chat-texts'
import { Button } from '@/kit/button'
import { Menu, MenuContent, MenuItem, MenuLabel, MenuTrigger } from '@/kit/menu'

interface SenderMenuProps {
  message: GameChatMessage
  texts: GameChatTexts
  /**
   * Locks only the button that opens the menu; the items inside depend on their own requests.
   */
  disabled: boolean
}

/** Blocks or mutes the sender of a message. */
export function SenderMenu({ message: { senderId, senderName }, texts, disabled }: SenderMenuProps) {
  const { user } = useAuth()
  // The menu reads both lists from the session user, so that user has to be read again before a
  // used item can disappear.
  const refreshes = [sessionUserKey]
  // Both actions share this message: a fixed title, with the failure's own text below it.
  const failed = (error: unknown) => ({ title: texts.error, description: failureText(error, '') })
  // Block and mute are separate actions with separate busy flags, so a running block disables its
  // own item and leaves mute usable.
  const block = useApiAction(() => sendApiRequest('POST', apiPath`/api/users/${senderId}/block`), {
    done: texts.blocked,
    refreshes,
    failed,
  })
  const mute = useApiAction(() => sendApiRequest('POST', apiPath`/api/users/${senderId}/mute`), {
    done: texts.muted,
    refreshes,
    failed,
  })
  // Without a user or a list, the negated lookup is true and the item is shown. For someone both
  // blocked and muted, only the name is left, as nothing here undoes either. The trigger's label
  // includes the name to tell the menus of a chat apart.
  return (
    <Menu>
      <MenuTrigger
        render={
          <Button
            variant="ghost"
            size="icon-sm"
            disabled={disabled}
            aria-label={`${texts.options}: ${senderName}`}
            className="-ms-1 self-center text-muted-foreground"
          >
            <EllipsisVertical aria-hidden />
          </Button>
        }
      />
      <MenuContent>
        <MenuLabel>{senderName}</MenuLabel>
        {!user?.blockedUsers?.includes(senderId) && (
          <MenuItem
            destructive
            data-testid={`menu-block-${senderId}`}
            disabled={block.isBusy}
            onSelect={() => block.run()}
          >
            <Ban aria-hidden />
            {texts.block}
          </MenuItem>
        )}
        {!user?.mutedUsers?.includes(senderId) && (
          <MenuItem data-testid={`menu-mute-${senderId}`} disabled={mute.isBusy} onSelect={() => mute.run()}>
            <VolumeX aria-hidden />
            {texts.mute}
          </MenuItem>
        )}
      </MenuContent>
    </Menu>
  )
}
