import type { Locator, Page, Route } from '@playwright/test'
import { sendAs } from '../platform/send-as'
import type { Platform } from '../platform/start'
import type { World } from '../platform/world'
import { tradingRulesOf } from '../platform/trading/trading-rules'
import { coinsOf } from '../platform/wallet/coins'
import { expect, test } from './fixtures'

/** Keeps the page's reads or writes of an address back until they are let through. */
async function holdBack(page: Page, address: string | RegExp, what: 'reads' | 'writes') {
  const held: Route[] = []
  let isOpen = false
  await page.route(address, (route) => {
    const isMeant = (route.request().method() === 'GET') === (what === 'reads')
    if (isOpen || !isMeant) return route.fallback()
    held.push(route)
  })
  return {
    count: () => held.length,
    letThrough: async () => {
      isOpen = true
      await Promise.all(held.map((route) => route.continue()))
    },
  }
}

interface Setting {
  name: string
  open: (page: Page) => Promise<unknown>
  control: string
  address: string
  /** One after the other: while the answer to the first is on its way, and while the page is read anew. */
  choices: [first: string, second: string, third: string]
  stored: (world: World) => unknown
  isStored: unknown
}

const openTradingRules = async (page: Page) => {
  await page.goto('/admin/p2p')
  await page.getByTestId('tab-settings').click()
}

const settings: Setting[] = [
  {
    name: 'a choice between two',
    open: (page) => page.goto('/admin/currency'),
    control: 'select-approval-mode',
    address: '**/api/admin/project-currency/settings',
    choices: ['Manual', 'Automatic', 'Manual'],
    stored: (world) => coinsOf(world).settings.approvalMode,
    isStored: 'manual',
  },
  {
    name: 'a choice among several',
    open: openTradingRules,
    control: 'select-fee-type',
    address: '**/api/admin/p2p/settings',
    choices: ['Fixed Amount Only', 'Percentage Only', 'Percentage + Fixed'],
    stored: (world) => tradingRulesOf(world).feeType,
    isStored: 'hybrid',
  },
  {
    name: 'a switch',
    open: openTradingRules,
    control: 'switch-p2p-enabled',
    address: '**/api/admin/p2p/settings',
    choices: ['off', 'on', 'off'],
    stored: (world) => tradingRulesOf(world).isEnabled,
    isStored: false,
  },
]

for (const { name, open, control: testId, address, choices, stored, isStored } of settings) {
  test(`${name} is stored as it was made last, however slow the answers are`, async ({ page, platform, signInStaff }) => {
    const control = page.getByTestId(testId)
    const isSwitch = testId.startsWith('switch')
    const shows = (choice: string) =>
      isSwitch ? expect(control).toBeChecked({ checked: choice === 'on' }) : expect(control).toContainText(choice)
    const choose = async (choice: string) => {
      await control.click()
      if (!isSwitch) await page.getByRole('option', { name: choice }).click()
      await shows(choice)
    }
    await signInStaff()
    await open(page)
    await control.waitFor()
    const reads = await holdBack(page, address, 'reads')
    const writes = await holdBack(page, address, 'writes')
    await choose(choices[0])
    await choose(choices[1])
    expect(writes.count()).toBe(1)
    await writes.letThrough()
    await expect.poll(reads.count).toBeGreaterThan(0)
    await choose(choices[2])
    await reads.letThrough()
    await expect.poll(() => stored(platform.world)).toBe(isStored)
    await page.waitForLoadState('networkidle')
    await shows(choices[2])
  })
}

test('a saved form that is corrected while its page is read anew keeps the correction', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/app-settings')
  const name = page.getByTestId('input-app-name')
  const save = page.getByTestId('button-save-branding')
  await name.fill('Jebo Gamign')
  const writes = await holdBack(page, '**/api/admin/app-settings/*', 'writes')
  await save.click()
  await expect.poll(writes.count).toBe(1)
  const reads = await holdBack(page, '**/api/admin/app-settings', 'reads')
  await writes.letThrough()
  await expect(page.getByText('Branding settings saved')).toBeVisible()
  await expect.poll(reads.count).toBeGreaterThan(0)
  await name.fill('Jebo Games')
  await save.click()
  await reads.letThrough()
  await expect.poll(() => platform.requests.of('PUT', '/api/admin/app-settings/app_name').at(-1)?.body).toMatchObject({ value: 'Jebo Games' })
  await page.reload()
  await expect(name).toHaveValue('Jebo Games')
})

for (const next of ['closed', 'corrected'] as const) {
  test(`a refused deposit can be ${next} at once`, async ({ page, platform, signIn }) => {
    await signIn()
    await page.clock.install()
    await page.goto('/wallet?modal=deposit')
    const amount = page.getByTestId('input-deposit-amount')
    const confirm = page.getByTestId('button-confirm-deposit')
    await amount.fill('70')
    await page.getByTestId('button-method-bank').click()
    await page.getByLabel('Payment Reference / Receipt').fill('NP-77')
    platform.fail('/api/transactions/deposit', { status: 400, body: { error: 'At most $50 a day.' }, times: 1 })
    const reads = await holdBack(page, /\/api\/transactions(\?|$)/, 'reads')
    await confirm.click()
    await expect(page.getByText('At most $50 a day.')).toBeVisible()
    await expect.poll(reads.count).toBeGreaterThan(0)
    // However long the reads take.
    await page.clock.pauseAt(Date.now() + 1000)
    if (next === 'closed') await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click()
    else {
      await amount.fill('50')
      await confirm.click()
    }
    await page.clock.resume()
    await expect(page.getByRole('dialog')).toHaveCount(0)
    const sent = platform.requests.of('POST', '/api/transactions/deposit').map(({ body }) => body)
    expect(sent).toMatchObject(next === 'closed' ? [{ amount: 70 }] : [{ amount: 70 }, { amount: 50 }])
    await reads.letThrough()
  })
}

test('a second Enter confirms nothing once more while its dialog closes', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/transactions')
  await page.getByTestId('button-withdraw').click()
  const account = page.getByLabel('Your account or wallet number')
  // On a busy machine the list sometimes closes without a choice.
  await expect(async () => {
    await page.getByTestId('select-withdraw-method').click()
    await page.getByRole('option', { name: 'USDT (TRC20)' }).click()
    await expect(account).toBeVisible({ timeout: 3000 })
  }).toPass()
  await account.fill('TXk9vWq3')
  await page.getByTestId('input-withdraw-amount').fill('20')
  const confirm = page.getByTestId('button-submit-withdraw')
  // It keeps the focus until the next frame, however late that comes on a busy device.
  await confirm.evaluate((button: HTMLElement) => {
    const watcher = new MutationObserver(() => {
      if (button.matches(':not([data-ending-style] *), [aria-busy]')) return
      watcher.disconnect()
      button.click()
      document.body.dataset.pressedAgain = 'yes'
    })
    watcher.observe(document.body, { subtree: true, attributes: true })
  })
  await confirm.focus()
  await page.keyboard.press('Enter')
  await expect(page.locator('body')).toHaveAttribute('data-pressed-again', 'yes')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(platform.requests.of('POST', '/api/transactions/withdraw')).toHaveLength(1)
})

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 800 }, hasTouch: true, isMobile: true })

  const middleOf = async (button: Locator) => {
    const { x, y, width, height } = (await button.boundingBox())!
    return { x: x + width / 2, y: y + height / 2 }
  }

  /** Scrolls that button to where the other one is, or was. Answers a point that lies on both. */
  const bringUnder = async (page: Page, other: { x: number; y: number }, button: Locator) => {
    const { x, width } = (await button.boundingBox())!
    const { y } = await middleOf(button)
    await page.evaluate((by) => document.scrollingElement!.scrollBy(0, by), y - other.y)
    return { x: Math.min(Math.max(other.x, x + 10), x + width - 10), y: other.y }
  }

  const tapTwice = async (page: Page, { x, y }: { x: number; y: number }, above: Locator) => {
    await page.touchscreen.tap(x, y)
    await expect(above).toHaveCount(0)
    // By then, nothing rests any more.
    await page.waitForTimeout(700)
    await page.touchscreen.tap(x, y)
    await page.waitForTimeout(300)
  }

  const openDeposits = async (page: Page, platform: Platform) => {
    for (const account of ['player', 'second', 'agent', 'codeByPhone', 'twoFactor', 'codeByEmailOrPhone'] as const) {
      const deposit = { amount: 30, paymentMethod: 'bank', paymentReference: `Of ${account}`, currency: 'USD' }
      await sendAs(platform, account, 'POST', '/api/transactions/deposit', deposit, 'deposit')
    }
    await page.goto('/admin/transactions')
    await page.getByRole('button', { name: 'Pending', exact: true }).click()
    return page.getByTestId(/^approve-transaction-/)
  }

  for (const [what, behind] of [
    ['the request that moves up', 3],
    ['the one that lay behind the dialog', 4],
  ] as const) {
    test(`a second tap at "Approve" decides on no other request: not on ${what}`, async ({ page, platform, signInStaff }) => {
      await signInStaff()
      const approvals = await openDeposits(page, platform)
      // Another sum than the one asked for is asked about.
      await page.getByTestId(/^approved-amount-/).nth(3).fill('300')
      const question = page.getByRole('alertdialog')
      const confirm = question.getByRole('button', { name: 'Approve' })
      await approvals.nth(3).tap()
      await confirm.click({ trial: true })
      const answer = await middleOf(confirm)
      await question.getByRole('button', { name: 'Cancel' }).tap()
      await expect(question).toHaveCount(0)
      const both = await bringUnder(page, answer, approvals.nth(behind))

      await approvals.nth(3).dispatchEvent('click')
      await confirm.click({ trial: true })
      await tapTwice(page, both, question)
      const decisions = platform.requests.of('POST', '/api/admin/transactions/*')
      expect(decisions.map(({ body }) => body)).toMatchObject([{ approvedAmount: 300 }])
    })
  }

  test('a second tap at the "Close" of a message approves no deposit', async ({ page, platform, signInStaff }) => {
    await signInStaff()
    const approvals = await openDeposits(page, platform)
    await approvals.first().tap()
    const close = page.locator('[data-toasts]').getByRole('button', { name: 'Close' })
    await close.click({ trial: true })
    await tapTwice(page, await bringUnder(page, await middleOf(close), approvals.nth(3)), close)
    expect(platform.requests.of('POST', '/api/admin/transactions/*')).toHaveLength(1)
  })

  test('a double tap beside an open panel closes it and does nothing else', async ({ page, platform, signIn }) => {
    platform.challenges.keepStrangersAway()
    await signIn()
    await page.goto('/challenges')
    await page.getByTestId('tab-available').click()
    const join = page.getByTestId('button-join-c-open-tarneeb')
    await join.click({ trial: true })
    const { x, y } = await bringUnder(page, { x: 300, y: 700 }, join)
    await page.getByTestId('button-notification-bell').tap()
    const panel = page.getByRole('dialog')
    await panel.click({ trial: true })
    await page.touchscreen.tap(x, y)
    await page.waitForTimeout(300)
    await page.touchscreen.tap(x, y)
    await expect(panel).toHaveCount(0)
    await page.waitForTimeout(300)
    expect(platform.requests.of('POST', '/api/challenges/*')).toEqual([])
  })

  test('a second tap at "Convert Now" joins no match', async ({ page, platform, signIn }) => {
    platform.challenges.keepStrangersAway()
    platform.ledger.move('u-101', -25_000, { type: 'stake', reference: 'x', account: 'coins' })
    await signIn()
    await page.goto('/challenges')
    await page.getByTestId('tab-available').click()
    const join = page.getByTestId('button-join-c-open-chess-coins')
    const convert = page.getByTestId('button-popup-quick-convert')
    await join.tap()
    await convert.click({ trial: true })
    const answer = await middleOf(convert)
    await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).tap()
    await expect(convert).toHaveCount(0)
    const both = await bringUnder(page, answer, page.getByTestId('button-join-c-open-tarneeb'))

    await join.dispatchEvent('click')
    await convert.click({ trial: true })
    await tapTwice(page, both, convert)
    const joined = platform.requests.of('POST', '/api/challenges/*').map(({ path }) => path)
    expect(joined.filter((path) => path.includes('tarneeb'))).toEqual([])
    expect(platform.requests.of('POST', '/api/project-currency/convert')).toHaveLength(1)
  })
})
