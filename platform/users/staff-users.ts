/*
 * Gives staff their console for accounts: list, edit, ban or suspend, adjust a balance, send a
 * reward and bar a player from trading. Routes for one account start with accountOf, which checks
 * for staff before it looks up the record. Changes go straight into the live user and standing
 * records or through the ledger, and each changing route then writes an audit note.
 */
import type { Request, Router } from 'express'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { centsText, ledgerOf } from '../ledger'
import { notify } from '../notifications/notifications'
import { bodyCents, bodyField, bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { type AccountStatus, accountStatuses, isShutOut, setStatus, standingOf } from './standing'

const texts = ['username', 'nickname', 'email', 'phone', 'firstName', 'lastName'] as const
const roles = ['player', 'agent', 'affiliate', 'admin']

/** An account as the console lists it. */
function accountView(world: World, user: UserRecord) {
  // Staff decisions are kept apart from the user record, so they are merged in here; an account
  // nobody has decided about counts as active.
  const { status, tradingBan } = standingOf(world, user.id)
  return {
    ...user,
    status,
    heldBalance: centsText(ledgerOf(world).heldBy(user.id)),
    lastLoginAt:
      world.sessions
        .of(user.id)
        .map(({ createdAt }) => isoTime(createdAt))
        .at(-1) ?? null,
    p2pBanned: tradingBan !== null,
    p2pBanReason: tradingBan?.reason ?? null,
    p2pBannedAt: tradingBan?.since ?? null,
  }
}

export function staffUsers(router: Router, context: PlatformContext): void {
  const { world, ledger, clock, requireStaff, refuse } = context

  // Staff are checked before the lookup, so other callers can't learn from a 404 which ids exist.
  const accountOf = (request: Request<{ id: string }>): UserRecord => {
    requireStaff(request)
    return world.users.get(request.params.id) ?? refuse(404, 'There is no such account.')
  }
  // The audit reason is read from the request body here, so callers pass only the action, the
  // account and the details.
  const note = (request: Request, action: string, userId: string, metadata?: Record<string, unknown>) =>
    audit(context, request, action, { entityType: 'user', entityId: userId, reason: bodyText(request, 'reason'), metadata })

  /** Sums come as the text that was typed. */
  const typedCents = (request: Request) =>
    typeof bodyField(request, 'amount') === 'string' ? bodyCents(request, 'amount') : refuse(400, 'The amount has to be a text.')

  // Registers one route per decision; the last part of its address, the audit action and the new
  // status are fixed when it is called.
  function decide(end: string, action: string, status: AccountStatus): void {
    router.post(`/api/admin/users/:id/${end}`, (request, response) => {
      const { id } = accountOf(request)
      const standing = standingOf(world, id)
      // A suspended account can't be banned through these routes until it is made active again.
      // Making an account active is allowed from any status.
      if (status !== 'active' && isShutOut(standing)) refuse(409, `This account is ${standing.status} already.`)
      setStatus(context, id, status, bodyText(request, 'reason').trim())
      note(request, action, id, { status })
      response.json({ success: true })
    })
  }
  decide('ban', 'user_ban', 'banned')
  decide('unban', 'user_update', 'active')
  decide('suspend', 'user_suspend', 'suspended')

  router.get('/api/admin/users', (request, response) => {
    requireStaff(request)
    response.json([...world.users.values()].map((user) => accountView(world, user)))
  })

  router.patch('/api/admin/users/:id', (request, response) => {
    const user = accountOf(request)
    const role = bodyText(request, 'role') || user.role
    // A missing or unknown status gives undefined, which leaves the standing as it is.
    const status = accountStatuses.find((known) => known === bodyField(request, 'status'))
    // The role an account already has passes even if it isn't in the list, so other fields can
    // still be edited.
    if (role !== user.role && !roles.includes(role)) refuse(400, 'There is no such role.')
    const wish = Object.fromEntries(texts.map((name) => [name, bodyText(request, name).trim()]))
    for (const name of ['username', 'email', 'phone'] as const) {
      const wanted = wish[name]?.toLowerCase()
      // Upper and lower case count as the same, and the account itself is skipped, so changing
      // "Sam" to "sam" is possible. An empty wish is not looked up.
      const isTaken = wanted && world.findUser((other) => other.id !== user.id && other[name]?.toLowerCase() === wanted)
      if (isTaken) refuse(409, `Another account has this ${name}.`)
    }
    // An empty text means "leave as it is", so this route can't clear a field.
    const changed = texts.filter((name) => wish[name] && wish[name] !== user[name])
    // All refusals above come before this first write, so a refused request leaves the account
    // untouched.
    Object.assign(user, Object.fromEntries(changed.map((name) => [name, wish[name]])), { role })
    // Setting the same status again would overwrite the stored reason with an empty one and, for a
    // shut-out account, end its sessions once more.
    if (status !== undefined && status !== standingOf(world, user.id).status) setStatus(context, user.id, status)
    note(request, 'user_update', user.id, { changed: changed.join(', '), role, status })
    response.json(accountView(world, user))
  })

  router.post('/api/admin/users/:id/balance-adjust', (request, response) => {
    const { id } = accountOf(request)
    const cents = typedCents(request)
    const type = bodyText(request, 'type')
    if (type !== 'add' && type !== 'subtract') return refuse(400, 'Choose whether to add or to subtract.')
    const balance = ledger.balanceOf(id)
    if (type === 'subtract' && cents > balance) refuse(400, `The player has only $${centsText(balance)}.`)
    // The sign carries the direction: subtracting $5.00 moves -500 cents as an adjustment, adding
    // it moves 500 as a bonus.
    ledger.move(id, type === 'add' ? cents : -cents, { type: type === 'add' ? 'bonus' : 'adjustment', reference: 'support' })
    note(request, 'user_balance_adjust', id, { type, amount: centsText(cents) })
    response.json({ success: true })
  })

  router.post('/api/admin/users/:id/reward', (request, response) => {
    const { id } = accountOf(request)
    const cents = typedCents(request)
    ledger.move(id, cents, { type: 'reward', reference: 'support' })
    note(request, 'reward_sent', id, { amount: centsText(cents) })
    notify(context, id, {
      type: 'success',
      title: 'You have received a reward',
      titleAr: 'لقد حصلت على مكافأة',
      message: `$${centsText(cents)}: ${bodyText(request, 'reason')}`,
      link: '/wallet',
    })
    response.json({ success: true })
  })

  router.post('/api/admin/users/:id/p2p-ban', (request, response) => {
    const { id } = accountOf(request)
    // Only a literal true bans; any other value, or none, lifts the ban.
    const isBanned = bodyField(request, 'banned') === true
    const standing = standingOf(world, id)
    // A second ban would replace the reason and the start of the first. Lifting a ban that isn't
    // there is accepted.
    if (isBanned && standing.tradingBan !== null) refuse(409, 'This player is banned from trading already.')
    standing.tradingBan = isBanned
      ? { reason: bodyText(request, 'reason').trim(), since: isoTime(clock.now()) }
      : null
    note(request, isBanned ? 'p2p_ban' : 'p2p_unban', id)
    response.json({ success: true })
  })
}
