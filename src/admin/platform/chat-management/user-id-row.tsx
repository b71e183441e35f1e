import { TextFormRow } from '@/core/shared/text-form-row'
import { Button } from '@/kit/button'

interface UserIdRowProps {
  id: string
  button: string
  value: string
  onValueChange: (text: string) => void
  isBusy: boolean
  isDestructive?: boolean
  onSend: (userId: string) => void
}

/** Names a player by id and does one thing to them. */
export function UserIdRow({ id, button, value, onValueChange, isBusy, isDestructive = false, onSend }: UserIdRowProps) {
  return (
    <form
      className="flex items-end gap-2"
      onSubmit={(event) => {
        event.preventDefault()
        if (value.trim() !== '') onSend(value.trim())
      }}
    >
      <div className="min-w-0 flex-1">
        <TextFormRow
          id={id}
          label="ID المستخدم"
          placeholder="ID المستخدم"
          dir="ltr"
          value={value}
          onValueChange={onValueChange}
          data-testid={`input-${id}`}
        />
      </div>
      <Button
        type="submit"
        variant={isDestructive ? 'destructive' : 'default'}
        loading={isBusy}
        disabled={value.trim() === ''}
        data-testid={`button-${id}`}
      >
        {button}
      </Button>
    </form>
  )
}
