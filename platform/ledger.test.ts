/*
 * Checks the ledger against a fresh world with two players, omar and huda. The ledger is given
 * whole cents while the user records hold dollars, so the tests compare both sides: 2020 cents
 * moved is 20.2 on a balance. They follow money through a transfer, a hold that is released, and a
 * hold that is given back.
 */
import { beforeEach, expect, test } from 'vitest'
import { Ledger } from './ledger'
import { userRecord } from './user-record'
import { World } from './world'

let world: World
let ledger: Ledger

beforeEach(() => {
  world = new World()
  // Neither amount has an exact binary form, so sums added up in dollars could drift; in cents it
  // is 1010 + 2020 = 3030, which is 30.3.
  for (const [id, balance] of [['omar', 10.1], ['huda', 20.2]] as const) {
    world.users.set(id, userRecord({ id, username: id, accountId: id, createdAt: '', balance }))
  }
  ledger = new Ledger(world)
})

const balances = () => ['omar', 'huda'].map((id) => world.users.get(id)?.balance)

test('sums stay exact, nobody gets into debt, and a refused movement leaves no trace', () => {
  ledger.transfer('huda', 'omar', 2020, { type: 'transfer', reference: 't-1' })
  expect(balances()).toEqual([30.3, 0])
  const heard: string[] = []
  // Listens only after the first transfer, so anything heard would come from a refused movement.
  ledger.listen((userId) => heard.push(userId))
  const tooMuch = { type: 'transfer', reference: 't-2' }
  expect(() => ledger.transfer('huda', 'omar', 1, tooMuch)).toThrow('too low')
  // The recipient is looked up before the payer is charged; otherwise omar would lose a cent to
  // nobody.
  expect(() => ledger.transfer('omar', 'nobody', 1, tooMuch)).toThrow('no such player')
  expect(() => ledger.hold('omar', 10.5, tooMuch)).toThrow('whole cents')
  expect(() => ledger.transfer('omar', 'huda', -100, tooMuch)).toThrow('whole cents')
  expect([balances(), heard, ledger.movements.length]).toEqual([[30.3, 0], [], 2])
})

test('two stakes are paid out once, less the fee', () => {
  const stake = { type: 'stake', reference: 'match-1' }
  ledger.hold('omar', 500, stake)
  ledger.hold('huda', 500, stake)
  expect([balances(), ledger.heldFor('match-1')]).toEqual([[5.1, 15.2], 1000])
  // 950 of the 1000 held leaves 50 as the fee, and omar ends at 510 + 950 = 1460 cents.
  const win = [{ userId: 'omar', cents: 950, type: 'win' }]
  ledger.release('match-1', win)
  expect(() => ledger.release('match-1', win)).toThrow('settled already')
  expect(() => ledger.giveBack('match-1')).toThrow('settled already')
  expect(balances()).toEqual([14.6, 15.2])
  expect(ledger.movementsOf('omar').map(({ type, cents }) => [type, cents])).toEqual([['win', 950], ['stake', -500]])
  expect(world.users.get('omar')).toMatchObject({ totalWagered: 5, totalWon: 9.5 })
})

test('what is given back goes to its owner and its own account', () => {
  ledger.move('omar', 300, { type: 'bonus', reference: 'welcome', account: 'coins' })
  ledger.hold('omar', 200, { type: 'stake', reference: 'match-2', account: 'coins' })
  ledger.hold('omar', 1000, { type: 'withdrawal', reference: 'w-1' })
  // 300 - 200 leaves 100 coins, too few for another 200.
  expect(() => ledger.hold('omar', 200, { type: 'stake', reference: 'match-3', account: 'coins' })).toThrow('too low')
  ledger.giveBack('match-2')
  ledger.giveBack('w-1')
  expect([ledger.balanceOf('omar', 'coins'), ledger.balanceOf('omar')]).toEqual([300, 1010])
  // A withdrawal enters the total only on release, so giving it back must not subtract anything.
  expect(world.users.get('omar')?.totalWithdrawn).toBe(0)
})
