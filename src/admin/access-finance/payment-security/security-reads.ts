/*
 * Describes the reads behind the payment security console and turns their untyped answers into the
 * shapes its parts use. The query options carry keys and `select` functions but no queryFn, so
 * fetching rests on the query client's default one, which receives the key. That makes the key
 * both the cache identity and the description of the request. Because `select` does the reading,
 * components don't touch the raw answers. The block actions refresh by the same path prefixes, so
 * a path changed here must change in blockKeys as well.
 */
import { keepPreviousData, queryOptions } from '@tanstack/react-query'
import { readTexts } from '@/admin/shared/read-texts'
import { isRecord, numberOf, type Read, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

export const SECURITY_PATH = '/api/admin/payment-security'

export const securityModeQuery = queryOptions({
  queryKey: [`${SECURITY_PATH}/config`],
  // Any answer other than 'notify_only', a missing mode included, reads as 'auto_block', so the
  // callers have two cases to handle.
  select: (answer: unknown) => (recordOf(answer).mode === 'notify_only' ? 'notify_only' : 'auto_block'),
})

export const securityOverviewQuery = (windowHours: number) =>
  queryOptions({
    queryKey: [`${SECURITY_PATH}/overview`, { windowHours }],
    placeholderData: keepPreviousData,
    // activeBlocks and the three risk counts go through readNumber, the others through numberOf.
    // The page has a fallback for those four, counting loaded rows when the server gives no
    // figure, so they must be able to come out undefined rather than as a made-up number.
    select: (answer: unknown) => {
      const overview = recordOf(answer)
      return {
        activeBlocks: readNumber(overview.activeBlocks),
        autoBlocks: numberOf(overview.autoBlocks),
        manualBlocks: numberOf(overview.manualBlocks),
        uniqueAccounts: numberOf(overview.uniqueAccounts),
        uniqueIps: numberOf(overview.uniqueIps),
        operationsCount: numberOf(overview.operationsCount),
        criticalRiskIps: readNumber(overview.criticalRiskIps),
        highRiskIps: readNumber(overview.highRiskIps),
        mediumRiskIps: readNumber(overview.mediumRiskIps),
      }
    },
  })

/**
 * Gives undefined for a value that is no record or has no id, since the table keys its rows by id.
 * Just a true `autoBlocked` counts as automatic: 'true' or 1 reads as manual.
 */
function readBlock(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    ipAddress: textOf(value.ipAddress),
    blockReason: textOf(value.blockReason),
    autoBlocked: value.autoBlocked === true,
    blockedAt: textOf(value.blockedAt),
  }
}

export type PaymentIpBlock = Read<typeof readBlock>

/**
 * Each pairing of chip and search text has its own cache entry. While a new one loads, the rows of
 * the last one stay, marked as placeholder data. The request asks for at most 500.
 */
export const blockedIpsQuery = (activeOnly: boolean, search: string) =>
  queryOptions({
    queryKey: [`${SECURITY_PATH}/blocked-ips`, { activeOnly, limit: 500, q: search }],
    placeholderData: keepPreviousData,
    select: (answer: unknown) => readList(answer, readBlock),
  })

/**
 * An entry without an address is refused, because the address is the row's key and also what the
 * row's buttons inspect, block and unblock.
 */
function readUsage(value: unknown) {
  if (!isRecord(value) || !readText(value.ipAddress)) return undefined
  return {
    ipAddress: textOf(value.ipAddress),
    distinctUsers: numberOf(value.distinctUsers),
    operationsCount: numberOf(value.operationsCount),
    operationTypesCount: numberOf(value.operationTypesCount),
    tokenFailures: numberOf(value.tokenFailures),
    riskScore: numberOf(value.riskScore),
    riskLevel: textOf(value.riskLevel),
    riskReasons: readList(value.riskReasons, readText),
    lastSeenAt: textOf(value.lastSeenAt),
    isBlocked: value.isBlocked === true,
  }
}

export type PaymentIpUsage = Read<typeof readUsage>

export const ipUsageQuery = (windowHours: number, flaggedOnly: boolean, search: string) =>
  queryOptions({
    queryKey: [`${SECURITY_PATH}/ip-usage`, { windowHours, limit: 500, flaggedOnly, q: search }],
    placeholderData: keepPreviousData,
    select: (answer: unknown) => readList(answer, readUsage),
  })

/**
 * The path ends in '/ip' as a key part of its own, with the address after it. Prefix matching
 * compares whole parts, so '/ip' covers each investigation but not '/ip-usage', which is why
 * blockKeys lists both.
 */
export const investigationQuery = (ipAddress: string, windowHours: number) =>
  queryOptions({
    queryKey: [`${SECURITY_PATH}/ip`, ipAddress, 'details', { windowHours, recentLimit: 60 }],
    // Flattens the nested metrics so the view reads one level. `block` is null without a block
    // record, which is how the view tells Allowed from Blocked. The five token counts are named
    // one by one, so their badges keep this order and a status outside them isn't tallied.
    select: (answer: unknown) => {
      const found = recordOf(answer)
      const metrics = recordOf(found.metrics)
      const tokens = recordOf(found.tokenStatusSummary)
      return {
        windowHours: numberOf(found.windowHours),
        distinctUsers: numberOf(metrics.distinctUsers),
        operationsCount: numberOf(metrics.operationsCount),
        tokenFailures: numberOf(metrics.tokenFailures),
        riskScore: numberOf(metrics.riskScore),
        riskLevel: textOf(metrics.riskLevel),
        riskReasons: readList(metrics.riskReasons, readText),
        recommendedAction: textOf(metrics.recommendedAction),
        firstSeenAt: textOf(metrics.firstSeenAt),
        lastSeenAt: textOf(metrics.lastSeenAt),
        block: isRecord(found.block) ? { reason: textOf(found.block.blockReason) } : null,
        operationsByType: readList(found.operationsByType, readTexts('operation', 'count')),
        users: readList(
          found.usersByActivity,
          readTexts('userId', 'username', 'nickname', 'accountId', 'operationsCount', 'lastSeenAt'),
        ),
        activities: readList(found.recentActivities, readTexts('userId', 'username', 'operation', 'requestPath', 'createdAt')),
        tokenCounts: {
          pending: numberOf(tokens.pending),
          completed: numberOf(tokens.completed),
          failed: numberOf(tokens.failed),
          cancelled: numberOf(tokens.cancelled),
          expired: numberOf(tokens.expired),
        },
        tokenEvents: readList(found.recentTokenEvents, readTexts('token', 'username', 'operation', 'status', 'createdAt')),
      }
    },
  })

/** What a block changes: the lists and figures of every filter, and each investigation. */
export const blockKeys = ['overview', 'blocked-ips', 'ip-usage', 'ip'].map((end) => [`${SECURITY_PATH}/${end}`])

/** Why a risky address is blocked, in the words of its score. */
export function riskReason({ riskScore, riskLevel, riskReasons }: PaymentIpUsage): string {
  // A score of 82 at level critical with reasons A and B gives 'Risk 82/100 (critical): A; B'.
  // Without reasons it ends after the bracket.
  const score = `Risk ${riskScore}/100 (${riskLevel})`
  return riskReasons.length === 0 ? score : `${score}: ${riskReasons.join('; ')}`
}

/** How many addresses reach a score. */
export const countFrom = (usage: readonly PaymentIpUsage[], score: number): number =>
  usage.filter(({ riskScore }) => riskScore >= score).length
