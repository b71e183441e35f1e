/*
 * Plays challenges through requests made as seeded players and compares the answers with what the
 * ledger holds afterwards. Every test gets a platform of its own from beforeEach, so the opening
 * dollar balances are fixed: 24,850 cents for the first player and 6120 for the second. Requests
 * name stakes in whole units while the ledger counts cents, so a betAmount of 10 takes 1000. Where
 * a request is not enough to set the scene, the tests change settings, balances or matches
 * directly.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { type Platform, startPlatform } from '../start'
import { coinsOf } from '../wallet/coins'
import { challengeSettingsOf } from './challenge-settings'
import { challengesOf } from './challenges'
import { callerOf } from './room-test'

const [ONE, OTHER] = ['u-101', 'u-102']
let platform: Platform

beforeEach(async () => {
  platform = await startPlatform()
  // Otherwise the platform's own people take free seats after a while, and a table that a test
  // needs to stay waiting could fill up.
  platform.challenges.keepStrangersAway()
})

afterEach(() => platform.close())

/**
 * Valid as it stands, so a test that spreads changes over it is refused for those changes alone.
 */
const chess = { gameType: 'chess', betAmount: 10, opponentType: 'random', visibility: 'public', currencyType: 'usd' }

// A stake of 300 lies within the limits, so the first two rows get as far as the funds check: in
// dollars, 30,000 cents are asked for and 24,850 are there.
test.each([
  ['more dollars than there are', { betAmount: 300 }, 400, /^Insufficient balance/],
  ['more coins than there are', { betAmount: 300, currencyType: 'project' }, 400, /^Insufficient project currency balance/],
  ['a stake outside the limits', { betAmount: 0.5 }, 400, /between 1 and 1200/],
  ['no stake', { betAmount: 'much' }, 400, /between 1 and 1200/],
  ['an unknown game', { gameType: 'ludo' }, 400, /no challenges in this game/],
  ['ZEP9 at chess', { opponentType: 'zep9' }, 400, /does not play/],
  ['a chess match of four', { requiredPlayers: 4 }, 400, /two players/],
  ['an unknown friend', { opponentType: 'friend', friendAccountId: '1' }, 404, /account ID/],
  ['the own account as friend', { opponentType: 'friend', friendAccountId: '40118235' }, 400, /yourself/],
  ['a language that is none', { gameType: 'languageduel', targetLanguageCode: 'english' }, 400, /language codes/],
])('%s is refused and costs nothing', async (_, changes, status, error) => {
  const answer = await callerOf(platform, ONE)('POST', '/challenges', { ...chess, ...changes })
  expect(answer).toMatchObject({ status, body: { error: expect.stringMatching(error) } })
  // Taking a seat holds the stake only after the funds check, so a refusal leaves the balance as
  // it was.
  expect(platform.ledger.balanceOf(ONE)).toBe(24_850)
})

test('while only coins are played for, dollars are refused and a request without a currency takes coins', async () => {
  coinsOf(platform.world).isOnlyForPlay = true
  const call = callerOf(platform, ONE)
  const refusal = { status: 400, body: { error: 'Real-money gameplay is disabled.' } }
  expect(await call('POST', '/challenges', chess)).toMatchObject(refusal)
  // Joining has to be refused as well, since the joiner would stake the currency that the
  // challenge was created with.
  expect(await call('POST', '/challenges/c-open-chess/join')).toMatchObject(refusal)
  const { currencyType: _, ...quick } = chess
  expect((await call('POST', '/challenges', quick)).body).toMatchObject({ currencyType: 'project', betAmount: '10.00' })
})

test('coins that staff have taken out of games are no stake, whoever asked for them first', async () => {
  const call = callerOf(platform, ONE)
  // Both get more than the stake of 1000, so the refusals below come from the setting and not from
  // a short balance.
  platform.ledger.move(OTHER, 5000, { type: 'bonus', reference: 'test', account: 'coins' })
  platform.ledger.move(ONE, 5000, { type: 'bonus', reference: 'test', account: 'coins' })
  const inCoins = { ...chess, currencyType: 'project' }
  // Created while coins may still be staked: the join further down shows that a challenge already
  // open is no way around the setting.
  const { id } = (await callerOf(platform, OTHER)('POST', '/challenges', inCoins)).body
  coinsOf(platform.world).settings.useInGames = false
  const refusal = { status: 400, body: { error: expect.stringContaining('cannot be staked') } }
  expect(await call('POST', '/challenges', inCoins)).toMatchObject(refusal)
  expect(await call('POST', `/challenges/${id}/join`)).toMatchObject(refusal)
  expect((await call('POST', '/challenges', chess)).status).toBe(200)
})

test('a private challenge is for the invited friend alone', async () => {
  const [one, other, third] = [callerOf(platform, ONE), callerOf(platform, OTHER), callerOf(platform, 'u-103')]
  const wish = { ...chess, opponentType: 'friend', visibility: 'private', friendAccountId: 'yasmine_farouk' }
  const { id } = (await one('POST', '/challenges', wish)).body
  const ids = async (call: typeof one) =>
    (await call('GET', '/challenges/available')).body.map((listed: { id: string }) => listed.id)
  // The invited friend counts as involved, so the private challenge is listed before the friend
  // has a seat.
  expect(await ids(other)).toContain(id)
  expect(await ids(third)).not.toContain(id)
  expect((await third('GET', `/challenges/${id}`)).status).toBe(403)
  expect((await third('POST', `/challenges/${id}/join`)).status).toBe(403)
  expect((await other('POST', `/challenges/${id}/join`)).body).toMatchObject({ id, status: 'active', player2: { id: OTHER } })
  // The answer changes from 403 to 409 because join looks at the status before it looks at the
  // privacy.
  expect((await third('POST', `/challenges/${id}/join`)).status).toBe(409)
})

test('who leaves a waiting table gets the stake back; the creator ends it and pays the penalty that is set', async () => {
  // Set before the challenge is created, because withdrawing reads the penalty from the shares
  // that a challenge gets at its creation.
  challengeSettingsOf(platform.world).games.get('domino')!.withdrawPenaltyPercent = '10.00'
  const [one, other] = [callerOf(platform, ONE), callerOf(platform, OTHER)]
  // With four seats the table still waits after the second player has joined. A table of two would
  // start, and withdrawing would then give up the match.
  const { id } = (await one('POST', '/challenges', { ...chess, gameType: 'domino', requiredPlayers: 4 })).body
  const balances = () => [ONE, OTHER].map((user) => platform.ledger.balanceOf(user))
  await other('POST', `/challenges/${id}/join`)
  expect(balances()).toEqual([23_850, 5120])
  await other('POST', `/challenges/${id}/withdraw`)
  expect(balances()).toEqual([23_850, 6120])
  expect((await one('GET', `/challenges/${id}`)).body).toMatchObject({ status: 'waiting', currentPlayers: 1, player2Id: null })
  await other('POST', `/challenges/${id}/join`)
  await one('POST', `/challenges/${id}/withdraw`)
  // The creator loses ten percent of 1000 and gets 900 back: 23,850 + 900 = 24,750. The other
  // player gets the full 1000.
  expect(balances()).toEqual([24_750, 6120])
  expect((await one('GET', `/challenges/${id}`)).body).toMatchObject({ status: 'cancelled' })
  // The creator still counts as seated in the cancelled challenge, so the refusal is 409 for its
  // status and not 403.
  expect((await one('POST', `/challenges/${id}/withdraw`)).status).toBe(409)
})

test('a match that is called off returns the stakes and the bets on it', async () => {
  const id = platform.challenges.start({ players: [ONE, 'u-201'], currency: 'usd', stake: 10 })
  const bet = { playerId: ONE, amount: 20, mode: 'instant' }
  expect((await callerOf(platform, OTHER)('POST', `/challenges/${id}/support`, bet)).status).toBeLessThan(300)
  const balances = () => [ONE, OTHER].map((user) => platform.ledger.balanceOf(user))
  // The player has staked 1000, and the supporter's bet of 20 has taken 2000 from 6120.
  expect(balances()).toEqual([23_850, 4120])
  challengesOf(platform.world).callOff(id)
  expect(balances()).toEqual([24_850, 6120])
  expect(platform.ledger.heldBy(OTHER)).toBe(0)
})

test('leaving a running match gives it up', async () => {
  const id = platform.challenges.start({ currency: 'usd', stake: 10 })
  await callerOf(platform, ONE)('POST', `/challenges/${id}/withdraw`)
  // Of the 2000 cents staked, the one who leaves gets 300 back and the opponent 1330; the other
  // 370 go to neither player.
  expect([ONE, OTHER].map((user) => platform.ledger.balanceOf(user))).toEqual([24_850 - 1000 + 300, 6120 - 1000 + 1330])
})

test('a draw is neither won nor lost in the ratings', async () => {
  const call = callerOf(platform, ONE)
  const before = (await call('GET', '/user/rating')).body
  const id = platform.challenges.start()
  const match = challengesOf(platform.world).matchOf(challengesOf(platform.world).find(id))!
  match.offerDraw(ONE)
  // The accepted draw ends the match, and the listener in Challenges then settles the challenge
  // without a winner.
  match.answerDraw(OTHER, true)
  expect((await call('GET', '/user/rating')).body).toMatchObject({ wins: before.wins, losses: before.losses })
})

// The last two numbers are the cents taken at creation and the net change after a win. The
// competitive win pays out 1900 on a stake of 1000; the friendly one costs the fee of 200, and
// winning does not bring it back.
test.each([
  ['competitive', '0.00', 1000, 900],
  ['friendly_fixed_fee', '2.00', 200, -200],
] as const)('a match against ZEP9 in the mode "%s"', async (mode, fixedFee, held, won) => {
  challengeSettingsOf(platform.world).solo = { mode, fixedFee }
  const call = callerOf(platform, ONE)
  const { id } = (await call('POST', '/challenges', { ...chess, gameType: 'backgammon', opponentType: 'zep9' })).body
  expect(platform.ledger.balanceOf(ONE)).toBe(24_850 - held)
  platform.matches.play(id, ONE, platform.challenges.bringToLastMove(id))
  expect((await call('GET', `/challenges/${id}`)).body).toMatchObject({ status: 'completed', winnerId: ONE })
  expect(platform.ledger.balanceOf(ONE)).toBe(24_850 + won)
})

test('gifts are bought with coins, as far as they last', async () => {
  const call = callerOf(platform, OTHER)
  await call('POST', '/gifts/purchase', { giftId: 'doughnut', quantity: 1 })
  expect((await call('GET', '/gifts/inventory')).body).toMatchObject([{ giftId: 'doughnut', quantity: 1 }])
  expect(platform.ledger.balanceOf(OTHER, 'coins')).toBe(3500)
  expect(await call('POST', '/gifts/purchase', { giftId: 'crown' })).toMatchObject({ status: 400 })
})
