import type { Locator, Page } from '@playwright/test'
import { challengeSettingsOf } from '../platform/challenges/challenge-settings'
import { tournamentsOf } from '../platform/competition/tournaments'
import { giftsOf } from '../platform/gifts/gifts'
import type { Platform } from '../platform/start'
import { moneyRequestsOf } from '../platform/wallet/money-requests'
import { connected, expect, test } from './fixtures'

const OMAR = 'u-101'

interface Promised {
  name: string
  /** Opens the page and fills its form in; answers the button that pays. */
  open: (page: Page, platform: Platform) => Promise<Locator>
  /** What the page says before staff save other terms, and afterwards. */
  figures: [before: string, after: string]
  save: (platform: Platform) => void
  told: string
  /** Where the press sends its wish. */
  path: RegExp
  /** What the press at the second figure takes, in cents: of dollars and of coins. */
  takes: [dollars: number, coins: number]
  /** What staff are then asked to approve. */
  books?: number
}

const setRate = ({ settings }: Platform['world'], code: string, rate: number) =>
  Object.assign(settings.currencies.find((currency) => currency.code === code) ?? {}, { rate })

const createForm = async (page: Page, game: string) => {
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  await page.getByTestId(`button-game-${game}`).click()
  return page.getByTestId('button-submit-challenge')
}

const promises: Promised[] = [
  {
    name: 'the fee of a match against the agent',
    open: async (page, { world }) => {
      Object.assign(challengeSettingsOf(world).solo, { mode: 'friendly_fixed_fee', fixedFee: '2.50' })
      const button = await createForm(page, 'domino')
      await page.getByRole('radio', { name: 'ZEP9' }).check()
      return button
    },
    figures: ['A fee of 2.50 QDC', 'A fee of 25.00 QDC'],
    save: ({ world }) => Object.assign(challengeSettingsOf(world).solo, { fixedFee: '25.00' }),
    told: 'What this match costs or pays has changed',
    path: /\/api\/challenges$/,
    takes: [0, 2500],
  },
  {
    name: 'the commission of a new match',
    open: async (page) => {
      const button = await createForm(page, 'backgammon')
      await page.getByTestId('input-stake-amount').fill('10')
      return button
    },
    figures: ['Win 19.00 QDC incl. stake', 'Win 12.00 QDC incl. stake'],
    save: ({ world }) => Object.assign(challengeSettingsOf(world).games.get('backgammon') ?? {}, { commissionPercent: '40' }),
    told: 'What this match costs or pays has changed',
    path: /\/api\/challenges$/,
    takes: [0, 1000],
  },
  {
    name: 'the odds of a bet',
    open: async (page, { world, challenges }) => {
      Object.assign(challengeSettingsOf(world).supports.get('chess') ?? {}, { instantMatchOdds: '3.00' })
      const id = challenges.start({ players: ['yasmine_farouk', 'huda_kassem'], stake: 10, currency: 'usd' })
      await page.goto(`/challenge/${id}/watch`)
      await page.getByTestId('button-support-player1').click()
      await page.getByTestId('quick-amount-25').click()
      return page.getByTestId('button-add-support')
    },
    figures: ['$25.00 × 3.00 = $75.00', '$25.00 × 1.10 = $27.50'],
    save: ({ world }) => Object.assign(challengeSettingsOf(world).supports.get('chess') ?? {}, { instantMatchOdds: '1.10' }),
    told: 'The odds have changed',
    path: /\/support$/,
    takes: [2500, 0],
  },
  {
    name: 'the rate of a deposit',
    open: async (page) => {
      await page.goto('/wallet?modal=deposit')
      await page.getByTestId('select-deposit-currency').click()
      await page.getByTestId('select-option-GBP').click()
      await page.getByTestId('input-deposit-amount').fill('79')
      await page.getByTestId('button-method-bank').click()
      await page.getByLabel('Payment Reference / Receipt').fill('NP-77')
      return page.getByTestId('button-confirm-deposit')
    },
    figures: ['79.00 GBP ≈ $100.00', '79.00 GBP ≈ $50.00'],
    save: ({ world }) => setRate(world, 'GBP', 1.58),
    told: 'The rate has changed',
    path: /\/deposit$/,
    takes: [0, 0],
    books: 5000,
  },
  {
    name: 'the rate of a withdrawal',
    open: async (page, { world }) => {
      Object.assign(world.users.get(OMAR) ?? {}, { balanceCurrency: 'EGP' })
      await page.goto('/wallet')
      await page.getByTestId('button-withdraw').click()
      await page.getByTestId('input-withdraw-amount').fill('500')
      await page.getByRole('button', { name: 'USDT (TRC20)' }).click()
      await page.getByLabel('Your account or wallet number').fill('TXk9vWq3')
      return page.getByTestId('button-confirm-withdraw')
    },
    figures: ['From your balance$10.29 USD', 'From your balance$10.00 USD'],
    save: ({ world }) => setRate(world, 'EGP', 50),
    told: 'The rate has changed',
    path: /\/withdraw$/,
    takes: [1000, 0],
    books: 1000,
  },
  {
    name: 'the price of a gift',
    open: async (page, { world }) => {
      const [rose] = giftsOf(world).catalogue
      await page.goto('/challenges')
      await page.getByTestId('button-gift-shop').click()
      return page.getByTestId(`button-buy-${rose?.id}`)
    },
    figures: ['1.00', '90.00'],
    save: ({ world }) => Object.assign(giftsOf(world).catalogue[0] ?? {}, { price: '90.00' }),
    told: 'The price has changed',
    path: /\/gifts\/purchase$/,
    takes: [0, 9000],
  },
  {
    name: 'the entry of a tournament',
    open: async (page) => {
      await page.goto('/tournaments/t-tarneeb')
      return page.getByRole('button', { name: 'Register' })
    },
    figures: ['Entry fee: $2.50', 'Entry fee: $40.00'],
    save: ({ world }) => Object.assign(tournamentsOf(world).get('t-tarneeb') ?? {}, { entryFee: 4000 }),
    told: 'The price has changed',
    path: /\/register$/,
    takes: [4000, 0],
  },
]

for (const { name, open, figures, save, told, path, takes, books } of promises) {
  test(`staff change ${name} under an open form: it is paid as it was read, or not at all`, async ({ page, platform, signIn }) => {
    platform.challenges.keepStrangersAway()
    await signIn()
    const button = await open(page, platform)
    const balances = () => [platform.ledger.balanceOf(OMAR), platform.ledger.balanceOf(OMAR, 'coins')] as const
    const [dollars, coins] = balances()
    const sent = () => platform.requests.all.filter(({ method, path: asked }) => method === 'POST' && path.test(asked)).length

    await expect(page.locator('body')).toContainText(figures[0])
    save(platform)
    await button.click()
    await expect(page.getByText(told).first()).toBeVisible()
    expect([sent(), ...balances()]).toEqual([0, dollars, coins])

    await expect(page.locator('body')).toContainText(figures[1])
    // Whoever presses before the new figure can have been read is asked to look again.
    await expect(async () => {
      if (sent() === 0) await button.dispatchEvent('click')
      expect(sent()).toBe(1)
    }).toPass()
    await expect.poll(balances).toEqual([dollars - takes[0], coins - takes[1]])
    if (books) expect([...moneyRequestsOf(platform.world).values()].at(-1)?.cents).toBe(books)
  })
}

const setCommission = ({ world }: Platform, percent: string) =>
  Object.assign(challengeSettingsOf(world).games.get('chess') ?? {}, { commissionPercent: percent })

test('a match pays what its card has promised, whatever staff save before and after somebody joins', async ({
  page,
  platform,
  signIn,
}) => {
  platform.challenges.keepStrangersAway()
  const id = platform.challenges.start({ players: ['yasmine_farouk'], seats: 2, stake: 10, currency: 'usd' })
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('tab-available').click()
  await expect(page.getByTestId(`card-challenge-${id}`)).toContainText('Win $19.00 incl. stake, $13.30 if the opponent resigns')
  setCommission(platform, '40')
  await page.getByTestId(`button-join-${id}`).click()
  await expect(page).toHaveURL(`/challenge/${id}/play`)
  const before = platform.ledger.balanceOf(OMAR)
  platform.matches.play(id, 'omar_nasser', platform.challenges.bringToLastMove(id, 'omar_nasser'))
  expect(platform.ledger.balanceOf(OMAR)).toBe(before + 1900)
  await expect(page.getByTestId('match-result')).toContainText('19.00')
})

test('where a server settles by its newest terms, joining rests on them', async ({ page, platform, signIn }) => {
  platform.challenges.keepStrangersAway()
  const id = platform.challenges.start({ players: ['yasmine_farouk'], seats: 2, stake: 10, currency: 'usd' })
  await page.route('**/api/challenges/available', async (route) => {
    const listed: object[] = await (await route.fetch()).json()
    await route.fulfill({ json: listed.map((challenge) => ({ ...challenge, commissionPercent: undefined })) })
  })
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('tab-available').click()
  const card = page.getByTestId(`card-challenge-${id}`)
  await expect(card).toContainText('Win $19.00')
  setCommission(platform, '40')
  await page.getByTestId(`button-join-${id}`).click()
  await expect(page.getByText('What this match costs or pays has changed').first()).toBeVisible()
  await expect(card).toContainText('Win $12.00')
  expect(platform.requests.of('POST', `/api/challenges/${id}/join`)).toEqual([])
})

test('a gift in a match goes out at the price that was read', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ players: ['huda_kassem', 'yasmine_farouk'] })
  await signIn()
  await page.goto(`/challenge/${id}/watch`)
  await page.getByRole('button', { name: 'Send a Gift' }).click()
  const picker = page.getByTestId('gift-picker')
  await picker.getByTestId(`gift-recipient-${platform.world.idOf('huda_kassem')}`).click()
  await picker.getByText('Coffee').click()
  const send = picker.getByTestId('button-send-gift-fullscreen')
  await expect(send).toContainText('10.00')
  Object.assign(giftsOf(platform.world).catalogue.find(({ name }) => name === 'Coffee') ?? {}, { price: '30.00' })
  const before = platform.ledger.balanceOf(OMAR, 'coins')
  await send.click()
  await expect(page.getByText('The price has changed').first()).toBeVisible()
  await expect(send).toContainText('30.00')
  expect(platform.ledger.balanceOf(OMAR, 'coins')).toBe(before)
  await expect(async () => {
    if (platform.ledger.balanceOf(OMAR, 'coins') === before) await send.dispatchEvent('click')
    expect(platform.ledger.balanceOf(OMAR, 'coins')).toBe(before - 3000)
  }).toPass()
  await expect(picker).toHaveCount(0)
})

test('the notice of changed settings reaches an open form', async ({ page, platform, signIn }) => {
  await signIn()
  await createForm(page, 'chess')
  await page.getByTestId('input-stake-amount').fill('10')
  await expect(page.getByRole('dialog')).toContainText('Win 19.00 QDC')
  await connected(platform)
  setCommission(platform, '40')
  platform.push('omar_nasser', { type: 'system_event', event: { type: 'game_config_changed' } })
  await expect(page.getByRole('dialog')).toContainText('Win 12.00 QDC')
})

test('terms that cannot be read again keep the press back', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/tournaments/t-tarneeb')
  const register = page.getByRole('button', { name: 'Register' })
  await expect(register).toBeVisible()
  const repair = platform.fail('/api/tournaments/t-tarneeb', { method: 'GET', status: 503 })
  await register.click()
  await expect(page.getByText('No answer came, and nothing was sent.')).toBeVisible()
  expect(platform.requests.of('POST', '/api/tournaments/t-tarneeb/register')).toEqual([])
  repair()
  await register.click()
  await expect(page.getByText('Registered!')).toBeVisible()
})
