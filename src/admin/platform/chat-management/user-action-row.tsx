import { useState } from 'react'
import { UserPicker } from '@/admin/shared/user-picker'
import { forgetStaffDraft, useStaffDraft } from '@/core/session/drafts'
import { Button } from '@/kit/button'

export interface PickedUser {
  id: string
  name: string
}

interface UserActionRowProps {
  id: string
  label?: string
  button: string
  isBusy: boolean
  isDestructive?: boolean
  onSend: (user: PickedUser) => void
}

/** Names a player and does one thing to them. */
export function UserActionRow({ id, label, button, isBusy, isDestructive = false, onSend }: UserActionRowProps) {
  const [userId, setUserId] = useStaffDraft(id, '')
  const [name, setName] = useStaffDraft(`${id} name`, '')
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
          label={label}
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
export const forgetUser = (id: string, user: PickedUser): void => forgetStaffDraft(id, user.id)
