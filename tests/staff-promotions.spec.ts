import { sendAs, sendAsStaff } from '../platform/send-as'
import { expect, test } from './fixtures'

test('a changed bonus is what the next claim brings; a colleague’s setting stays', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/free-play')
  await page.getByTestId('input-daily_bonus_amount').fill('2.5')
  await page.getByTestId('tab-referral').click()
  await page.getByTestId('input-referral_reward_rate_percent').fill('150')
  await page.getByRole('button', { name: 'Save Referral Controls' }).click()
  await expect(page.getByText('The referral rate goes from 0 to 100%.')).toBeVisible()
  await page.getByTestId('input-referral_reward_rate_percent').fill('100')
  await page.getByTestId('tab-daily').click()
  await sendAsStaff(platform, 'PUT', '/api/admin/free-play/settings', { settings: { referral_reward_amount: '8' } })
  await page.getByRole('button', { name: 'Save Daily Controls' }).dblclick()
  await expect(page.getByText('Free play settings updated successfully.')).toBeVisible()
  expect((await sendAs(platform, 'player', 'POST', '/api/free/claim-daily')).body).toMatchObject({ amount: '2.50' })
  expect((await sendAs(platform, 'player', 'GET', '/api/free/rewards')).body).toMatchObject({ referralReward: 8 })
  await page.getByTestId('tab-referral').click()
  await expect(page.getByText('8.00 coins', { exact: true })).toBeVisible()

  await page.getByTestId('button-inspect-u-101').click()
  await expect(page.getByTestId('input-commission-rate')).toHaveValue('5')
  await page.getByTestId('input-commission-rate').fill('7.5')
  await page.getByTestId('button-update-commission').click()
  await expect(page.getByText('Referral commission updated')).toBeVisible()
  await expect(page.getByTestId('input-commission-rate')).toHaveValue('7.5')
})

test('both pages edit one list of advertisements, and a deleted one is rewarded no more', async ({
  page,
  platform,
  signInStaff,
}) => {
  const watch = (adId: string) => sendAs(platform, 'player', 'POST', '/api/free/watch-ad', { adId })
  expect((await watch('ad-1')).status).toBe(200)
  await signInStaff()
  await page.goto('/admin/advertisements')
  await page.getByTestId('button-add-advertisement').click()
  await page.getByTestId('input-ad-title').fill('Spring Sale')
  await page.getByTestId('button-save-advertisement').click()
  await expect(page.getByText('Asset URL is required for image/video types')).toBeVisible()
  await page.getByTestId('input-ad-asset-url').fill('/icon.png')
  await page.getByTestId('input-ad-duration').fill('999')
  await page.getByTestId('button-save-advertisement').click()
  await expect(page.getByText('Display duration must be at least 1000ms')).toBeVisible()
  await page.getByTestId('input-ad-duration').fill('1000')
  await page.getByTestId('button-save-advertisement').click()
  await expect(page.getByText('Advertisement created successfully')).toBeVisible()
  expect(await page.getByRole('alert').count()).toBe(0)
  // The closed dialog takes a step back in the history.
  await page.waitForFunction(() => !history.state?.layers)

  await page.goto('/admin/free-play')
  await page.getByTestId('tab-ads').click()
  await expect(page.getByText('Spring Sale')).toBeVisible()
  await page.getByTestId('button-new-campaign').click()
  await page.getByTestId('button-save-campaign').click()
  const refusal = page.getByRole('alert').filter({ hasText: 'Failed to create campaign' })
  await expect(refusal).toContainText('The advertisement needs a title.')
  await page.getByRole('button', { name: 'Cancel' }).click()
  await page.getByTestId('button-delete-campaign-ad-1').click()
  await expect(page.getByText('Ad campaign deleted')).toBeVisible()
  expect((await watch('ad-1')).status).toBe(404)
})

test('sections are made for the categories that lack one', async ({ page, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/game-sections')
  await page.getByTestId('button-init-sections').click()
  await expect(page.getByText('Added 3 sections, skipped 1 existing.')).toBeVisible()
  await expect(page.getByText('multiplayer', { exact: true })).toBeVisible()
  await page.getByTestId('button-edit-section-section-cards').click()
  await expect(page.getByTestId('input-section-key')).toBeDisabled()
  await page.getByTestId('input-section-sort').fill('')
  await page.getByTestId('button-save-section').click()
  await expect(page.getByText('Sort order must be a valid number')).toBeVisible()
})
