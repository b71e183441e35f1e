import { sendAs, sendAsStaff } from '../platform/send-as'
import { connected, expect, test } from './fixtures'

test('a section that staff switch off leaves the menu of somebody who is signed in', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  const entry = page.getByTestId('link-tournaments')
  await expect(entry).toBeVisible()
  await connected(platform)
  expect(
    (await sendAsStaff(platform, 'PATCH', '/api/admin/feature-flags/section-tournaments', { isEnabled: false })).status,
  ).toBe(200)
  await expect(entry).toBeHidden()
})

test('app settings are saved over what a colleague has changed, and the install page shows them', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/app-settings')
  await page.getByLabel('Google Play URL').fill('https://play.google.com/store/apps/details?id=jebo')
  await sendAsStaff(platform, 'PUT', '/api/admin/app-settings/store_show_apple', { value: 'false', category: 'store_links' })
  await page.getByTestId('button-save-store').dblclick()
  await expect(page.getByText('Store link settings saved')).toBeVisible()
  expect(platform.world.settings.storeLinks).toMatchObject({
    store_google_play_url: 'https://play.google.com/store/apps/details?id=jebo',
    store_show_apple: 'false',
  })
  await page.getByTestId('switch-login-phone').click()
  await expect(page.getByText('Login method updated')).toBeVisible()
  expect((await (await fetch(`${platform.url}/api/auth/settings`)).json()).phoneLoginEnabled).toBe(false)
  const { socialPlatforms } = platform.world.settings
  socialPlatforms.splice(socialPlatforms.findIndex(({ name }) => name === 'google'), 1)
  await page.reload()
  await page.getByTestId('switch-login-google').click()
  await expect(page.getByText('Add this provider on "Social Platforms" first.')).toBeVisible()
})

test('a broadcast for one player reaches that player alone', async ({ page, platform, signInStaff }) => {
  const titles = async (account: 'player' | 'second') =>
    JSON.stringify((await sendAs(platform, account, 'GET', '/api/notifications')).body).includes('Maintenance tonight')
  await signInStaff()
  await page.goto('/admin/notifications')
  await page.getByTestId('button-send-notification').click()
  await expect(page.getByText('Title is required')).toBeVisible()
  await page.getByTestId('input-notification-title').fill('Maintenance tonight')
  await page.getByTestId('input-notification-content').fill('From 2 to 3 o’clock.')
  await page.getByTestId('admin-link-users').click()
  await page.goBack()
  await page.getByTestId('select-target-type').click()
  await page.getByRole('option', { name: 'Specific User' }).click()
  await page.getByTestId('button-send-notification').click()
  await expect(page.getByText('Please select a user')).toBeVisible()
  await page.getByTestId('button-select-user').click()
  await page.getByTestId('input-search-user').fill('NASSER')
  await page.getByRole('option', { name: 'omar_nasser' }).click()
  await page.getByTestId('button-send-notification').click()
  await expect(page.getByText('Notification sent successfully')).toBeVisible()
  await expect(page.getByTestId('input-notification-title')).toHaveValue('')
  expect([await titles('player'), await titles('second')]).toEqual([true, false])
})

test('a broadcast whose answer was lost isn’t sent again; the same one meant once more is', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/notifications')
  const write = async () => {
    await page.getByTestId('input-notification-title').fill('Doors open at eight')
    await page.getByTestId('input-notification-content').fill('From 2 to 3 o’clock.')
  }
  const send = page.getByTestId('button-send-notification')
  const received = async () =>
    (await sendAs(platform, 'player', 'GET', '/api/notifications')).body.filter(
      ({ title }: { title: string }) => title === 'Doors open at eight',
    ).length
  await expect(page.getByText('No notifications sent yet')).toBeVisible()
  await page.route('**/broadcast-notifications', async (route) => (await route.fetch(), route.abort()), { times: 1 })
  await write()
  await send.click()
  await expect(page.getByRole('alert')).toBeVisible()
  await send.click()
  await expect(page.getByText('Nothing was sent a second time.')).toBeVisible()
  expect(await received()).toBe(1)
  await write()
  await send.click()
  await expect(page.getByText('Notification sent successfully')).toBeVisible()
  expect(await received()).toBe(2)
})

test('an administrator writes an announcement in the players’ frame; other players are sent home', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn('admin')
  await page.goto('/admin/announcements')
  await page.getByTestId('button-create-announcement').click()
  await page.getByTestId('input-title').fill('New season')
  await page.getByTestId('textarea-content').fill('It begins on Friday.')
  // What is written outlives its dialog and a reload.
  await page.keyboard.press('Escape')
  await expect(page.getByTestId('input-title')).toHaveCount(0)
  await page.reload()
  await page.getByTestId('button-create-announcement').click()
  await expect(page.getByTestId('input-title')).toHaveValue('New season')
  await expect(page.getByTestId('textarea-content')).toHaveValue('It begins on Friday.')
  await page.getByTestId('input-expires-at').fill('2027-01-31T18:30')
  await page.getByTestId('button-save-publish').click()
  const row = page.getByRole('row', { name: 'New season' })
  await expect(row.getByText('Published')).toBeVisible()
  await row.getByRole('button', { name: 'Edit' }).click()
  await expect(page.getByTestId('input-expires-at')).toHaveValue('2027-01-31T18:30')
  expect((await sendAs(platform, 'player', 'GET', '/api/admin/announcements')).status).toBe(403)
})

test('contacts, languages and integrations: what staff change is what the lists say', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/support')
  await page.getByTestId('button-add-contact').click()
  await page.getByTestId('input-contact-label').fill('Night desk')
  await page.getByTestId('input-contact-value').fill('+15550100')
  await page.getByTestId('input-contact-order').fill('3.9')
  await page.getByTestId('button-save-contact').click()
  await expect(page.getByText('Contact added successfully')).toBeVisible()
  expect(await (await fetch(`${platform.url}/api/support/contacts`)).json()).toContainEqual(
    expect.objectContaining({ label: 'Night desk', displayOrder: 3 }),
  )

  await page.goto('/admin/languages')
  await expect(page.getByTestId('button-delete-language-l-en')).toBeDisabled()
  await page.getByTestId('button-edit-language-l-ar').click()
  await page.getByTestId('switch-language-default').click()
  await page.getByTestId('button-save-language').click()
  await expect(page.getByTestId('button-delete-language-l-ar')).toBeDisabled()
  await expect(page.getByTestId('button-delete-language-l-en')).toBeEnabled()

  await page.goto('/admin/integrations')
  await expect(page.getByText('4/4 connected')).toBeVisible()
  await sendAsStaff(platform, 'PATCH', '/api/admin/social-platforms/platform-twitter', { apiSecret: '' })
  await page.getByTestId('button-refresh-integrations').click()
  await expect(page.getByText('3/4 connected')).toBeVisible()
  await page.getByTestId('button-setup-stripe').click()
  await expect(page.getByText('STRIPE_WEBHOOK_SECRET')).toBeVisible()
})

test('a record stays open while it is saved, so that a refusal loses nothing', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/languages')
  await page.getByTestId('button-edit-language-l-ar').click()
  const name = page.getByTestId('input-language-name')
  await name.fill('Modern Arabic')
  let answer = () => {}
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/api/admin/languages/l-ar', async (route) => {
    await held
    await route.continue()
  })
  platform.fail('/api/admin/languages/l-ar', { status: 500, times: 1 })
  await page.getByTestId('button-save-language').click()
  await page.keyboard.press('Escape')
  await page.waitForTimeout(300)
  await expect(name).toHaveValue('Modern Arabic')
  answer()
  await expect(page.getByRole('alert')).toBeVisible()
  await expect(name).toHaveValue('Modern Arabic')
  await page.keyboard.press('Escape')
  await expect(name).toHaveCount(0)
})

test('an SEO tab saves its own fields; what is typed on the others stays', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/seo')
  await page.getByTestId('tab-og').click()
  await page.getByTestId('input-og-title').fill('Play with friends')
  await page.getByTestId('tab-meta').click()
  await page.getByTestId('input-site-title').fill('JEBO games')
  await page.getByTestId('button-save-meta').click()
  await expect(page.getByText('SEO settings saved successfully')).toBeVisible()
  const [sent] = platform.requests.of('PUT', '/api/admin/seo-settings')
  expect(Object.keys(sent?.body as object)).toEqual(['siteTitle', 'siteDescription', 'siteKeywords'])
  await page.getByTestId('tab-og').click()
  await expect(page.getByTestId('input-og-title')).toHaveValue('Play with friends')
})

test('a provider is verified, switched off for players, and keeps the secrets that nobody typed', async ({
  page,
  platform,
  signInStaff,
}) => {
  const offered = async () =>
    (await (await fetch(`${platform.url}/api/social-platforms`)).json()).map(({ name }: { name: string }) => name)
  const { providerSettings } = await import('../platform/settings/social-providers')
  const google = platform.world.settings.socialPlatforms.find(({ name }) => name === 'google')!
  await signInStaff()
  await page.goto('/admin/social-platforms')
  await page.getByTestId('button-edit-google').click()
  platform.fail(`/api/admin/social-platforms/${google.id}/test`, { status: 502, body: { error: 'Google is down.' }, times: 1 })
  await page.getByTestId('button-test-settings').click()
  await expect(page.getByText('Google is down.')).toBeVisible()
  await page.getByTestId('button-test-settings').click()
  await expect(page.getByText('Verification: Ready')).toBeVisible()
  await page.getByTestId('input-clientId').fill('jebo-new')
  await page.getByTestId('button-save-settings').click()
  await expect(page.getByText('Platform settings saved')).toBeVisible()
  expect(providerSettings(platform.world, google).credentials).toMatchObject({
    clientId: 'jebo-new',
    clientSecret: 'google-demo-secret',
  })
  await page.getByTestId('button-toggle-google').dblclick()
  // It has gone to the other group, and stays in sight here while somebody points at it.
  await expect(page.locator('[inert]', { has: page.getByTestId('button-toggle-google') })).toBeVisible()
  await page.mouse.click(0, 0)
  await expect(page.getByTestId('button-toggle-google')).toHaveCount(1)
  await expect(page.getByTestId('button-toggle-google')).toHaveText('Enable')
  expect(await offered()).not.toContain('google')
})

test('a provider’s secret outlasts a colleague’s new one and a second save, whatever mask the page shows', async ({
  page,
  platform,
  signInStaff,
}) => {
  const { providerSettings } = await import('../platform/settings/social-providers')
  const google = platform.world.settings.socialPlatforms.find(({ name }) => name === 'google')!
  const secret = () => providerSettings(platform.world, google).credentials.clientSecret
  const saved = page.getByText('Platform settings saved')
  const save = async (field: string, text: string) => {
    await page.getByTestId(`input-${field}`).fill(text)
    await page.getByTestId('button-save-settings').click()
    await expect(page.getByTestId('button-save-settings')).toHaveCount(0)
  }
  await signInStaff()
  await page.goto('/admin/social-platforms')
  await page.getByTestId('button-edit-google').click()
  await sendAsStaff(platform, 'PATCH', `/api/admin/social-platforms/${google.id}`, { clientSecret: 'the colleague’s secret' })
  await save('clientId', 'jebo-one')
  await expect(saved).toBeVisible()
  expect(secret()).toBe('the colleague’s secret')

  // The list still shows the mask of before when the dialog opens again.
  await page.route('**/api/admin/social-platforms', (route) => route.abort())
  await page.getByTestId('button-edit-google').click()
  await page.getByTestId('input-clientSecret').press('End')
  await page.getByTestId('input-clientSecret').pressSequentially('more')
  await page.getByTestId('button-save-settings').click()
  await expect(page.getByText('Enter the whole value')).toBeVisible()
  expect(secret()).toBe('the colleague’s secret')
  await page.unroute('**/api/admin/social-platforms')
  await save('clientSecret', 'my own new secret')
  expect(secret()).toBe('my own new secret')
  await sendAsStaff(platform, 'PATCH', `/api/admin/social-platforms/${google.id}`, { clientSecret: '••••••••cret' })
  expect(secret()).toBe('my own new secret')
})
