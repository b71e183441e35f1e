import type { AdminUserRecord } from '@/admin/players/account-records'
import { askOnce } from '@/admin/shared/ask-once'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { formatUsd } from '@/core/money/money'

export type UserAction = 'ban' | 'unban' | 'suspend' | 'balance' | 'reward' | 'p2pBan'

export interface UserDecision {
  action: UserAction
  account: AdminUserRecord
  reason: string
  /** In dollars, as typed. */
  amount: string
  adjustment: 'add' | 'subtract'
}

export const hasAmount = (action: UserAction): boolean => action === 'balance' || action === 'reward'

export function sendDecision({ action, account, reason, amount, adjustment }: UserDecision): Promise<unknown> {
  const { id, p2pBanned } = account
  switch (action) {
    case 'balance':
      return askOnce('POST', apiPath`/api/admin/users/${id}/balance-adjust`, { amount, type: adjustment, reason })
    case 'reward':
      return askOnce('POST', apiPath`/api/admin/users/${id}/reward`, { amount, reason })
    case 'p2pBan':
      return askApi('POST', apiPath`/api/admin/users/${id}/p2p-ban`, { reason, banned: !p2pBanned })
    default:
      return askApi('POST', apiPath`/api/admin/users/${id}/${action}`, { reason })
  }
}

interface ActionTexts {
  title: string
  /** What it does to the player's money. */
  note?: string
  done: { title: string; description: string }
  failed: string
  /** The player reads the reason. */
  isReasonRead?: boolean
}

const texts: Readonly<Record<Exclude<UserAction, 'p2pBan'>, ActionTexts>> = {
  ban: {
    title: 'Ban User',
    done: { title: 'User Banned', description: 'User has been banned successfully' },
    failed: 'Failed to ban user',
    isReasonRead: true,
  },
  unban: {
    title: 'Activate User',
    done: { title: 'User Activated', description: 'User has been unbanned and reactivated successfully' },
    failed: 'Failed to unban user',
  },
  suspend: {
    title: 'Suspend User',
    done: { title: 'User Suspended', description: 'User has been suspended' },
    failed: 'Failed to suspend user',
    isReasonRead: true,
  },
  balance: {
    title: 'Adjust Balance',
    done: { title: 'Balance Updated', description: 'User balance has been adjusted' },
    failed: 'Failed to adjust balance',
  },
  reward: {
    title: 'Send Reward',
    done: { title: 'Reward Sent', description: 'Reward has been sent to user' },
    failed: 'Failed to send reward',
    isReasonRead: true,
  },
}

/** A ban pays nothing out, and says so with the sums. */
function banTexts({ balance, heldBalance }: AdminUserRecord): ActionTexts {
  const { title, done, ...others } = texts.ban
  const held = heldBalance === undefined ? '' : ` (${formatUsd(heldBalance)})`
  const stays = `The balance of ${formatUsd(balance)} stays in the account. What is held in matches, trades and requests${held} stays held until they end.`
  return { title, note: stays, done: { ...done, description: `${done.description}. ${stays}` }, ...others }
}

export function actionTexts(action: UserAction, account: AdminUserRecord): ActionTexts {
  const { p2pBanned } = account
  if (action === 'ban') return banTexts(account)
  if (action !== 'p2pBan') return texts[action]
  const failed = 'Failed to update P2P access'
  return p2pBanned
    ? { title: 'Unban P2P Access', done: { title: 'P2P Unbanned', description: 'User can now use P2P trading' }, failed }
    : {
        title: 'Ban from P2P',
        done: { title: 'P2P Banned', description: 'User banned from P2P trading' },
        failed,
        isReasonRead: true,
      }
}
