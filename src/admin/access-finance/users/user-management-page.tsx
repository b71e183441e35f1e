import { useQuery } from '@tanstack/react-query'
import { Ban, CircleCheck, CirclePause, Gamepad2, Gift, HandCoins, Trophy, User, Users, Wallet } from 'lucide-react'
import { useState } from 'react'
import { AccountAvatar, accountStatuses, dateText } from '@/admin/players/account-look'
import { type AdminUserRecord, accountsQuery, matchesSearch } from '@/admin/players/account-records'
import { UserActionDialog } from '@/admin/access-finance/users/user-action-dialog'
import type { UserAction } from '@/admin/access-finance/users/user-actions'
import { UserProfile } from '@/admin/players/user-profile'
import { useAlertMarks } from '@/admin/alerts/alert-marks'
import { EnglishPage } from '@/admin/shared/page-language'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { RowMenu } from '@/admin/shared/row-menu'
import { formatUsd } from '@/core/money/money'
import { capitalised } from '@/core/helpers/capitalised'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { Badge } from '@/kit/badge'
import { type Column, DataTable } from '@/kit/data-table'
import { Money } from '@/kit/money'
import { Page, PageHeader } from '@/kit/page'
import { SearchField } from '@/kit/search-field'
import { EmptyPanel } from '@/kit/states'

function AccountCell({ account }: { account: AdminUserRecord }) {
  const { id, username, nickname, email, phone, p2pBanned } = account
  return (
    <span className="flex min-w-0 items-center gap-3 py-1.5">
      <AccountAvatar account={account} size={36} />
      <span className="flex min-w-0 flex-col">
        <span className="flex min-w-0 items-center gap-2">
          <bdi className="truncate" title={username}>
            {username}
          </bdi>
          {p2pBanned && <Badge variant="destructive">P2P</Badge>}
        </span>
        {nickname !== '' && nickname !== username && (
          <bdi className="truncate text-xs font-normal text-muted-foreground">{nickname}</bdi>
        )}
        <bdi className="truncate text-xs font-normal text-muted-foreground">{email || phone || id.slice(0, 8)}</bdi>
      </span>
    </span>
  )
}

const columns: Column<AdminUserRecord>[] = [
  { label: 'User', cell: (account) => <AccountCell account={account} />, className: 'min-w-56' },
  { label: 'Role', cell: ({ role }) => <Badge variant="outline">{capitalised(role)}</Badge> },
  { label: 'Status', cell: ({ status }) => <StatusBadge of={accountStatuses} status={status} variant="outline" />, phone: 'end' },
  { label: 'Balance', cell: ({ balance }) => <Money>{formatUsd(balance)}</Money>, align: 'end', phone: 'end' },
  {
    label: 'Games',
    cell: ({ gamesPlayed, gamesWon }) => (
      <span className="inline-flex items-center gap-1.5 whitespace-nowrap [&_svg]:size-4 [&_svg]:text-muted-foreground">
        <Gamepad2 role="img" aria-label="Played" /> {gamesPlayed}
        <Trophy role="img" aria-label="Won" className="ms-1" /> {gamesWon}
      </span>
    ),
    align: 'end',
  },
  { label: 'VIP', cell: ({ vipLevel }) => `VIP ${vipLevel}` },
  { label: 'Joined', cell: ({ createdAt }) => <span className="whitespace-nowrap">{dateText(createdAt)}</span> },
]

/** Every account of the platform. */
export default function UserManagementPage() {
  const { data, isPending, error, refetch } = useQuery(accountsQuery)
  const marks = useAlertMarks('/admin/users', 'user')
  const [search, setSearch] = useState('')
  const [openId, setOpenId] = useState<string | null>(null)
  const [asked, setAsked] = useState<{ action: UserAction; account: AdminUserRecord } | null>(null)
  const accounts = data ?? []
  const open = accounts.find(({ id }) => id === openId) ?? null

  const menu = (account: AdminUserRecord) => {
    const ask = (action: UserAction) => () => setAsked({ action, account })
    const isShutOut = account.status === 'banned' || account.status === 'suspended'
    return (
      <RowMenu
        label={`Actions for ${account.username}`}
        testId={`button-user-actions-${account.id}`}
        entries={[
          { label: 'View Profile', icon: User, onSelect: () => setOpenId(account.id) },
          'line',
          { label: 'Send Reward', icon: Gift, onSelect: ask('reward') },
          { label: 'Adjust Balance', icon: Wallet, onSelect: ask('balance') },
          'line',
          isShutOut && { label: 'Activate User', icon: CircleCheck, onSelect: ask('unban') },
          !isShutOut && { label: 'Suspend User', icon: CirclePause, onSelect: ask('suspend') },
          !isShutOut && { label: 'Ban User', icon: Ban, onSelect: ask('ban'), destructive: true },
          {
            label: account.p2pBanned ? 'Unban P2P' : 'Ban from P2P',
            icon: HandCoins,
            onSelect: ask('p2pBan'),
            destructive: !account.p2pBanned,
          },
        ]}
      />
    )
  }

  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          title="User Management"
          description="Manage all platform users"
          actions={
            <SearchField
              value={search}
              onValueChange={setSearch}
              placeholder="Search users..."
              data-testid="input-search-users"
            />
          }
        />
        <DataTable
          label="Users"
          columns={columns}
          items={accounts.filter((account) => matchesSearch(account, search))}
          keyOf={({ id }) => id}
          loading={isPending}
          error={data === undefined && error && <QueryErrorState error={error} onRetry={refetch} />}
          empty={<EmptyPanel icon={Users} title="No users found" />}
          marked={({ id }) => marks.isMarked(id)}
          onOpen={({ id }) => {
            marks.markRead(id)
            setOpenId(id)
          }}
          actions={menu}
        />
        <RecordDialog record={open} onClose={() => setOpenId(null)} title="User Profile" as="sheet">
          {(account) => <UserProfile account={account} />}
        </RecordDialog>
        {asked && (
          <UserActionDialog
            key={`${asked.action} ${asked.account.id}`}
            {...asked}
            onClose={() => setAsked(null)}
          />
        )}
      </Page>
    </EnglishPage>
  )
}
