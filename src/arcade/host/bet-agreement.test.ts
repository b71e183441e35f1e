import { beforeEach, expect, test, vi } from 'vitest'
import { BetAgreement, betSum, type BetQuestion } from '@/arcade/host/bet-agreement'

test.each([
  [10, 10],
  ['2.50', 2.5],
  [3 * 1.1, 3.3],
  [0.005, undefined],
  [10.005, undefined],
  [0, undefined],
  [-5, undefined],
  ['many', undefined],
])('a bet of %j is one of %j', (amount, sum) => expect(betSum(amount)).toBe(sum))

let question: BetQuestion | undefined
let agreement: BetAgreement
beforeEach(() => {
  vi.useFakeTimers()
  question = undefined
  agreement = new BetAgreement((next) => {
    question = next
  })
})

/** Bets, and answers once it is known what came of it. */
function bet(sum: number, success = true) {
  const sent = vi.fn(async () => ({ success }))
  return { sent, done: agreement.place(sum, sent) }
}
const answer = (isAllowed: boolean) => question && agreement.answer(question, isAllowed)
const settle = () => vi.advanceTimersByTimeAsync(0)

test('a yes to a bet that was refused is good for nothing, however fast others follow', async () => {
  const first = bet(1000, false)
  const [second, third] = [bet(45), bet(45)]
  answer(true)
  expect(second.sent).not.toHaveBeenCalled()
  await first.done
  await settle()
  expect([second.sent, third.sent].map(({ mock }) => mock.calls.length)).toEqual([0, 0])
  expect(question?.sum).toBe(45)
})

test('a yes to a bet that was taken covers nine more, and no higher one', async () => {
  const bets = [bet(5), ...Array.from({ length: 10 }, () => bet(5))]
  answer(true)
  await settle()
  expect(bets.filter(({ sent }) => sent.mock.calls.length > 0)).toHaveLength(10)
  answer(false)
  const higher = bet(5.01)
  await settle()
  expect(higher.sent).not.toHaveBeenCalled()
})

test('a yes to a lower bet ends what was agreed before', async () => {
  bet(100)
  answer(true)
  await settle()
  for (let round = 0; round < 9; round++) bet(100)
  bet(5)
  answer(true)
  await settle()
  const again = bet(100)
  await settle()
  expect(again.sent).not.toHaveBeenCalled()
})

test('two quick presses answer one question', async () => {
  const [first, second] = [bet(5), bet(50)]
  const shown = question!
  agreement.answer(shown, true)
  agreement.answer(shown, true)
  await settle()
  expect([first.sent, second.sent].map(({ mock }) => mock.calls.length)).toEqual([1, 0])
})

test('after a no the next bet is asked about soon, and a game that goes on asking waits longer each time', async () => {
  const untilAsked = async () => {
    for (let waited = 0; ; waited += 100) {
      if (question) return waited
      await vi.advanceTimersByTimeAsync(100)
    }
  }
  bet(5)
  answer(false)
  const waits = []
  for (let round = 0; round < 3; round++) {
    bet(5)
    waits.push(await untilAsked())
    answer(false)
  }
  expect(waits).toEqual([1500, 3000, 6000])
  await vi.advanceTimersByTimeAsync(12_000)
  bet(5)
  expect(question?.sum).toBe(5)
  answer(false)
  bet(5)
  expect(await untilAsked()).toBe(1500)
})
