/*
 * Rates the network addresses that payments come from and lets staff look at, block and unblock
 * them. The reads take the operations within a time window, group them by address and pass each
 * group to usageOf, which works out the score. Blocks stand in a list of their own: a new one goes
 * to the front, and lifting marks it without removing it. In the mode 'auto_block' the worst
 * addresses are blocked when the mode is saved.
 */
import { randomUUID } from 'node:crypto'
import { isIP } from 'node:net'
import type { Request, Router } from 'express'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { groupBy } from '../group-by'
import { activeBlockOf, isLocal, type OperationStatus, type PaymentOperation, paymentSecurityOf } from '../payment-operations'
import { bodyText, queryText } from '../request-fields'
import { audit } from '../staff/audit'
import type { World } from '../world'

const PATH = '/api/admin/payment-security'
const HOUR = 3_600_000
/**
 * The score from which an address is critical and may be blocked automatically.
 */
const CRITICAL = 80
/**
 * The score from which an address is of medium risk and shows up among the flagged ones.
 */
const FLAGGED = 35

/** How an address looks: several accounts and failed payments speak against it. */
function usageOf(world: World, ipAddress: string, operations: readonly PaymentOperation[]) {
  // Expects operations of this one address; it doesn't filter them itself.
  const users = new Set(operations.map(({ userId }) => userId))
  const kinds = new Set(operations.map(({ kind }) => kind))
  const failures = operations.filter(({ status }) => status === 'failed').length
  // The first account is free, each further one adds 15 and each failed payment 7, up to 100.
  // Three accounts with four failures make 30 + 28 = 58, and six accounts with one failure 75 + 7
  // = 82. Math.max keeps an empty list at 0 instead of -15.
  const riskScore = Math.min(100, Math.max(0, users.size - 1) * 15 + failures * 7)
  // Tested from the top down, and each bound belongs to its level: 80 is critical, 60 high, 35
  // medium. The 58 above is therefore medium.
  const riskLevel = riskScore >= CRITICAL ? 'critical' : riskScore >= 60 ? 'high' : riskScore >= FLAGGED ? 'medium' : 'low'
  const riskReasons = [
    users.size > 1 ? `${users.size} accounts pay from this address` : '',
    failures > 0 ? `${failures} payments failed` : '',
  ].filter((reason) => reason !== '')
  // A plain text sort, which puts times in order when they are all in the same ISO form. With no
  // operations both ends become empty text.
  const times = operations.map(({ at }) => at).sort()
  return {
    ipAddress,
    distinctUsers: users.size,
    operationsCount: operations.length,
    operationTypesCount: kinds.size,
    tokenFailures: failures,
    riskScore,
    riskLevel,
    riskReasons,
    firstSeenAt: times[0] ?? '',
    lastSeenAt: times.at(-1) ?? '',
    isBlocked: activeBlockOf(world, ipAddress) !== undefined,
  }
}

export function staffPaymentSecurity(router: Router, context: PlatformContext): void {
  const { world, clock, requireStaff, refuse } = context
  const security = () => paymentSecurityOf(world)

  const within = (request: Request): PaymentOperation[] => {
    // A window that is missing, 0 or no number becomes 72 hours. The limit is turned into text so
    // that it compares with the operations' times; one exactly on the limit still counts.
    const since = isoTime(clock.now() - (Number(queryText(request, 'windowHours')) || 72) * HOUR)
    return security().operations.filter(({ at }) => at >= since)
  }
  // Worst address first; addresses with the same score keep the order in which they were grouped.
  const usages = (request: Request) =>
    [...groupBy(within(request), ({ ipAddress }) => ipAddress)]
      .map(([ipAddress, operations]) => usageOf(world, ipAddress, operations))
      .sort((one, other) => other.riskScore - one.riskScore)

  // Doesn't look for an existing block, so callers have to check that first, as both do.
  function block(ipAddress: string, reason: string, isAutomatic: boolean): void {
    security().blocks.unshift({ id: randomUUID(), ipAddress, reason, isAutomatic, at: isoTime(clock.now()), isLifted: false })
  }

  /** In the automatic mode the worst addresses go by themselves, never the one that everybody here shares. */
  function blockTheWorst(request: Request): void {
    if (security().mode !== 'auto_block') return
    // The scores are worked out once before the loop, over the window that the request asks for.
    // Each address appears there once, so a run can't block it twice.
    for (const { ipAddress, riskScore, riskReasons, isBlocked } of usages(request)) {
      if (riskScore >= CRITICAL && !isBlocked && !isLocal(ipAddress)) block(ipAddress, riskReasons.join('; '), true)
    }
  }

  router.get(`${PATH}/config`, (request, response) => {
    requireStaff(request)
    response.json({ mode: security().mode })
  })

  router.patch(`${PATH}/config`, (request, response) => {
    requireStaff(request)
    const mode = bodyText(request, 'mode')
    if (mode !== 'auto_block' && mode !== 'notify_only') return refuse(400, 'There is no such mode.')
    // The mode has to be stored first, because blockTheWorst reads it and returns at once unless
    // it is 'auto_block'.
    security().mode = mode
    blockTheWorst(request)
    audit(context, request, 'settings_update', { entityType: 'payment_security', metadata: { mode } })
    response.json({ mode })
  })

  router.get(`${PATH}/overview`, (request, response) => {
    requireStaff(request)
    const operations = within(request)
    // Lifted blocks stay in the list as a record, so they have to be left out before counting.
    const active = security().blocks.filter(({ isLifted }) => !isLifted)
    // Counts from a score upwards, so the levels overlap: an address with 85 counts as critical,
    // high and medium.
    const from = (score: number) => usages(request).filter(({ riskScore }) => riskScore >= score).length
    response.json({
      activeBlocks: active.length,
      autoBlocks: active.filter(({ isAutomatic }) => isAutomatic).length,
      manualBlocks: active.filter(({ isAutomatic }) => !isAutomatic).length,
      uniqueAccounts: new Set(operations.map(({ userId }) => userId)).size,
      uniqueIps: new Set(operations.map(({ ipAddress }) => ipAddress)).size,
      operationsCount: operations.length,
      criticalRiskIps: from(CRITICAL),
      highRiskIps: from(60),
      mediumRiskIps: from(FLAGGED),
    })
  })

  router.get(`${PATH}/blocked-ips`, (request, response) => {
    requireStaff(request)
    const wanted = queryText(request, 'q').toLowerCase()
    const isActiveOnly = queryText(request, 'activeOnly') === 'true'
    // Lifted blocks are left out just when activeOnly is 'true'. The search covers address and
    // reason together, and without a search text everything matches.
    const found = security().blocks.filter(
      ({ ipAddress, reason, isLifted }) => !(isActiveOnly && isLifted) && `${ipAddress} ${reason}`.toLowerCase().includes(wanted),
    )
    response.json(
      found.map(({ id, ipAddress, reason, isAutomatic, at }) => ({
        id,
        ipAddress,
        blockReason: reason,
        autoBlocked: isAutomatic,
        blockedAt: at,
      })),
    )
  })

  router.get(`${PATH}/ip-usage`, (request, response) => {
    requireStaff(request)
    const wanted = queryText(request, 'q').toLowerCase()
    // The flagged list also keeps blocked addresses with a low score, so that staff can still find
    // them once their operations fall out of the window.
    const isFlaggedOnly = queryText(request, 'flaggedOnly') === 'true'
    response.json(
      usages(request).filter(
        ({ ipAddress, riskScore, isBlocked }) =>
          (!isFlaggedOnly || riskScore >= FLAGGED || isBlocked) && ipAddress.toLowerCase().includes(wanted),
      ),
    )
  })

  router.post(`${PATH}/blocked-ips/block`, (request, response) => {
    requireStaff(request)
    const ipAddress = bodyText(request, 'ipAddress').trim()
    const reason = bodyText(request, 'reason').trim()
    // isIP gives 4 or 6 for an address and 0 for anything else. The text is trimmed before, since
    // a blank at the end would make it fail.
    if (isIP(ipAddress) === 0) return refuse(400, 'This is no IP address.')
    // Keeps an address to one active block, which unblocking counts on: it lifts just the one that
    // activeBlockOf finds.
    if (activeBlockOf(world, ipAddress)) return refuse(409, 'This address is blocked already.')
    block(ipAddress, reason, false)
    audit(context, request, 'ip_block', { entityType: 'ip', entityId: ipAddress, reason })
    response.json({ success: true })
  })

  router.post(`${PATH}/blocked-ips/:address/unblock`, (request, response) => {
    requireStaff(request)
    const { address } = request.params
    const active = activeBlockOf(world, address)
    // Marks the stored block itself, so the list needs no update. An address without an active
    // block isn't refused; the call is audited and answered in the same way.
    if (active) active.isLifted = true
    audit(context, request, 'ip_unblock', { entityType: 'ip', entityId: address, reason: bodyText(request, 'reason') })
    response.json({ success: true })
  })

  router.get(`${PATH}/ip/:address/details`, (request, response) => {
    requireStaff(request)
    const { address } = request.params
    // The figures cover the window alone. An address without operations in it gets a score of 0
    // and empty times, not a 404.
    const operations = within(request).filter(({ ipAddress }) => ipAddress === address)
    const usage = usageOf(world, address, operations)
    const active = activeBlockOf(world, address)
    const newest = operations.toSorted((one, other) => other.at.localeCompare(one.at))
    // Limits the two lists of recent entries, to 60 unless the request says otherwise. The totals,
    // groups and status counts still use all operations in the window.
    const recent = newest.slice(0, Number(queryText(request, 'recentLimit')) || 60)
    // An account that is no longer known is shown by its id.
    const named = ({ userId, kind, at }: PaymentOperation) => ({
      userId,
      username: world.users.get(userId)?.username ?? userId,
      operation: kind,
      createdAt: at,
    })
    const count = (status: OperationStatus) => operations.filter((operation) => operation.status === status).length
    // The recommended action is advice and blocks nothing. It says 'Block' from 60 on, while
    // automatic blocking starts at 80, so an address with 70 is left for staff to decide.
    response.json({
      windowHours: Number(queryText(request, 'windowHours')) || 72,
      metrics: { ...usage, recommendedAction: usage.riskScore >= 60 ? 'Block' : usage.riskScore >= FLAGGED ? 'Watch' : 'Allow' },
      block: active ? { blockReason: active.reason } : null,
      operationsByType: [...groupBy(operations, ({ kind }) => kind)].map(([operation, { length }]) => ({
        operation,
        count: length,
      })),
      usersByActivity: [...groupBy(operations, ({ userId }) => userId)].map(([userId, own]) => {
        const user = world.users.get(userId)
        return {
          userId,
          username: user?.username ?? userId,
          nickname: user?.nickname,
          accountId: user?.accountId,
          operationsCount: own.length,
          lastSeenAt: own
            .map(({ at }) => at)
            .sort()
            .at(-1),
        }
      }),
      recentActivities: recent.map((operation) => ({ ...named(operation), requestPath: operation.path })),
      tokenStatusSummary: {
        pending: count('pending'),
        completed: count('completed'),
        failed: count('failed'),
        cancelled: count('cancelled'),
        expired: count('expired'),
      },
      recentTokenEvents: recent.map((operation) => ({ ...named(operation), token: operation.token, status: operation.status })),
    })
  })
}
