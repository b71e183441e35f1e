import { queryOptions } from '@tanstack/react-query'
import { readTexts } from '@/admin/shared/read-texts'
import { isRecord, numberOf, type Read, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

function readAccount(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    username: textOf(value.username),
    nickname: textOf(value.nickname),
    email: textOf(value.email),
    phone: textOf(value.phone),
    firstName: textOf(value.firstName),
    lastName: textOf(value.lastName),
    role: textOf(value.role),
    status: textOf(value.status),
    /** In dollars, like all sums here. */
    balance: numberOf(value.balance),
    /** In matches, trades and requests; undefined where the server doesn't tell. */
    heldBalance: readNumber(value.heldBalance),
    profilePicture: textOf(value.profilePicture),
    vipLevel: numberOf(value.vipLevel),
    gamesPlayed: numberOf(value.gamesPlayed),
    gamesWon: numberOf(value.gamesWon),
    createdAt: textOf(value.createdAt),
    lastLoginAt: textOf(value.lastLoginAt),
    totalDeposited: numberOf(value.totalDeposited),
    totalWithdrawn: numberOf(value.totalWithdrawn),
    totalWagered: numberOf(value.totalWagered),
    totalWon: numberOf(value.totalWon),
    p2pBanned: value.p2pBanned === true,
    p2pBanReason: textOf(value.p2pBanReason),
    p2pBannedAt: textOf(value.p2pBannedAt),
  }
}

/** An account as staff see it. Absent texts are empty. */
export type AdminUserRecord = Read<typeof readAccount>

export const accountsQuery = queryOptions<unknown, Error, AdminUserRecord[]>({
  queryKey: ['/api/admin/users'],
  select: (answer) => readList(answer, readAccount),
})

/** The status of one player, by id or user name. The search answers sooner than the list of all accounts. */
export const standingQuery = (player: string) =>
  queryOptions({
    queryKey: ['/api/admin/search', { q: player }],
    // A player in ten rows of a list is asked for once, not at each row that somebody scrolls to.
    staleTime: 10_000,
    select: (answer: unknown) => statusIn(recordOf(answer).users, player),
  })

/** Undefined where the account isn't in the list. */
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
