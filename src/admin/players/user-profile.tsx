/*
 * Shows one account and lets staff edit its profile in place. The facts and the edit fields are
 * drawn from the same table of text fields, and a flag decides which of the two is on screen.
 * Facts come from the account passed in, edits from the form's own values. Saving sends the form,
 * writes the answer into the cached list of accounts, marks the account queries as stale and then
 * returns to the facts.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Pencil } from 'lucide-react'
import { useState } from 'react'
import { AccountAvatar, accountStatuses, dateText } from '@/admin/players/account-look'
import {
  type AccountForm,
  type AdminUserRecord,
  accountChanges,
  accountForm,
  accountKeys,
  accountsQuery,
  withSaved,
} from '@/admin/players/account-records'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { formatUsd } from '@/core/money/money'
import { capitalised } from '@/core/helpers/capitalised'
import { StatusBadge } from '@/core/parts/status-badge'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Detail, DetailList } from '@/kit/detail-list'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { Section, StatTile } from '@/kit/page'
import { Select } from '@/kit/select'

/**
 * Both the facts and the edit fields run through this table, so its order is the order on screen
 * in either view. Each name must be a key of AccountForm; 'as const' keeps the names literal,
 * which lets account[name] and values[name] type-check. A type, where given, is passed on to the
 * input.
 */
const textFields = [
  { name: 'username', label: 'Username' },
  { name: 'nickname', label: 'Nickname' },
  { name: 'firstName', label: 'First Name' },
  { name: 'lastName', label: 'Last Name' },
  { name: 'email', label: 'Email', type: 'email' },
  { name: 'phone', label: 'Phone', type: 'tel' },
] as const

const options = (values: string[]) => values.map((value) => ({ value, label: capitalised(value) }))
/**
 * The values are what the server gets; the labels are only their capitalised form. A status added
 * here also needs an entry in accountStatuses, or its badge falls back to the outline look.
 */
const choices = [
  { name: 'role', label: 'Role', options: options(['player', 'agent', 'affiliate', 'admin']) },
  { name: 'status', label: 'Status', options: options(['active', 'inactive', 'suspended', 'banned']) },
] as const

/** One account: what is known of it, and its profile to edit. */
export function UserProfile({ account }: { account: AdminUserRecord }) {
  const { id } = account
  const [isEditing, setEditing] = useState(false)
  const cache = useQueryClient()
  // accountForm narrows the account to its eight editable fields, so balances, totals and dates
  // never enter the form.
  const form = useRecordForm(useQuery(accountsQuery), account, accountForm)
  const save = useApiAction(
    async () => {
      // The values are fetched once and kept: the same ones are sent and later given to the form's
      // reset. If this rejects, no request goes out.
      const sent = await form.latest()
      // Each field that isn't empty is sent, whether it was changed or not. With the nickname
      // emptied and the phone edited, the phone goes out and the nickname is left out, so the
      // server keeps the old one.
      const answer = await askApi('PATCH', apiPath`/api/admin/users/${id}`, accountChanges(sent))
      // Puts the saved account on screen without waiting for the list to be read anew. The cache
      // holds the server's raw answer, since select runs only on reading, so the raw reply can be
      // merged into the entry with this id. An answer that isn't a record leaves the list as it
      // was.
      cache.setQueryData(accountsQuery.queryKey, (held: unknown) => withSaved(held, id, answer))
      return sent
    },
    {
      done: { title: 'User Updated', description: 'User profile has been updated successfully' },
      failed: 'Failed to update user',
      refreshes: accountKeys,
      // The form takes the values just sent as its new starting point before the fields give way
      // to the facts.
      then: (sent) => {
        form.reset(sent)
        setEditing(false)
      },
    },
  )
  const name = account.nickname || account.username
  const fullName = `${account.firstName} ${account.lastName}`.trim()
  const secondLine = account.nickname ? account.nickname !== account.username && `@${account.username}` : fullName

  return (
    <>
      {/* Beside the sheet's title, where they stay while the fields scroll. */}
      <div className="sticky -top-1 z-1 me-10 -mt-12 flex gap-2 self-end rounded-md bg-popover">
        {isEditing ? (
          <>
            <Button variant="outline" size="sm" disabled={save.isSending} onClick={() => setEditing(false)}>
              Cancel
            </Button>
            <Button size="sm" loading={save.isSending} onClick={() => save.run()} data-testid="button-save-user">
              Save
            </Button>
          </>
        ) : (
          <Button variant="outline" size="sm" onClick={() => setEditing(true)} data-testid="button-edit-user">
            <Pencil aria-hidden /> Edit
          </Button>
        )}
      </div>
      <div className="flex items-center gap-4">
        <AccountAvatar account={account} name={name} size={64} />
        <div className="flex min-w-0 flex-col gap-1.5">
          <h3 className="text-lg leading-6 font-semibold wrap-anywhere">
            <bdi>{name}</bdi>
          </h3>
          {secondLine && (
            <p className="truncate text-sm text-muted-foreground">
              <bdi>{secondLine}</bdi>
            </p>
          )}
          <div className="flex flex-wrap gap-1.5">
            <Badge variant={accountStatuses[account.status]?.variant ?? 'outline'}>{account.status}</Badge>
            <Badge variant="outline">{account.role}</Badge>
            <Badge variant="secondary">VIP {account.vipLevel}</Badge>
          </div>
        </div>
      </div>
      <div className="grid grid-cols-2 gap-3">
        <StatTile label="Balance" value={<Money>{formatUsd(account.balance)}</Money>} />
        <StatTile label="Games Won" value={<bdi>{`${account.gamesWon} / ${account.gamesPlayed}`}</bdi>} />
      </div>
      {account.p2pBanned && (
        <Notice tone="destructive" title="P2P Trading Banned">
          <p>{account.p2pBanReason || 'No reason specified'}</p>
          {account.p2pBannedAt && <p>Banned on {dateText(account.p2pBannedAt)}</p>}
        </Notice>
      )}
      <Section title="Profile Information">
        {isEditing ? <ProfileFields values={form.values} onChange={form.change} /> : <ProfileFacts account={account} />}
      </Section>
      <Section title="Financial Summary">
        <DetailList>
          <Detail label="Total Deposited">{formatUsd(account.totalDeposited)}</Detail>
          <Detail label="Total Withdrawn">{formatUsd(account.totalWithdrawn)}</Detail>
          <Detail label="Total Wagered">{formatUsd(account.totalWagered)}</Detail>
          <Detail label="Total Won">{formatUsd(account.totalWon)}</Detail>
        </DetailList>
      </Section>
      <Section title="Account Info">
        <DetailList>
          <Detail label="Joined">{dateText(account.createdAt)}</Detail>
          <Detail label="Last Login">{dateText(account.lastLoginAt)}</Detail>
        </DetailList>
      </Section>
    </>
  )
}

/**
 * Reads the account and not the form, so unsaved edits don't appear here. Absent texts are empty
 * strings in the record, hence '-' by way of ||.
 */
function ProfileFacts({ account }: { account: AdminUserRecord }) {
  return (
    <DetailList>
      {textFields.map(({ name, label }) => (
        <Detail key={name} label={label}>
          <bdi>{account[name] || '-'}</bdi>
        </Detail>
      ))}
      <Detail label="Role">{capitalised(account.role)}</Detail>
      <Detail label="Status">
        <StatusBadge of={accountStatuses} status={account.status} variant="outline" />
      </Detail>
    </DetailList>
  )
}

/**
 * Holds no state of its own: each input shows its value from the form and reports a change as an
 * object with one key, such as { phone: '555' }, leaving it to the form to combine that with the
 * rest. The ids keep the field's case while the text inputs' test ids are lowercased:
 * edit-firstName, but input-edit-firstname.
 */
function ProfileFields({ values, onChange }: { values: AccountForm; onChange: (part: Partial<AccountForm>) => void }) {
  return (
    <div className="grid gap-4 sm:grid-cols-2">
      {textFields.map(({ name, label, ...input }) => (
        <TextFormRow
          key={name}
          id={`edit-${name}`}
          label={label}
          value={values[name]}
          onValueChange={(text) => onChange({ [name]: text })}
          dir="auto"
          data-testid={`input-edit-${name.toLowerCase()}`}
          {...input}
        />
      ))}
      {choices.map(({ name, label, options: choice }) => (
        <FormRow key={name} label={label} htmlFor={`edit-${name}`}>
          <Select
            id={`edit-${name}`}
            value={values[name]}
            onValueChange={(value) => onChange({ [name]: value })}
            options={choice}
            triggerTestId={`select-edit-${name}`}
          />
        </FormRow>
      ))}
    </div>
  )
}
