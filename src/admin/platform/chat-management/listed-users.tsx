import type { QueryKey } from '@tanstack/react-query'
import { X } from 'lucide-react'
import { useState } from 'react'
import { arabicWords } from '@/admin/shared/arabic-failure'
import { useApiAction } from '@/core/actions/use-api-action'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { useHeldRows } from '@/kit/use-held-rows'

interface ListedUser {
  id: string
  name: string
  note?: string
}

interface Removal {
  /** What the press does; the player's name follows. */
  verb: string
  remove: (userId: string) => Promise<unknown>
  /** What is asked before; false where nothing needs asking. */
  question?: (user: ListedUser) => string | false
  done: string
  refreshes: readonly QueryKey[]
}

/** Players to whom a rule applies, each with a way out of it. */
export function ListedUsers({ label, users, ...removal }: Removal & { label: string; users: readonly ListedUser[] }) {
  const { rows, list, left } = useHeldRows(users, ({ id }) => id)
  return (
    <ul ref={list} className="flex max-h-56 flex-col divide-y overflow-y-auto" tabIndex={0} aria-label={label}>
      {rows.map((user) => (
        <li key={user.id} {...left(user)} className="flex items-center gap-2 text-sm">
          <UserRow user={user} {...removal} />
        </li>
      ))}
    </ul>
  )
}

function UserRow({ user, verb, remove, question, done, refreshes }: Removal & { user: ListedUser }) {
  const { id, name, note } = user
  const [isAsked, ask] = useState(false)
  const warning = question?.(user) || null
  const removal = useApiAction(remove, { refreshes, done, ...arabicWords })
  return (
    <>
      <bdi className="min-w-0 flex-1 truncate">{name}</bdi>
      {note && <Badge variant="outline">{note}</Badge>}
      <Button
        variant="ghost"
        size="icon"
        aria-label={`${verb} ${name}`}
        loading={removal.isBusy}
        onClick={() => (warning === null ? removal.run(id) : ask(true))}
      >
        <X />
      </Button>
      <ConfirmDialog
        open={isAsked}
        variant="destructive"
        title={`${verb} ${name}؟`}
        description={warning}
        confirmLabel="سحب"
        cancelLabel="إلغاء"
        onConfirm={() => {
          removal.run(id)
          ask(false)
        }}
        onCancel={() => ask(false)}
      />
    </>
  )
}
