/*
 * Checks the clock's order of tasks, cancelling, repeating and stopping, and that a refusal in one
 * task doesn't keep the others from running.
 */
import { expect, test } from 'vitest'
import { Clock } from './clock'
import { refuse } from './refusal'

test('what falls due happens in its order when time is moved on, and nothing after the end', () => {
  const clock = new Clock()
  const done: string[] = []
  clock.after(2000, () => done.push('second'))
  clock.after(1000, () => done.push('first'))
  clock.after(1500, () => refuse(400, 'Not now.'))
  const cancel = clock.after(1000, () => done.push('cancelled'))
  clock.every(5000, () => done.push('again'))
  cancel()
  clock.advance(2500)
  expect(done).toEqual(['first', 'second'])
  clock.advance(2500)
  // A repeat is counted from when the last one ran, so one step of 7500 would add 'again' only
  // once.
  clock.advance(5000)
  expect(done).toEqual(['first', 'second', 'again', 'again'])
  clock.stop()
  clock.advance(60_000)
  expect(done).toHaveLength(4)
})
