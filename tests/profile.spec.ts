import { trustBadgesOf } from '../platform/players/badges'
import { expect, test } from './fixtures'

test('an opponent is blocked on his profile, once the platform says so', async ({ page, platform, signIn }) => {
  const player = platform.world.users.get('u-101')
  if (player) player.blockedUsers = []
  await signIn()
  await page.goto('/player/u-201')
  const block = page.getByTestId('button-block-user')
  await expect(block).toHaveText('Block User')
  const confirm = page.getByTestId('button-confirm-block')
  const acceptAgain = platform.fail('/api/users/u-201/block', { status: 403, body: { error: 'Not while you play each other.' } })
  await block.dblclick()
  await expect(page.getByRole('alertdialog')).toContainText(/Block User: .*هدى/)
  expect(platform.requests.of('POST', '/api/users/u-201/block')).toEqual([])
  await confirm.click()
  await expect(page.getByText('Not while you play each other.')).toBeVisible()
  await expect(block).toHaveText('Block User')
  acceptAgain()

  platform.fail('/api/users/u-201/block', { delay: 400 })
  await block.click()
  await confirm.dblclick()
  await expect(block).toBeDisabled()
  await page.getByTestId('button-mute-user').click()
  await expect(page.getByTestId('button-mute-user')).toHaveText('Unmute User')
  await expect(block).toHaveText('Unblock User')
  expect(platform.requests.of('POST', '/api/users/u-201/block')).toHaveLength(2)
  expect(player).toMatchObject({ blockedUsers: ['u-201'], mutedUsers: ['u-201'] })
  await block.click()
  await expect(block).toHaveText('Block User')
  expect(player?.blockedUsers).toEqual([])
})

test('the own id shows the own profile', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/player/u-101')
  await expect(page.getByRole('heading', { name: 'My Profile' })).toBeVisible()
  await expect(page.getByTestId('badge-own-rank')).toHaveText(/^#\d+$/)
  await expect(page.getByTestId('button-block-user')).toHaveCount(0)
  await page.getByTestId('tab-history').click()
  await expect(page.getByTestId('row-match-c-past-1')).toContainText('Win')
})

test('only an unknown player is not found', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/player/nobody')
  await expect(page.getByText('Player not found')).toBeVisible()

  const answerAgain = platform.fail('/api/me/stats', { status: 500 })
  await page.goto('/')
  await expect(page.getByText('Games Played')).toBeVisible()
  await page.getByTestId('link-profile').click()
  await expect(page.getByRole('alert')).toBeVisible()
  await expect(page.getByText('Player not found')).toHaveCount(0)
  answerAgain()
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByTestId('text-player-name')).toHaveText('Omar')
})

test('a trust badge has the colour that staff gave it, in any form, and its own where that is none', async ({
  page,
  platform,
  signIn,
}) => {
  const given = trustBadgesOf(platform.world).catalogue.get('tb-verified')!
  await signIn()
  for (const [colour, drawn] of [
    ['tomato', 'rgb(255, 99, 71)'],
    ['hsl(120 100% 25%)', 'rgb(0, 128, 0)'],
    ['inherit', 'rgb(14, 165, 233)'],
  ] as const) {
    given.color = colour
    await page.goto('/profile')
    await expect(page.getByTestId('badge-profile-trust'), colour).toHaveCSS('background-color', drawn)
  }
})

test('a tablet has room for names, sums and buttons beside the navigation', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 768, height: 1024 })
  await signIn()
  await page.goto('/challenges')
  await expect(page.getByTestId('button-create-challenge')).toBeInViewport({ ratio: 1 })
  await page.goto('/player/u-201')
  const name = await page.getByTestId('text-player-name').boundingBox()
  const block = await page.getByTestId('button-block-user').boundingBox()
  expect(name?.height).toBeLessThan(40)
  expect(block?.height).toBeLessThan(50)
})
