import { useState } from 'react'
import { forgetText, useKeptText } from '@/admin/shared/kept-input'
import { UserPicker } from '@/admin/shared/user-picker'
import { Button } from '@/kit/button'

export interface PickedUser {
  id: string
  name: string
}

interface UserActionRowProps {
  id: string
  button: string
  isBusy: boolean
  isDestructive?: boolean
  onSend: (user: PickedUser) => void
}

/** Names a player and does one thing to them. */
export function UserActionRow({ id, button, isBusy, isDestructive = false, onSend }: UserActionRowProps) {
  const [userId, setUserId] = useKeptText(id)
  const [name, setName] = useKeptText(`${id} name`)
  const [search, setSearch] = useState('')
  return (
    <form
      className="flex items-end gap-2"
      onSubmit={(event) => {
        event.preventDefault()
        if (userId !== '') onSend({ id: userId, name })
      }}
    >
      <div className="min-w-0 flex-1">
        <UserPicker
          id={id}
          value={userId}
          onValueChange={(next, username) => {
            setUserId(next)
            setName(username)
          }}
          search={search}
          onSearchChange={setSearch}
          triggerTestId={`select-${id}`}
        />
      </div>
      <Button
        type="submit"
        variant={isDestructive ? 'destructive' : 'default'}
        loading={isBusy}
        disabled={userId === ''}
        data-testid={`button-${id}`}
      >
        {button}
      </Button>
    </form>
  )
}

/** Once it is done, also where its tab is hidden by then. */
export const forgetUser = (id: string, user: PickedUser): void => forgetText(id, user.id)
