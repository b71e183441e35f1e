import { queryOptions } from '@tanstack/react-query'
import { readTexts } from '@/admin/shared/read-texts'
import { isRecord, numberOf, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

/** An account as staff see it. Absent texts are empty. */
export interface AdminUserRecord {
  id: string
  username: string
  nickname: string
  email: string
  phone: string
  firstName: string
  lastName: string
  role: string
  status: string
  /** In dollars, like all sums here. */
  balance: number
  /** In matches, trades and requests; undefined where the server doesn't tell. */
  heldBalance: number | undefined
  profilePicture: string
  vipLevel: number
  gamesPlayed: number
  gamesWon: number
  createdAt: string
  lastLoginAt: string
  totalDeposited: number
  totalWithdrawn: number
  totalWagered: number
  totalWon: number
  p2pBanned: boolean
  p2pBanReason: string
  p2pBannedAt: string
}

function readAccount(value: unknown): AdminUserRecord | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  const text = (name: keyof AdminUserRecord) => textOf(value[name])
  const number = (name: keyof AdminUserRecord) => numberOf(value[name])
  return {
    id: text('id'),
    username: text('username'),
    nickname: text('nickname'),
    email: text('email'),
    phone: text('phone'),
    firstName: text('firstName'),
    lastName: text('lastName'),
    role: text('role'),
    status: text('status'),
    balance: number('balance'),
    heldBalance: readNumber(value.heldBalance),
    profilePicture: text('profilePicture'),
    vipLevel: number('vipLevel'),
    gamesPlayed: number('gamesPlayed'),
    gamesWon: number('gamesWon'),
    createdAt: text('createdAt'),
    lastLoginAt: text('lastLoginAt'),
    totalDeposited: number('totalDeposited'),
    totalWithdrawn: number('totalWithdrawn'),
    totalWagered: number('totalWagered'),
    totalWon: number('totalWon'),
    p2pBanned: value.p2pBanned === true,
    p2pBanReason: text('p2pBanReason'),
    p2pBannedAt: text('p2pBannedAt'),
  }
}

export const accountsQuery = queryOptions<unknown, Error, AdminUserRecord[]>({
  queryKey: ['/api/admin/users'],
  select: (answer) => readList(answer, readAccount),
})

/** The status of one player, by id or user name. All accounts are long in coming where there are many. */
export const standingQuery = (player: string) =>
  queryOptions({
    queryKey: ['/api/admin/search', { q: player }],
    // Rows that come in while somebody scrolls don't each ask anew.
    staleTime: 10_000,
    select: (answer: unknown) => statusIn(recordOf(answer).users, player),
  })

/** Nothing where the account isn't in the list. */
export const statusIn = (accounts: unknown, player: string): string | undefined =>
  readList(accounts, readTexts('id', 'username', 'status')).find(({ id, username }) => id === player || username === player)?.status

/** What a change to an account makes stale. */
export const accountKeys = [accountsQuery.queryKey, ['/api/admin/search']]

/** The list with an account as it was saved, before it is read anew. */
export const withSaved = (list: unknown, id: string, saved: unknown): unknown =>
  Array.isArray(list) && isRecord(saved)
    ? list.map((each: unknown) => (isRecord(each) && each.id === id ? { ...each, ...saved } : each))
    : list

/** By name and address in any case, by phone as typed. */
export function matchesSearch({ username, email, phone }: AdminUserRecord, search: string): boolean {
  const wanted = search.toLowerCase()
  return username.toLowerCase().includes(wanted) || email.toLowerCase().includes(wanted) || phone.includes(search)
}

const formFields = ['username', 'nickname', 'email', 'phone', 'firstName', 'lastName', 'role', 'status'] as const

export type AccountForm = Pick<AdminUserRecord, (typeof formFields)[number]>

export const accountForm = (account: AdminUserRecord): AccountForm =>
  Object.fromEntries(formFields.map((name) => [name, account[name]])) as AccountForm

/** An emptied field isn't sent: the server keeps what it has. */
export const accountChanges = (form: AccountForm): Partial<AccountForm> =>
  Object.fromEntries(formFields.filter((name) => form[name] !== '').map((name) => [name, form[name]]))
