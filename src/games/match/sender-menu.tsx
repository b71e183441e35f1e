import { useIsMutating, useMutation } from '@tanstack/react-query'
import { Ban, EllipsisVertical, VolumeX } from 'lucide-react'
import { apiPath } from '@/core/api/api-path'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useAuth } from '@/core/session/auth-provider'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import type { GameChatTexts } from '@/games/match/game-chat-texts'
import { Button } from '@/kit/button'
import { Menu, MenuContent, MenuItem, MenuLabel, MenuTrigger } from '@/kit/menu'
import { useToast } from '@/kit/toast'

interface SenderMenuProps {
  message: GameChatMessage
  texts: GameChatTexts
  disabled: boolean
}

/** Blocks or mutes the sender of a message. */
export function SenderMenu({ message: { senderId, senderName }, texts, disabled }: SenderMenuProps) {
  const { user } = useAuth()
  const block = useSenderRequest('block', (id) => apiPath`/api/users/${id}/block`, texts.blocked, texts.error)
  const mute = useSenderRequest('mute', (id) => apiPath`/api/users/${id}/mute`, texts.muted, texts.error)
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
            disabled={block.isUnderWay}
            onSelect={() => block.send(senderId)}
          >
            <Ban aria-hidden />
            {texts.block}
          </MenuItem>
        )}
        {!user?.mutedUsers?.includes(senderId) && (
          <MenuItem data-testid={`menu-mute-${senderId}`} disabled={mute.isUnderWay} onSelect={() => mute.send(senderId)}>
            <VolumeX aria-hidden />
            {texts.mute}
          </MenuItem>
        )}
      </MenuContent>
    </Menu>
  )
}

/** `isUnderWay` holds for every menu of the chat, not only for the one that asked. */
function useSenderRequest(name: string, address: (senderId: string) => string, done: string, failed: string) {
  const { refreshUser } = useAuth()
  const { toast } = useToast()
  const mutationKey = ['chat-sender', name]
  const { mutate } = useMutation({
    mutationKey,
    mutationFn: (senderId: string) => sendApiRequest('POST', address(senderId)),
    onSuccess: () => {
      toast({ title: done })
      void refreshUser()
    },
    onError: (error) => toast({ title: failed, description: error.message, variant: 'destructive' }),
  })
  return { send: mutate, isUnderWay: useIsMutating({ mutationKey }) > 0 }
}
