import { expect, test } from 'vitest'
import { forgetErrors, shownToasts, toast } from '@/kit/toast-manager'

test('an error outlasts all news until the same is tried again', () => {
  const [reply, other] = [{}, {}]
  const titles = () => shownToasts().map(({ title }) => title)
  toast({ title: 'Not sent', variant: 'destructive', of: reply })
  toast({ title: 'Saved', of: other })
  for (const title of ['News 1', 'News 2', 'News 3', 'News 4']) toast({ title })
  expect(titles()).toEqual(['Not sent', 'News 2', 'News 3', 'News 4'])
  toast({ title: 'Another one sent', of: reply })
  expect(titles()).toContain('Not sent')
  forgetErrors(reply)
  toast({ title: 'Sent again', of: reply })
  expect(titles()).toEqual(['News 3', 'News 4', 'Sent again'])
})

test('the same error again takes the place of the first', () => {
  const count = (title: string) => shownToasts().filter((entry) => entry.title === title).length
  for (const description of ['Icon missing', 'Icon missing', 'Name missing']) toast({ title: 'Error', description, variant: 'destructive' })
  expect(count('Error')).toBe(2)
})

test('news of others never lies on the answer to a press', () => {
  const latest = () => shownToasts().at(-1)?.title
  toast({ title: 'Bet placed' })
  for (const title of ['Gift 1', 'Gift 2']) toast({ title, isNews: true })
  expect(latest()).toBe('Bet placed')
  toast({ title: 'Bet placed again' })
  expect(latest()).toBe('Bet placed again')
})
