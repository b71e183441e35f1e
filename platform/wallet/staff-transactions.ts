import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { bodyCents, bodyField, bodyText, queryText } from '../request-fields'
import { audit } from '../staff/audit'
import type { World } from '../world'
import type { MoneyRequest } from './money-request'
import { decideRequest, moneyRequestsOf } from './money-requests'

const LISTED = 150

/** As the console's tags read. */
const shownWords: Readonly<Record<string, string>> = {
  pending: 'معلق',
  completed: 'Approved مقبول',
  rejected: 'مرفوض',
  deposit: 'إيداع',
  withdrawal: 'سحب',
}

const isWaiting = ({ status }: MoneyRequest): boolean => status === 'pending'

/** What waits comes first, the longest wait on top; then what was decided, the newest first. */
function inTurn(one: MoneyRequest, other: MoneyRequest): number {
  const sooner = one.createdAt.localeCompare(other.createdAt)
  return Number(isWaiting(other)) - Number(isWaiting(one)) || (isWaiting(one) ? sooner : -sooner)
}

/** A request with its player, and with what players don't read. */
function requestView(world: World, { cents, approvedCents, ...request }: MoneyRequest) {
  const user = world.users.get(request.userId)
  return {
    ...request,
    amount: centsText(cents),
    approvedAmount: approvedCents === undefined ? null : centsText(approvedCents),
    user: user && {
      username: user.username,
      nickname: user.nickname,
      accountId: user.accountId,
      balance: user.balance.toFixed(2),
    },
  }
}

export function staffTransactions(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context

  router.get('/api/admin/transactions', (request, response) => {
    requireStaff(request)
    const [type, status, wanted] = ['type', 'status', 'q'].map((name) => queryText(request, name)) as [string, string, string]
    const all = [...moneyRequestsOf(world).values()].sort(inTurn)
    const count = (counted: string) => all.filter((each) => each.status === counted).length
    const matching = all
      .filter((each) => (type === '' || each.type === type) && (status === '' || each.status === status))
      .map((each) => requestView(world, each))
      .filter(({ publicReference, referenceId, amount, user, ...each }) => {
        if (each.id === wanted) return true
        const shown = [each.status, shownWords[each.status], each.type, shownWords[each.type]]
        const texts = [publicReference, referenceId, amount, user?.username, user?.nickname, user?.accountId, ...shown]
        return texts.some((text) => text?.toLowerCase().includes(wanted.toLowerCase()))
      })
    response.json({
      data: matching.slice(0, Number(queryText(request, 'pageSize')) || LISTED),
      total: matching.length,
      summary: { pending: count('pending'), completed: count('completed'), rejected: count('rejected') },
    })
  })

  router.post('/api/admin/transactions/:id/process', (request, response) => {
    requireStaff(request)
    const { id } = request.params
    const status = bodyText(request, 'status')
    const adminNote = bodyText(request, 'adminNote').trim()
    if (status !== 'completed' && status !== 'rejected') return refuse(400, 'Approve or reject this request.')
    const hasAmount = status === 'completed' && bodyField(request, 'approvedAmount') !== undefined
    const approvedCents = hasAmount ? bodyCents(request, 'approvedAmount') : undefined
    const decided = decideRequest(context, id, status, { approvedCents, adminNote })
    audit(context, request, `transaction_${status === 'completed' ? 'approve' : 'reject'}`, {
      entityType: 'transaction',
      entityId: id,
      reason: adminNote,
      metadata: {
        type: decided.type,
        requested: centsText(decided.cents),
        approved: status === 'completed' ? centsText(approvedCents ?? decided.cents) : undefined,
      },
    })
    response.json(requestView(world, decided))
  })
}
