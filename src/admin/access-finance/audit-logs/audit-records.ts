/*
 * Turns raw audit log answers into entries the page can show, and holds the catalog that gives
 * known actions a label, tint and icon. The query passes the answer through readEntry, which in
 * turn has detailsOf shorten the free-form metadata. The catalog serves twice: as the source of
 * the filter's choices and, through lookOf, for the look of each row.
 */
import { keepPreviousData, queryOptions } from '@tanstack/react-query'
import {
  Ban,
  CirclePause,
  FileText,
  Gamepad2,
  Gift,
  HandCoins,
  LogIn,
  LogOut,
  type LucideIcon,
  Megaphone,
  Palette,
  PenLine,
  Scale,
  Settings,
  Sparkles,
  ToggleLeft,
  UserPen,
  Wallet,
} from 'lucide-react'
import { isRecord, type Read, readList, readText, textOf } from '@/core/records/read-values'
import type { Tint } from '@/kit/tints'

const SHOWN_DETAILS = 3
const LONGEST_DETAIL = 30

/** Details come as an object or as its JSON text; anything else tells nothing. */
export function detailsOf(metadata: unknown): string[] {
  let value = metadata
  if (typeof metadata === 'string') {
    try {
      // Plain text such as 'changed by hand' makes the parser throw, and the catch turns that into
      // an empty list, so one odd entry can't break the whole answer.
      value = JSON.parse(metadata)
    } catch {
      return []
    }
  }
  // Valid JSON need not be an object: the text 'null' parses without an error and is stopped here,
  // before Object.entries would throw on it.
  if (!isRecord(value)) return []
  // With a: 1, b: forty x's, c: [2] and d: 4, the slice keeps a, b and c; b is cut to thirty x's
  // and c prints as [2]. The cut applies to strings alone, so a nested object is printed in full.
  return Object.entries(value)
    .slice(0, SHOWN_DETAILS)
    .map(([key, detail]) => `${key}: ${typeof detail === 'string' ? detail.slice(0, LONGEST_DETAIL) : JSON.stringify(detail)}`)
}

function readEntry(value: unknown) {
  // An entry without a readable id is given up, since the page uses the id as the key of its row.
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    adminId: textOf(value.adminId),
    action: textOf(value.action),
    entityType: textOf(value.entityType),
    entityId: textOf(value.entityId),
    reason: textOf(value.reason),
    /** The first details, ready to read. */
    details: detailsOf(value.metadata),
    ipAddress: textOf(value.ipAddress),
    createdAt: textOf(value.createdAt),
  }
}

export type AdminAuditLogEntry = Read<typeof readEntry>

/**
 * For 'all' the action is undefined, which the hashing of query keys drops, so the unfiltered list
 * is cached under its limit alone. The former answer stays as a placeholder while a new filter or
 * limit loads.
 */
export const auditLogQuery = (action: string, limit: string) =>
  queryOptions({
    queryKey: ['/api/admin/audit-logs', { limit, action: action === 'all' ? undefined : action }],
    select: (answer: unknown) => readList(answer, readEntry),
    refetchInterval: 30_000,
    placeholderData: keepPreviousData,
  })

interface ActionLook {
  action: string
  label: string
  tint: Tint
  icon: LucideIcon
}

/** In the order of the filter. */
export const auditActionCatalog: readonly ActionLook[] = [
  { action: 'login', label: 'Login', tint: 'green', icon: LogIn },
  { action: 'logout', label: 'Logout', tint: 'gray', icon: LogOut },
  { action: 'user_update', label: 'User Update', tint: 'blue', icon: UserPen },
  { action: 'user_ban', label: 'User Ban', tint: 'red', icon: Ban },
  { action: 'user_suspend', label: 'User Suspend', tint: 'orange', icon: CirclePause },
  { action: 'user_balance_adjust', label: 'Balance Adjust', tint: 'emerald', icon: Wallet },
  { action: 'reward_sent', label: 'Reward Sent', tint: 'purple', icon: Gift },
  { action: 'dispute_resolve', label: 'Dispute Resolve', tint: 'amber', icon: Scale },
  { action: 'theme_change', label: 'Theme Change', tint: 'pink', icon: Palette },
  { action: 'section_toggle', label: 'Section Toggle', tint: 'cyan', icon: ToggleLeft },
  { action: 'settings_update', label: 'Settings Update', tint: 'slate', icon: Settings },
  { action: 'announcement_create', label: 'Announcement Create', tint: 'indigo', icon: Megaphone },
  { action: 'announcement_update', label: 'Announcement Update', tint: 'sky', icon: PenLine },
  { action: 'game_update', label: 'Game Update', tint: 'violet', icon: Gamepad2 },
  { action: 'promo_create', label: 'Promo Create', tint: 'teal', icon: Sparkles },
  { action: 'p2p_ban', label: 'P2P Ban', tint: 'rose', icon: Ban },
  { action: 'p2p_unban', label: 'P2P Unban', tint: 'lime', icon: HandCoins },
]

/**
 * An unknown action such as 'level_reset' is shown under its raw name with a gray file icon, so
 * new actions need no change here to be listed.
 */
export const lookOf = (action: string): ActionLook =>
  auditActionCatalog.find((known) => known.action === action) ?? { action, label: action, tint: 'gray', icon: FileText }
