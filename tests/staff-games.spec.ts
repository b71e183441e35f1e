import { sendAs, sendAsStaff } from '../platform/send-as'
import { settingsFor } from '../platform/challenges/challenge-settings'
import { challengesOf } from '../platform/challenges/challenges'
import { supportsOf } from '../platform/challenges/supports'
import { tableWish } from '../platform/challenges/seeds'
import { connected, expect, test } from './fixtures'

const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)
const [PLAYER, FRIEND, SPECTATOR] = ['u-101', 'u-102', 'u-201'] as const

test('a game that staff change keeps what a colleague has changed meanwhile, and leaves the players’ list when it is switched off', async ({
  page,
  platform,
  signInStaff,
}) => {
  const offered = async () =>
    (await sendAs(platform, 'player', 'GET', '/api/multiplayer-games')).body.map(({ key }: { key: string }) => key)
  await signInStaff()
  await page.goto('/admin/games')
  await page.getByTestId('button-edit-mg-chess').click()
  await page.getByTestId('input-max-stake').fill('750')
  await sendAsStaff(platform, 'PATCH', '/api/admin/multiplayer-games/mg-chess', { minStake: '2.50' })
  await page.getByTestId('button-submit').click()
  await expect(page.getByText('Game updated successfully')).toBeVisible()
  await expect(page.getByTestId('row-game-mg-chess')).toContainText('2.50 - 750')
  await page.getByTestId('select-status-mg-domino').click()
  await page.getByRole('option', { name: 'Inactive' }).click()
  await expect.poll(offered).not.toContain('domino')

  await page.getByTestId('tab-location-challenges').click()
  await page.getByTestId('button-actions-mg-chess').click()
  await page.getByTestId('menu-remove-from-section-mg-chess').click()
  await page.getByTestId('button-confirm-delete').click()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await page.mouse.click(0, 0)
  await expect(page.getByTestId('row-game-mg-chess')).toBeHidden()
  await page.getByTestId('tab-location-all').click()
  await expect(page.getByTestId('row-game-mg-chess')).toBeVisible()
})

test('an open form offers a game no more once staff have closed it', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/challenges')
  await connected(platform)
  await page.getByTestId('button-create-challenge').click()
  await expect(page.getByTestId('button-game-chess')).toBeVisible()
  await sendAsStaff(platform, 'PATCH', '/api/admin/games/sg-chess', { status: 'maintenance' })
  await expect(page.getByTestId('button-game-chess')).toBeHidden()
  await expect(page.getByTestId('button-game-domino')).toBeVisible()
})

test('a game without its key is not saved, and the form leads back to the field', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/games')
  await page.getByTestId('button-add-game').click()
  await page.getByTestId('input-name-en').fill('Ludo Masters')
  await page.getByTestId('input-name-ar').fill('أساتذة اللودو')
  await page.getByTestId('switch-is-featured').click()
  await page.getByTestId('button-submit').click()
  await expect(page.getByText('Game key is required')).toBeInViewport()
  await page.keyboard.type('ludo_masters')
  await page.getByTestId('button-submit').click()
  await expect(page.getByText('Game created successfully')).toBeVisible()
  expect(platform.requests.last('POST', '/api/admin/multiplayer-games')?.body).toMatchObject({
    key: 'ludo_masters',
    isFeatured: true,
    houseFee: '0.05',
    displayLocations: ['games'],
  })
})

test('while one game is changed, the others can be changed too', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/games')
  let answer = () => {}
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/api/admin/{games,multiplayer-games}/*', (route) => held.then(() => route.continue()))
  for (const game of ['mg-chess', 'mg-domino']) {
    await page.getByTestId(`select-status-${game}`).click()
    await page.getByRole('option', { name: 'Inactive' }).click()
    await expect(page.getByRole('option')).toHaveCount(0)
  }
  for (const game of ['sg-chess', 'sg-domino']) {
    await page.getByTestId(`button-actions-${game}`).click()
    await page.getByTestId(`menu-delete-${game}`).click()
    await page.getByTestId('button-confirm-delete').click()
  }
  answer()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await page.mouse.click(0, 0)
  for (const game of ['sg-chess', 'sg-domino']) await expect(page.getByTestId(`row-game-${game}`)).toBeHidden()
  const { body } = await sendAsStaff(platform, 'GET', '/api/admin/multiplayer-games')
  const switchedOff = body.filter(({ status }: { status: string }) => status === 'inactive')
  expect(switchedOff.map(({ key }: { key: string }) => key)).toEqual(['chess', 'domino'])
})

test('a picture lands on the game whose button was pressed', async ({ page, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/games')
  const upload = async (game: string, mimeType: string) => {
    const choosing = page.waitForEvent('filechooser')
    await page.getByTestId(`button-upload-icon-${game}`).click()
    await (await choosing).setFiles({ name: 'icon.png', mimeType, buffer: PIXEL })
  }
  await upload('mg-chess', 'text/plain')
  await expect(page.getByText('Please choose an image file')).toBeVisible()
  await upload('sg-domino', 'image/png')
  await expect(page.getByText('Icon uploaded successfully')).toBeVisible()
  await expect(page.getByTestId('row-game-sg-domino').getByRole('img', { name: 'Domino icon' })).toBeVisible()
  await expect(page.getByTestId('row-game-mg-chess').getByRole('img')).toHaveCount(0)
})

test('a running match that staff call off gives players and spectators back what they had', async ({
  page,
  platform,
  signInStaff,
}) => {
  const { ledger, world } = platform
  const balances = () => [PLAYER, FRIEND, SPECTATOR].map((id) => ledger.balanceOf(id))
  const before = balances()
  const challenge = challengesOf(world).createSeated(
    [PLAYER, FRIEND],
    tableWish(world, { game: 'chess', players: [PLAYER, FRIEND], stake: 20, account: 'dollars' }),
  )
  supportsOf(world).add(challenge, SPECTATOR, PLAYER, 10_00, 'instant')
  expect(balances()).not.toEqual(before)
  await signInStaff()
  await page.goto('/admin/challenges')
  await page.getByTestId(`button-cancel-${challenge.id}`).click()
  await page.getByTestId('button-confirm-cancel').click()
  await expect(page.getByText('تم إلغاء التحدي واسترداد المبالغ')).toBeVisible()
  expect(balances()).toEqual(before)
  await page.getByTestId('select-status').click()
  await page.getByRole('option', { name: 'ملغي' }).click()
  await expect(page.getByTestId(`row-challenge-${challenge.id}`)).toContainText('$20.00')
})

test('a page of challenges that has emptied gives way to the last one', async ({ page, platform, signInStaff }) => {
  const { world } = platform
  const running = () => [...challengesOf(world).all.values()].filter(({ status }) => status === 'active').length
  const wish = tableWish(world, { game: 'chess', players: [PLAYER, FRIEND], stake: 1, account: 'dollars' })
  settingsFor(world, 'chess').maxConcurrentChallenges = 30
  while (running() < 21) challengesOf(world).createSeated([PLAYER, FRIEND], wish)
  await signInStaff()
  await page.goto('/admin/challenges')
  await page.getByTestId('select-status').click()
  await page.getByRole('option', { name: 'نشط' }).click()
  await page.getByRole('button', { name: 'التالي' }).click()
  const rows = page.getByTestId(/^row-challenge-/)
  await expect(rows).toHaveCount(1)
  await page.getByTestId(/^button-cancel-/).click()
  await page.getByTestId('button-confirm-cancel').click()
  await expect(rows).toHaveCount(20)
})

test('the rules of a game are what players meet; broken ones are named before anything is sent', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/challenge-settings')
  await page.getByTestId('button-edit-chess').click()
  const commission = page.getByLabel('عمولة المنصة (%)')
  await commission.fill('50.5')
  await page.getByRole('button', { name: 'حفظ الإعدادات' }).click()
  await expect(page.getByText('العمولة يجب أن تكون بين 0% و 50%')).toBeVisible()
  await commission.fill('8')
  await page.getByLabel('مهلة الدور (ثانية)').fill('')
  await expect(page.getByLabel('مهلة الدور (ثانية)')).toHaveValue('120')
  await page.keyboard.type('45')
  await expect(page.getByLabel('مهلة الدور (ثانية)')).toHaveValue('45')
  await page.getByLabel('مهلة إعادة الاتصال (ثانية)').fill('')
  await page.keyboard.type('30.9')
  platform.fail('/api/admin/challenge-settings/chess', { method: 'PUT', status: 400, body: {}, times: 1 })
  await page.getByRole('button', { name: 'حفظ الإعدادات' }).click()
  await expect(page.getByRole('alert').filter({ hasText: 'Failed to update' })).toContainText('خطأ')
  await page.getByRole('button', { name: 'حفظ الإعدادات' }).click()
  await expect(page.getByText('تم تحديث إعدادات chess بنجاح')).toBeVisible()
  await expect(page.getByRole('alert')).toHaveCount(0, { timeout: 1000 })
  const { body } = await sendAs(platform, 'player', 'GET', '/api/challenge-config/chess')
  expect(body).toMatchObject({ commissionPercent: '8.00', turnTimeoutSeconds: 45, reconnectGraceSeconds: 30 })
})

test('a new mode of matches against the agent keeps the fee that a colleague has set meanwhile', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/challenge-settings')
  const friendly = page.getByRole('button', { name: 'وضع ودي برسوم ثابتة' })
  await expect(friendly).toBeEnabled()
  const colleagues = { mode: 'competitive', fixedFee: '3.50' }
  await sendAsStaff(platform, 'PUT', '/api/admin/challenge-settings/zep9-solo', colleagues)
  await friendly.click()
  await page.getByRole('button', { name: 'حفظ إعدادات ZEP9' }).click()
  await expect(page.getByText('تم تحديث إعدادات اللعب الفردي ZEP9 بنجاح')).toBeVisible()
  const { body } = await sendAs(platform, 'player', 'GET', '/api/challenges/zep9-solo-config')
  expect(body).toMatchObject({ mode: 'friendly_fixed_fee', fixedFee: '3.50' })
})

test('weights that do not add up stop the save in either tab', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/support-settings')
  await page.getByTestId('button-edit-chess').click()
  await page.getByTestId('slider-win-rate').fill('0.55')
  await expect(page.getByText('غير صحيح ✗')).toBeVisible()
  await page.getByTestId('tab-manual').click()
  await page.getByTestId('button-submit-settings').click()
  await expect(page.getByRole('alert')).toHaveText('مجموع الأوزان يجب أن يساوي 1.0')
  await page.getByTestId('tab-automatic').click()
  await page.getByTestId('slider-win-rate').fill('0.5')
  await page.getByTestId('tab-manual').click()
  await page.getByTestId('input-odds-player1').fill('2.20')
  await page.getByTestId('button-submit-settings').click()
  await expect(page.getByText('تم تحديث الإعدادات بنجاح')).toBeVisible()
  expect(platform.requests.of('PUT', '/api/admin/support-settings/chess')).toHaveLength(1)
})
