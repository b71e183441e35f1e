import type { Page } from '@playwright/test'
import { sendAs } from '../platform/send-as'
import { paymentMethodsOf } from '../platform/wallet/payment-methods'
import { expect, test } from './fixtures'

const press = (page: Page, testId: string) => page.getByTestId(testId).click()
const close = (page: Page) => page.keyboard.press('Escape')

interface MoneyForm {
  name: string
  address: string
  open: (page: Page) => Promise<void>
  /** After a reload, by itself. */
  isOpenAgain?: boolean
  /** The field beside the sum, and what is chosen in it. */
  choice: string
  option: string
  sum: string
  leave?: (page: Page) => Promise<void>
  /** What the choice is read from. */
  read: string
  isStaffs?: boolean
}

const forms: MoneyForm[] = [
  {
    name: 'a freeze request',
    address: '/p2p/settings',
    open: (page) => page.getByRole('tab', { name: 'Freeze Program' }).click(),
    choice: 'select-freeze-currency-user',
    option: 'EGP',
    sum: 'input-freeze-request-amount',
    leave: (page) => page.getByRole('tab', { name: 'General' }).click(),
    read: '/api/p2p/freeze-program/options',
  },
  {
    name: 'a deposit',
    address: '/wallet',
    open: (page) => press(page, 'button-deposit'),
    isOpenAgain: true,
    choice: 'select-deposit-currency',
    option: 'EGP',
    sum: 'input-deposit-amount',
    read: '/api/transactions/deposit-config',
  },
  {
    name: 'a deposit in dollars',
    address: '/transactions',
    open: (page) => press(page, 'button-deposit'),
    isOpenAgain: true,
    choice: 'select-payment-method',
    option: 'Debit or credit card',
    sum: 'input-deposit-amount',
    read: '/api/payment-methods',
  },
  {
    name: 'a withdrawal in dollars',
    address: '/transactions',
    open: (page) => press(page, 'button-withdraw'),
    isOpenAgain: true,
    choice: 'select-withdraw-method',
    option: 'Nile Pay',
    sum: 'input-withdraw-amount',
    read: '/api/payment-methods',
  },
  {
    name: 'an offer',
    address: '/p2p',
    open: async (page) => {
      await press(page, 'tab-my-offers')
      await press(page, 'button-create-offer')
      await press(page, 'select-offer-type')
      await page.getByRole('option', { name: 'Buy' }).click()
    },
    choice: 'select-offer-currency',
    option: 'KWD',
    sum: 'input-offer-amount',
    read: '/api/p2p/offer-eligibility',
  },
  {
    name: 'an adjusted balance',
    address: '/admin/users',
    open: async (page) => {
      await press(page, 'button-user-actions-u-101')
      await page.getByRole('menuitem', { name: 'Adjust Balance' }).click()
    },
    choice: 'select-adjust-type',
    option: 'Subtract from Balance',
    sum: 'input-action-amount',
    read: '/api/admin/users',
    isStaffs: true,
  },
]

for (const { name, address, open, isOpenAgain = false, choice, option, sum, read, leave = close, isStaffs = false } of forms) {
  test(`${name} comes back with its choice beside the sum, or without the sum`, async ({ page, platform, signIn, signInStaff }) => {
    await (isStaffs ? signInStaff() : signIn())
    // One that the page doesn't know by itself.
    platform.world.settings.currencies.push({ ...platform.world.settings.currencies[0]!, code: 'KWD', rate: 0.31 })
    const chosen = page.getByTestId(choice)
    const ways: Record<string, () => Promise<unknown>> = {
      closed: () => leave(page),
      'another page': async () => {
        await leave(page)
        await page.goto(isStaffs ? '/admin/languages' : '/support')
        await page.goBack()
      },
      'a reload and a refused read': async () => {
        platform.fail(read, { status: 503, times: 1 })
        await page.reload()
      },
    }
    await page.goto(address)
    await open(page)
    for (const [way, go] of Object.entries(ways)) {
      await chosen.click()
      await page.getByRole('option', { name: option }).click()
      await page.getByTestId(sum).fill('50')
      await go()
      if (!(isOpenAgain && way.startsWith('a reload'))) await open(page)
      await expect(chosen).toBeVisible()
      await page.waitForLoadState('networkidle')
      const typed = await page.getByTestId(sum).inputValue()
      if (typed !== '') await expect(chosen, way).toContainText(option)
    }
  })
}

test('who pays in the bank’s app finds the deposit and the trade again, though the phone has reloaded the page', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn()
  await page.goto('/wallet')
  await press(page, 'button-deposit')
  await page.getByTestId('input-deposit-amount').fill('50')
  await press(page, 'button-method-bank')
  await page.getByLabel('Payment Reference / Receipt').fill('NP-77')
  // The account counts as read.
  await page.waitForTimeout(700)
  const bank = paymentMethodsOf(platform.world).find(({ type }) => type === 'bank_transfer')
  Object.assign(bank ?? {}, { instructions: 'Transfer to IBAN AE77.' })
  await page.reload()
  await expect(page.getByTestId('input-deposit-amount')).toHaveValue('50')
  await expect(page.getByTestId('deposit-instructions')).toContainText('AE77')
  await press(page, 'button-confirm-deposit')
  await expect(page.getByText('The account to pay into has changed')).toBeVisible()
  expect(platform.requests.of('POST', '/api/transactions/deposit')).toEqual([])

  // What is on its way during a reload is still asked for afterwards, and is the same deposit.
  await page.waitForTimeout(700)
  const held: Promise<unknown>[] = []
  await page.route('**/api/transactions/deposit', (route) => held.push(route.fetch()), { times: 1 })
  await press(page, 'button-confirm-deposit')
  await expect.poll(() => held.length).toBe(1)
  await Promise.all(held)
  await page.reload()
  await press(page, 'button-confirm-deposit')
  await expect(page.getByText('This payment was made already.')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)

  // Whoever reloads another page meanwhile has left it.
  await page.goto('/')
  await page.reload()
  await page.locator('a[href="/wallet"]:visible').first().click()
  await press(page, 'button-deposit')
  await expect(page.getByTestId('input-deposit-amount')).toHaveValue('')

  await page.goto('/p2p?trade=5e0c71d4-with-diego')
  await expect(page.getByTestId('badge-trade-room-status')).toBeVisible()
  await expect(page).toHaveURL('/p2p')
  await page.reload()
  await expect(page.getByTestId('badge-trade-room-status')).toBeVisible()
})

test('a payment that is answered as a reload begins isn’t offered again', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/wallet?modal=convert&amount=20')
  const before = platform.ledger.balanceOf('u-101')
  const answer = await hold(page, '/api/project-currency/convert')
  // The page itself takes a while to come.
  await page.route('**/wallet', (route) => setTimeout(() => void route.continue(), 600))
  const request = page.waitForRequest('**/api/project-currency/convert')
  await press(page, 'button-confirm-convert')
  await request
  await page.evaluate(() => void setTimeout(() => location.reload()))
  await page.waitForTimeout(200)
  answer()
  await expect.poll(() => platform.ledger.balanceOf('u-101')).toBe(before - 2000)
  await page.waitForTimeout(1000)
  await page.reload()
  await expect(page.getByTestId('button-convert-to-qdc')).toBeVisible()
  await page.waitForTimeout(700)
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('a withdrawal that is answered while nobody looks isn’t offered again after a reload', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/transactions')
  await press(page, 'button-withdraw')
  await press(page, 'select-withdraw-method')
  await page.getByRole('option', { name: 'Nile Pay' }).click()
  await page.getByTestId('input-payout-account').fill('01001234567')
  await page.getByTestId('input-withdraw-amount').fill('15')
  // Behind another tab browsers draw nothing, and no dialog finishes closing.
  await page.evaluate(() => void (window.requestAnimationFrame = () => 0))
  await press(page, 'button-submit-withdraw')
  await expect(page.getByText('Your withdrawal request has been submitted')).toBeVisible()
  await page.reload()
  await press(page, 'button-withdraw')
  await expect(page.getByTestId('input-withdraw-amount')).toHaveValue('')
})

test('a payment that was on its way isn’t offered again after another sign-in', async ({ page, platform, signIn, context }) => {
  await signIn()
  await page.goto('/wallet?modal=convert&amount=20')
  const answer = await hold(page, '/api/project-currency/convert')
  const request = page.waitForRequest('**/api/project-currency/convert')
  await press(page, 'button-confirm-convert')
  await request
  await page.goto('about:blank')
  answer()
  const { accountId, password } = platform.accounts.player
  const other = await context.newPage()
  await other.goto('/')
  await press(other, 'button-logout')
  await press(other, 'tab-account')
  await other.getByTestId('input-account-id').fill(accountId)
  await other.getByTestId('input-account-password').fill(password)
  await press(other, 'button-account-login')
  await expect(other.getByTestId('button-logout')).toBeVisible()
  await page.goBack()
  await expect(page.getByTestId('button-convert-to-qdc')).toBeVisible()
  await page.waitForTimeout(700)
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

/** Holds back what is sent there, until the answered function is called. */
async function hold(page: Page, path: string): Promise<() => void> {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(`**${path}*`, async (route) => {
    if (route.request().method() === 'POST') await released
    await route.continue()
  })
  return release
}

interface Conversation {
  name: string
  open: (page: Page, ticket: string) => Promise<void>
  field: string
  /** Where its lines are sent. */
  path: string
  isStaffs?: boolean
}

const conversations: Conversation[] = [
  {
    name: 'support',
    open: async (page) => {
      await page.goto('/')
      await press(page, 'button-support-chat')
    },
    field: 'input-support-message',
    path: '/api/support-chat/messages',
  },
  {
    name: 'staff’s replies',
    open: async (page, ticket) => void (await page.goto(`/admin/chat-management?tab=support&ticket=${ticket}`)),
    field: 'input-reply',
    path: '/api/admin/support-chat/tickets/*',
    isStaffs: true,
  },
  {
    name: 'a trade',
    open: async (page) => {
      await page.goto('/p2p')
      await press(page, 'tab-my-trades')
      await press(page, 'button-open-trade-room-5e0c71d4-with-diego')
    },
    field: 'input-trade-room-message',
    path: '/api/p2p/trades/*',
  },
  {
    name: 'a complaint',
    open: async (page) => {
      await page.goto('/complaints')
      await press(page, 'row-complaint-complaint-progress')
    },
    field: 'input-message',
    path: '/api/complaints/*',
  },
]

for (const { name, open, field, path, isStaffs = false } of conversations) {
  test(`lines of ${name} go out one after the other, and come back in front of what was typed since`, async ({
    page,
    platform,
    signIn,
    signInStaff,
  }) => {
    const { id } = (await sendAs(platform, 'player', 'GET', '/api/support-chat/ticket')).body
    await (isStaffs ? signInStaff() : signIn())
    await open(page, id)
    const line = page.getByTestId(field)
    const say = async (text: string) => {
      await line.pressSequentially(text)
      await line.press('Enter')
      await expect(line).toHaveValue('')
    }
    const sent = () =>
      platform.requests.of('POST', path).map(({ body }) => {
        const { content, message } = body as Record<string, unknown>
        return content ?? message
      })

    const answer = await hold(page, path)
    for (const text of ['ok', 'ok', 'and this']) await say(text)
    await line.pressSequentially('Half a li')
    answer()
    await expect.poll(sent).toEqual(['ok', 'ok', 'and this'])
    await expect(line).toHaveValue('Half a li')

    await line.fill('')
    const refuse = await hold(page, path)
    platform.fail(path, { method: 'POST', status: 400, body: { error: 'Please wait a minute.' }, times: 1 })
    for (const text of ['One', 'Two']) await say(text)
    await line.pressSequentially('Three')
    refuse()
    await expect(page.getByText('Please wait a minute.').first()).toBeVisible()
    await expect(line).toHaveValue('One\nTwo\nThree')

    await line.fill('')
    await hold(page, path)
    await say('Four')
    await line.pressSequentially('Five')
    await open(page, id)
    await expect(line, 'after a reload').toHaveValue('Four\nFive')
  })
}

test('a second banned word is sent like the first; a refused one is named', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/chat-management')
  await press(page, 'tab-filter')
  const word = page.getByTestId('input-banned-word')
  const words = '/api/admin/chat/banned-words'
  const answer = await hold(page, words)
  platform.fail(words, { method: 'POST', status: 500, times: 1 })
  for (const text of ['spam', 'bot']) {
    await word.pressSequentially(text)
    await word.press('Enter')
  }
  await word.pressSequentially('wor')
  answer()
  await expect(page.getByText('لم تُضف الكلمة: spam')).toBeVisible()
  await expect(page.getByRole('button', { name: 'حذف bot' })).toBeVisible()
  await expect(word).toHaveValue('wor')
})

test('drafts of older releases open, but for a sum without its currency', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/support')
  const owner = await page.evaluate(async () => {
    const answer = await fetch('/api/auth/me', { headers: { Authorization: `Bearer ${localStorage.getItem('qtm_token')}` } })
    const { id, user } = await answer.json()
    return id ?? user.id
  })
  await page.evaluate((id) => {
    const drafts = {
      offer: { amount: '12' },
      'support message': 'A text from before',
      dispute: { step: 1, trade: null, reason: 'payment_not_received', details: 'I have paid', isTrue: false },
      'freeze request': { amount: '500', payerName: 'Omar', paymentReference: '', requestNote: '' },
    }
    sessionStorage.setItem('jebo_drafts', JSON.stringify({ owner: id, drafts }))
  }, owner)
  await page.goto('/p2p')
  await press(page, 'tab-my-offers')
  await press(page, 'button-create-offer')
  await expect(page.getByTestId('input-offer-amount')).toHaveValue('12')
  await close(page)
  await press(page, 'button-support-chat')
  await expect(page.getByTestId('input-support-message')).toHaveValue('')

  await page.goto('/p2p')
  await press(page, 'tab-disputes')
  await expect(page.getByTestId('button-file-dispute')).toBeVisible()
  await page.goto('/p2p/settings')
  await page.getByRole('tab', { name: 'Freeze Program' }).click()
  await expect(page.getByTestId('input-freeze-request-payer-name')).toHaveValue('Omar')
  await expect(page.getByTestId('input-freeze-request-amount')).toHaveValue('')
})
