/*
 * Takes spectators' bets on the first two seats of a running match and settles them when it ends.
 * A bet's cents are held in the ledger under the bet's own id, and its winnings are fixed at that
 * moment from the odds. The class listens to the challenge store: a completed match pays or closes
 * its bets, a cancelled one gives them back. Its own listeners hear of each new bet. Bets stay in
 * the list after settling, so totals and lists still show them.
 */
import { randomUUID } from 'node:crypto'
import { centsText, ledgerOf, toCents, wholeCents } from '../ledger'
import { refuse } from '../refusal'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { type Challenge, isSeated, winningSeats } from './challenge'
import { challengeSettingsOf, type SupportSettings } from './challenge-settings'
import { challengesOf } from './challenges'
import { requireFunds } from './funds'
import { matchOdds, PLAIN_INSTANT_RATE } from './odds'

type SupportMode = 'instant' | 'wait_for_match'

/** A spectator's bet on one of the first two seats. */
interface Support {
  id: string
  challengeId: string
  supporterId: string
  playerId: string
  /**
   * The amount that was bet, in whole cents.
   */
  cents: number
  /** What it pays when the player wins, as it was promised. */
  winnings: number
}

class Supports {
  private readonly all: Support[] = []
  private readonly listeners: ((challenge: Challenge) => void)[] = []

  constructor(private readonly world: World) {
    challengesOf(world).listen((challenge, event) => {
      if (event === 'completed') this.settle(challenge)
      // Each bet is held apart from the players' stakes, so it has to be given back by its own id.
      if (event === 'cancelled') for (const { id } of this.of(challenge)) ledgerOf(world).giveBack(id)
    })
  }

  /** Hears of every bet. */
  listen(listener: (challenge: Challenge) => void): void {
    this.listeners.push(listener)
  }

  /** Newest first. */
  of({ id }: Challenge): Support[] {
    // filter returns a new array, so reverse leaves the stored order alone.
    return this.all.filter(({ challengeId }) => challengeId === id).reverse()
  }

  find(id: string): Support | undefined {
    return this.all.find((support) => support.id === id)
  }

  totalOf(challenge: Challenge): number {
    return this.of(challenge).reduce((sum, { cents }) => sum + cents, 0)
  }

  listed(challenge: Challenge) {
    return this.of(challenge).map(({ id, supporterId, playerId, cents, winnings }) => {
      const supporter = this.world.users.get(supporterId)
      return {
        id,
        playerId,
        amount: centsText(cents),
        supporterName: this.world.nameOf(supporterId),
        supporterAvatar: supporter?.profilePicture ?? null,
        playerName: this.world.nameOf(playerId),
        potentialWinnings: centsText(winnings),
      }
    })
  }

  /**
   * Without settings, or with them switched off, the answer is only isEnabled false. The rates are
   * left out when one of the first two seats has no user record.
   */
  odds(challenge: Challenge) {
    const settings = challengeSettingsOf(this.world).supports.get(challenge.gameType)
    if (!settings?.isEnabled) return { isEnabled: false }
    const rates = this.rates(challenge, settings)
    return {
      allowInstantMatch: settings.allowInstantMatch,
      ...(settings.allowInstantMatch && { instantMatchOdds: settings.instantMatchOdds }),
      ...(rates && { player1: { odds: rates[0] }, player2: { odds: rates[1] } }),
      minSupportAmount: Number(settings.minSupportAmount),
      maxSupportAmount: Number(settings.maxSupportAmount),
      houseFeePercent: settings.houseFeePercent,
    }
  }

  /**
   * All checks come before money is held, so a refused bet leaves no trace in the ledger or the
   * list.
   */
  add(challenge: Challenge, supporterId: string, playerId: string, cents: number, mode: SupportMode): void {
    const settings = this.settingsFor(challenge)
    const seat = challenge.seats.indexOf(playerId)
    if (!settings.isEnabled) refuse(400, 'Nobody can be backed in this game.')
    if (mode === 'instant' && !settings.allowInstantMatch) refuse(400, 'Bets at a fixed rate are switched off in this game.')
    if (challenge.status !== 'active') refuse(409, 'This match is not being played.')
    if (isSeated(challenge, supporterId)) refuse(403, 'Players cannot back anybody in their own match.')
    if (seat !== 0 && seat !== 1) refuse(400, 'Back one of the first two players.')
    // Both limits are themselves allowed; they are kept in whole units and turned into cents to
    // compare.
    const [least, most] = [settings.minSupportAmount, settings.maxSupportAmount]
    if (cents < toCents(Number(least)) || cents > toCents(Number(most))) {
      refuse(400, `The amount must be between ${least} and ${most}.`)
    }
    requireFunds(this.world, supporterId, cents, challenge.account)
    // 500 cents at a rate of 1.8 promise 900. The bet is not in the list yet, so it does not sway
    // its own rate, and later bets do not change what was promised.
    const winnings = wholeCents(cents * this.rateFor(challenge, settings, seat, mode))
    const support = { id: randomUUID(), challengeId: challenge.id, supporterId, playerId, cents, winnings }
    // Holding comes before the push: if the ledger throws, no bet without money behind it is
    // recorded.
    ledgerOf(this.world).hold(supporterId, cents, { type: 'stake', reference: support.id, account: challenge.account })
    this.all.push(support)
    for (const listener of this.listeners) listener(challenge)
  }

  /**
   * A waiting bet gets the current odds of its seat. PLAIN_INSTANT_RATE steps in when there are
   * none, or when the fixed rate is 0 or no number.
   */
  private rateFor(challenge: Challenge, settings: SupportSettings, seat: 0 | 1, mode: SupportMode): number {
    if (mode === 'wait_for_match') return this.rates(challenge, settings)?.[seat] ?? PLAIN_INSTANT_RATE
    return Number(settings.instantMatchOdds) || PLAIN_INSTANT_RATE
  }

  private rates(challenge: Challenge, settings: SupportSettings) {
    const [one, other] = challenge.seats.slice(0, 2).map((id) => this.world.users.get(id ?? ''))
    if (one === undefined || other === undefined) return undefined
    // What has been bet on one player so far. Bets of 300 and 200 cents on the first and none on
    // the second go to matchOdds as 500 and 0.
    const backed = (playerId: string) =>
      this.of(challenge).reduce((sum, support) => (support.playerId === playerId ? sum + support.cents : sum), 0)
    return matchOdds([one, other], [backed(one.id), backed(other.id)], settings)
  }

  private settingsFor({ gameType }: Challenge): SupportSettings {
    return challengeSettingsOf(this.world).supports.get(gameType) ?? refuse(404, 'Nobody can be backed in this game.')
  }

  /** The house pays what it has promised; after a draw everybody gets the amount back. */
  private settle(challenge: Challenge): void {
    const ledger = ledgerOf(this.world)
    const { winnerId, account } = challenge
    // More than one seat can win, so a bet counts as won when its player is anywhere among the
    // winners.
    const winners = winnerId === null ? [] : winningSeats(challenge, winnerId)
    for (const { id, supporterId, playerId, winnings } of this.of(challenge)) {
      if (winnerId === null) {
        ledger.giveBack(id)
        continue
      }
      // The held amount is released for won and lost bets alike; a winner then gets the full
      // promised sum as a separate entry on the same account.
      ledger.release(id)
      if (winners.includes(playerId)) ledger.move(supporterId, winnings, { type: 'win', reference: id, account })
    }
  }
}

export const supportsOf = worldPart((world) => new Supports(world))
