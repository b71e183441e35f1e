import { useState } from 'react'
import { UserPicker } from '@/admin/shared/user-picker'
import { useStaffDraft } from '@/core/actions/drafts'
import { Button } from '@/kit/button'
import { Form } from '@/kit/form'

export interface PickedUser {
  id: string
  name: string
}

const nobody: PickedUser = { id: '', name: '' }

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
  const [user, setUser] = useStaffDraft<PickedUser>(id, nobody)
  const [search, setSearch] = useState('')
  return (
    <Form
      className="flex items-end gap-2"
      onSubmit={() => {
        if (user.id !== '') onSend(user)
      }}
    >
      <div className="min-w-0 flex-1">
        <UserPicker
          id={id}
          label={label}
          value={user.id}
          onValueChange={(next, name) => setUser({ id: next, name })}
          search={search}
          onSearchChange={setSearch}
          triggerTestId={`select-${id}`}
        />
      </div>
      <Button
        type="submit"
        variant={isDestructive ? 'destructive' : 'default'}
        loading={isBusy}
        disabled={user.id === ''}
        data-testid={`button-${id}`}
      >
        {button}
      </Button>
    </Form>
  )
}
