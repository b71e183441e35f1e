import type { Locator, Page } from '@playwright/test'
import { challengeSettingsOf } from '../platform/challenges/challenge-settings'
import { tournamentsOf } from '../platform/competition/tournaments'
import { giftsOf } from '../platform/gifts/gifts'
import { sendAs } from '../platform/send-as'
import type { Platform } from '../platform/start'
import { tradingOf } from '../platform/trading/trading'
import { coinsOf } from '../platform/wallet/coins'
import { moneyRequestsOf } from '../platform/wallet/money-requests'
import { paymentMethodsOf } from '../platform/wallet/payment-methods'
import { connected, expect, test } from './fixtures'

const OMAR = 'u-101'

/** In dollars and coins. `asked` is what staff are to approve. */
type Money = Partial<Record<'dollars' | 'coins' | 'asked', number>>

interface Press {
  name: string
  /** Pressed in the console, for the same player. */
  byStaff?: true
  /** What it rests on: each of them is refused once as the page opens. */
  reads: string[]
  /** Opens the page and fills its form in; answers the button that moves money. */
  open: (page: Page, platform: Platform) => Promise<Locator>
  /** What one press moves on the player's account. */
  moves: Money
  /** Every press counts, also the second of a double one. */
  countsEach?: true
  /** Staff save other terms under the open form. */
  change?: {
    save: (platform: Platform) => void
    /** What the page says before and afterwards. */
    figures: [before: string, after: string]
    told: string
    moves: Money
  }
}

const setRate = ({ settings }: Platform['world'], code: string, rate: number) =>
  Object.assign(settings.currencies.find((currency) => currency.code === code) ?? {}, { rate })
const setPrice = ({ world }: Platform, gift: string, price: string) =>
  Object.assign(giftsOf(world).catalogue.find(({ id }) => id === gift) ?? {}, { price })

const createForm = async (page: Page, game: string) => {
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  await page.getByTestId(`button-game-${game}`).click()
  await page.getByTestId('input-stake-amount').fill('10')
  return page.getByTestId('button-submit-challenge')
}

const decide = async (page: Page, entry: string) => {
  await page.goto('/admin/users')
  await page.getByTestId(`button-user-actions-${OMAR}`).click()
  await page.getByRole('menuitem', { name: entry }).click()
  await page.getByTestId('input-action-amount').fill('12.5')
  await page.getByTestId('input-action-reason').fill('Lost prize')
  return page.getByTestId('button-confirm-action')
}

const newTerms = 'What this match costs or pays has changed'

/** Staff replace where a deposit is paid to. */
const newAccount = {
  save: ({ world }: Platform) =>
    Object.assign(paymentMethodsOf(world).find(({ id }) => id === 'pm-gulf-bank') ?? {}, { instructions: 'Transfer to IBAN AE77.' }),
  figures: ['IBAN AE00 5550', 'IBAN AE77'] satisfies [string, string],
  told: 'The account to pay into has changed',
}

const presses: Press[] = [
  {
    name: 'a match against the agent',
    reads: ['/api/challenges/zep9-solo-config'],
    open: async (page, { world }) => {
      Object.assign(challengeSettingsOf(world).solo, { mode: 'friendly_fixed_fee', fixedFee: '2.50' })
      const button = await createForm(page, 'domino')
      await page.getByRole('radio', { name: 'ZEP9' }).check()
      return button
    },
    moves: { coins: -2.5 },
    change: {
      save: ({ world }) => Object.assign(challengeSettingsOf(world).solo, { fixedFee: '25.00' }),
      figures: ['A fee of 2.50 QDC', 'A fee of 25.00 QDC'],
      told: newTerms,
      moves: { coins: -25 },
    },
  },
  {
    name: 'a new match',
    reads: ['/api/project-currency/wallet', '/api/challenge-config/backgammon'],
    open: (page) => createForm(page, 'backgammon'),
    moves: { coins: -10 },
    change: {
      save: ({ world }) => Object.assign(challengeSettingsOf(world).games.get('backgammon') ?? {}, { commissionPercent: '40' }),
      figures: ['Win 19.00 QDC incl. stake', 'Win 12.00 QDC incl. stake'],
      told: newTerms,
      moves: { coins: -10 },
    },
  },
  {
    name: 'a quick match',
    reads: ['/api/project-currency/play-gift-policy', '/api/challenges/available'],
    open: async (page) => {
      await page.goto('/lobby')
      await page.getByTestId('button-quickmatch-domino').click()
      return page.getByTestId('button-start-quickmatch')
    },
    moves: { dollars: -50 },
    change: {
      save: ({ world }) => Object.assign(coinsOf(world), { isOnlyForPlay: true }),
      figures: ['or lose $50.00', 'or lose 50.00 QDC'],
      told: newTerms,
      moves: { coins: -50 },
    },
  },
  {
    name: 'joining a match',
    reads: ['/api/challenges/available'],
    open: async (page) => {
      await page.goto('/challenges')
      await page.getByTestId('tab-available').click()
      return page.getByTestId('button-join-c-open-chess')
    },
    moves: { dollars: -5 },
  },
  {
    name: 'leaving a match',
    reads: ['/api/challenges/my'],
    open: async (page) => {
      await page.goto('/challenges')
      await page.getByTestId('tab-my-challenges').click()
      await page.getByTestId('button-withdraw-c-waiting').click()
      return page.getByTestId('button-confirm-withdraw-challenge')
    },
    moves: { coins: 20 },
  },
  {
    name: 'a bet on a player',
    reads: ['/api/challenges/c-watch/odds'],
    open: async (page, { world }) => {
      Object.assign(challengeSettingsOf(world).supports.get('chess') ?? {}, { instantMatchOdds: '3.00' })
      await page.goto('/challenge/c-watch/watch')
      await page.getByTestId('button-support-player1').click()
      await page.getByTestId('quick-amount-25').click()
      return page.getByTestId('button-add-support')
    },
    moves: { dollars: -25 },
    change: {
      save: ({ world }) => Object.assign(challengeSettingsOf(world).supports.get('chess') ?? {}, { instantMatchOdds: '1.10' }),
      figures: ['$25.00 × 3.00 = $75.00', '$25.00 × 1.10 = $27.50'],
      told: 'The odds have changed',
      moves: { dollars: -25 },
    },
  },
  {
    name: "a hosted game's bet",
    reads: ['/api/external-games/kit-workshop/start'],
    open: async (page) => {
      await page.goto('/play/kit-workshop')
      await page.frameLocator('main iframe').getByRole('button', { name: 'debit' }).click()
      return page.getByRole('button', { name: 'Bet $10.00' })
    },
    moves: { dollars: -10 },
  },
  {
    name: 'a deposit',
    reads: ['/api/transactions/deposit-config', '/api/payment-methods'],
    open: async (page) => {
      await page.goto('/wallet?modal=deposit')
      await page.getByTestId('select-deposit-currency').click()
      await page.getByTestId('select-option-GBP').click()
      await page.getByTestId('input-deposit-amount').fill('79')
      await page.getByTestId('button-method-bank').click()
      await page.getByLabel('Payment Reference / Receipt').fill('NP-77')
      return page.getByTestId('button-confirm-deposit')
    },
    moves: { asked: 100 },
    change: {
      save: ({ world }) => setRate(world, 'GBP', 1.58),
      figures: ['79.00 GBP ≈ $100.00', '79.00 GBP ≈ $50.00'],
      told: 'The rate has changed',
      moves: { asked: 50 },
    },
  },
  {
    name: 'a withdrawal',
    reads: ['/api/transactions/deposit-config', '/api/payment-methods'],
    open: async (page, { world }) => {
      Object.assign(world.users.get(OMAR) ?? {}, { balanceCurrency: 'EGP' })
      await page.goto('/wallet')
      await page.getByTestId('button-withdraw').click()
      await page.getByTestId('input-withdraw-amount').fill('500')
      await page.getByRole('button', { name: 'USDT (TRC20)' }).click()
      await page.getByLabel('Your account or wallet number').fill('TXk9vWq3')
      return page.getByTestId('button-confirm-withdraw')
    },
    moves: { dollars: -10.29, asked: 10.29 },
    change: {
      save: ({ world }) => setRate(world, 'EGP', 50),
      figures: ['From your balance$10.29 USD', 'From your balance$10.00 USD'],
      told: 'The rate has changed',
      moves: { dollars: -10, asked: 10 },
    },
  },
  {
    name: 'a conversion',
    reads: ['/api/project-currency/settings', '/api/project-currency/wallet'],
    open: async (page) => {
      await page.goto('/wallet?modal=convert')
      await page.getByTestId('input-convert-amount').fill('20')
      return page.getByTestId('button-confirm-convert')
    },
    moves: { dollars: -20, coins: 196 },
    change: {
      save: ({ world }) => Object.assign(coinsOf(world).settings, { exchangeRate: '4.00' }),
      figures: ['You receive:196.00', 'You receive:78.40'],
      told: 'The rate has changed',
      moves: { dollars: -20, coins: 78.4 },
    },
  },
  {
    name: 'a trade',
    reads: ['/api/p2p/offers', '/api/transactions/deposit-config'],
    open: async (page, { world }) => {
      tradingOf(world).isLively = false
      await page.goto('/p2p')
      await page.getByTestId('button-trade-o-5').click()
      return page.getByTestId('button-confirm-create-trade')
    },
    moves: { dollars: -10 },
    change: {
      save: ({ world }) => setRate(world, 'USDT', 0.8),
      figures: ['Balance afterwards238.50 USD', 'Balance afterwards236.00 USD'],
      told: 'The rate has changed',
      moves: { dollars: -12.5 },
    },
  },
  {
    name: 'a gift for the own shelf',
    reads: ['/api/gifts', '/api/project-currency/wallet'],
    open: async (page) => {
      await page.goto('/challenges')
      await page.getByTestId('button-gift-shop').click()
      return page.getByTestId('button-buy-rose')
    },
    moves: { coins: -1 },
    countsEach: true,
    change: {
      save: (platform) => setPrice(platform, 'rose', '30.00'),
      figures: ['Rose1 coin1.00', 'Rose1 coin30.00'],
      told: 'The price has changed',
      moves: { coins: -30 },
    },
  },
  {
    name: 'a gift in a match',
    reads: ['/api/gifts'],
    open: async (page, { world }) => {
      await page.goto('/challenge/c-watch/watch')
      await page.getByRole('button', { name: 'Send a Gift' }).click()
      const picker = page.getByTestId('gift-picker')
      await picker.getByTestId('gift-recipient-u-202').click()
      await picker.getByTestId(`gift-${giftsOf(world).catalogue.find(({ name }) => name === 'Coffee')?.id}`).click()
      return picker.getByTestId('button-send-gift-fullscreen')
    },
    moves: { coins: -10 },
    change: {
      save: (platform) => setPrice(platform, 'doughnut', '30.00'),
      figures: ['Send Coffee10.00 QDC', 'Send Coffee30.00 QDC'],
      told: 'The price has changed',
      moves: { coins: -30 },
    },
  },
  {
    name: 'the entry of a tournament',
    reads: ['/api/tournaments/t-tarneeb'],
    open: async (page) => {
      await page.goto('/tournaments/t-tarneeb')
      return page.getByRole('button', { name: 'Register' })
    },
    moves: { dollars: -2.5 },
    change: {
      save: ({ world }) => Object.assign(tournamentsOf(world).get('t-tarneeb') ?? {}, { entryFee: 4000 }),
      figures: ['Entry fee: $2.50', 'Entry fee: $40.00'],
      told: 'The price has changed',
      moves: { dollars: -40 },
    },
  },
  {
    name: 'an approved deposit',
    byStaff: true,
    reads: ['/api/admin/transactions'],
    open: async (page) => {
      await page.goto('/admin/transactions')
      return page.getByTestId('approve-transaction-tx-1')
    },
    moves: { dollars: 40 },
  },
  {
    name: 'a rejected withdrawal',
    byStaff: true,
    reads: ['/api/admin/transactions'],
    open: async (page, platform) => {
      const wish = { amount: 20, paymentMethodId: 'pm-usdt', walletNumber: 'TXk9vWq3' }
      const { body } = await sendAs(platform, 'player', 'POST', '/api/transactions/withdraw', wish, 'withdraw')
      await page.goto('/admin/transactions')
      await page.getByTestId(`admin-note-${body.id}`).fill('Unclear origin')
      return page.getByTestId(`reject-transaction-${body.id}`)
    },
    moves: { dollars: 20 },
  },
  {
    name: 'an approved conversion',
    byStaff: true,
    reads: ['/api/admin/project-currency/*'],
    open: async (page, platform) => {
      coinsOf(platform.world).settings.approvalMode = 'manual'
      const { body } = await sendAs(platform, 'player', 'POST', '/api/project-currency/convert', { amount: 20 }, 'convert')
      await page.goto('/admin/currency')
      await page.getByTestId('tab-pending-conversions').click()
      return page.getByTestId(`button-approve-${body.id}`)
    },
    moves: { coins: 196 },
  },
  {
    name: 'an adjusted balance',
    byStaff: true,
    reads: ['/api/admin/users'],
    open: (page) => decide(page, 'Adjust Balance'),
    moves: { dollars: 12.5 },
  },
  {
    name: 'a reward',
    byStaff: true,
    reads: ['/api/admin/users'],
    open: (page) => decide(page, 'Send Reward'),
    moves: { dollars: 12.5 },
  },
  {
    name: 'a deposit into an account',
    reads: ['/api/payment-methods'],
    open: async (page) => {
      await page.goto('/wallet?modal=deposit&amount=50')
      await page.getByTestId('button-method-bank').click()
      await page.getByLabel('Payment Reference / Receipt').fill('NP-78')
      return page.getByTestId('button-confirm-deposit')
    },
    moves: { asked: 50 },
    change: { ...newAccount, moves: { asked: 50 } },
  },
  {
    name: 'a deposit in steps',
    reads: ['/api/payment-methods'],
    open: async (page) => {
      await page.goto('/transactions')
      await page.getByTestId('button-deposit').click()
      await page.getByTestId('select-payment-method').click()
      await page.getByRole('option', { name: 'Gulf Commercial Bank' }).click()
      await page.getByTestId('input-deposit-amount').fill('50')
      await page.getByTestId('button-next-step').click()
      await page.getByTestId('input-payment-reference').fill('NP-79')
      return page.getByTestId('button-submit-deposit')
    },
    moves: { asked: 50 },
    change: { ...newAccount, moves: { asked: 50 } },
  },
  {
    name: 'a withdrawal in dollars',
    reads: ['/api/payment-methods', '/api/p2p/wallet-balances'],
    open: async (page) => {
      await page.goto('/transactions')
      await page.getByTestId('button-withdraw').click()
      await page.getByTestId('select-withdraw-method').click()
      await page.getByRole('option', { name: 'USDT (TRC20)' }).click()
      await page.getByLabel('Your account or wallet number').fill('TXk9vWq3')
      await page.getByTestId('input-withdraw-amount').fill('20')
      return page.getByTestId('button-submit-withdraw')
    },
    moves: { dollars: -20, asked: 20 },
  },
  {
    name: 'a cancelled sale',
    reads: ['/api/p2p/my-trades'],
    open: async (page, platform) => {
      const trading = tradingOf(platform.world)
      trading.isLively = false
      const wish = { offerId: 'o-7', amount: '20', paymentMethod: 'Nile Pay' }
      const { body } = await sendAs(platform, 'second', 'POST', '/api/p2p/trades', wish, 'p2p_trade_create')
      // The buyer's time is over.
      Object.assign(trading.trades.get(body.id) ?? {}, { expiresAt: undefined })
      await page.goto(`/p2p?trade=${body.id}`)
      await page.getByTestId('button-trade-action-cancel').click()
      return page.getByTestId('button-confirm-escrow')
    },
    moves: { dollars: 20 },
  },
  {
    name: "a dispute's ruling",
    byStaff: true,
    reads: ['/api/admin/p2p/disputes'],
    open: async (page) => {
      await page.goto('/admin/disputes')
      await page.getByTestId('button-view-dispute-d-1').click()
      await page.getByTestId('select-resolution-type').click()
      await page.getByRole('option', { name: 'Resolve dispute and settle trade' }).click()
      await page.getByTestId('select-dispute-winner').click()
      await page.getByRole('option', { name: 'buyer: gets' }).click()
      await page.getByTestId('input-resolution-notes').fill('The receipt is genuine.')
      return page.getByTestId('button-submit-resolution')
    },
    moves: { dollars: 40 },
  },
]

const AGAIN_AFTER = [120, 200, 350]

/** Presses, and again a moment later on whatever stands in that place by then. */
async function pressAndAgain(page: Page, button: Locator) {
  await page.evaluate((moments) => {
    const pressAgain = ({ clientX, clientY }: MouseEvent) => {
      const press = { bubbles: true, cancelable: true, detail: 1, clientX, clientY }
      const target = document.elementFromPoint(clientX, clientY)
      target?.dispatchEvent(new PointerEvent('pointerdown', press))
      target?.dispatchEvent(new MouseEvent('click', press))
    }
    const begin = (event: MouseEvent) => moments.forEach((moment) => setTimeout(pressAgain, moment, event))
    addEventListener('click', begin, { capture: true, once: true })
  }, AGAIN_AFTER)
  await button.click()
}

const errors = (page: Page) => page.locator('[data-toasts] [role=alert]:has(.text-destructive-text)')

/** What has moved on the player's account since now. */
function followMoney({ ledger, world }: Platform) {
  const cents = () => ({
    dollars: ledger.balanceOf(OMAR),
    coins: ledger.balanceOf(OMAR, 'coins'),
    asked: [...moneyRequestsOf(world).values()].reduce((sum, request) => sum + (request.userId === OMAR ? request.cents : 0), 0),
  })
  const before = cents()
  return (): Money => {
    const now = cents()
    const kinds = ['dollars', 'coins', 'asked'] as const
    return Object.fromEntries(kinds.flatMap((kind) => (now[kind] === before[kind] ? [] : [[kind, (now[kind] - before[kind]) / 100]])))
  }
}

const times = (money: Money, count: number): Money =>
  Object.fromEntries(Object.entries(money).map(([kind, sum]) => [kind, sum * count]))

for (const { name, byStaff, reads, open, moves, countsEach, change } of presses) {
  const count = countsEach ? 1 + AGAIN_AFTER.length : 1
  const prepare = async (page: Page, platform: Platform) => {
    platform.challenges.keepStrangersAway()
    const button = await open(page, platform)
    await expect(button).toBeVisible()
    return { button, moved: followMoney(platform) }
  }
  /** Nothing more comes of the later presses, and no error stands beside the success. */
  const expectOnce = async (page: Page, moved: () => Money, money: Money) => {
    await expect.poll(moved).toEqual(times(money, count))
    await page.waitForTimeout(700)
    expect([moved(), await errors(page).allTextContents()]).toEqual([times(money, count), []])
  }

  test(`${name}: a read that is refused once costs nothing, and a double press moves money once`, async ({
    page,
    platform,
    signIn,
    signInStaff,
  }) => {
    await (byStaff ? signInStaff() : signIn())
    for (const read of reads) platform.fail(read, { status: 429, times: 1 })
    // A page may show that it could not read, and is asked again.
    const retry = page.getByRole('button', { name: /^(Try Again|Retry)$/ }).first()
    // It may have read again by itself meanwhile.
    const press = () => retry.click({ timeout: 1000 }).catch(() => undefined)
    // On a busy machine one press may not get through.
    await page.addLocatorHandler(retry, press, { noWaitAfter: true })
    const { button, moved } = await prepare(page, platform)
    await pressAndAgain(page, button)
    await expect.poll(async () => Object.keys(moved()).length + (await errors(page).count())).toBeGreaterThan(0)
    await page.waitForTimeout(1000)
    // What it had not read was another sum than the page showed: now it stands there.
    if (Object.keys(moved()).length === 0) await pressAndAgain(page, button)
    await expectOnce(page, moved, moves)
  })

  if (!change) continue
  test(`${name}: staff change the terms under an open form, and it is paid as it was read, or not at all`, async ({
    page,
    platform,
    signIn,
  }) => {
    await signIn()
    const { button, moved } = await prepare(page, platform)
    const body = page.locator('body')
    await expect(body).toContainText(change.figures[0])
    change.save(platform)
    const writes = () => platform.requests.all.filter(({ method }) => method !== 'GET').length
    const before = writes()
    await button.click()
    await expect(page.getByText(change.told).first()).toBeVisible()
    expect([moved(), writes()]).toEqual([{}, before])

    await expect(body).toContainText(change.figures[1])
    // Nobody reads a new figure faster: an earlier press is asked to look again.
    await page.waitForTimeout(1000)
    await pressAndAgain(page, button)
    await expectOnce(page, moved, change.moves)
  })
}

const isStaked = ({ asked, ...money }: Money) => asked === undefined && Object.values(money).every((sum) => sum < 0)

for (const { name, open, moves } of presses.filter((press) => isStaked(press.moves))) {
  for (const times of [1, 2]) {
    test(`${name}: a purse that was empty, and then refused ${times} times, keeps no press back`, async ({ page, platform, signIn }) => {
      const { ledger } = platform
      platform.challenges.keepStrangersAway()
      await signIn()
      const held = { dollars: ledger.balanceOf(OMAR), coins: ledger.balanceOf(OMAR, 'coins') }
      const fill = (sign: 1 | -1) => {
        for (const account of ['dollars', 'coins'] as const)
          ledger.move(OMAR, sign * held[account], { type: 'deposit', reference: 'test', account })
      }
      fill(-1)
      const button = await open(page, platform)
      await expect(button).toBeVisible()
      await connected(platform)
      fill(1)
      const moved = followMoney(platform)
      for (const read of ['/api/auth/me', '/api/project-currency/wallet']) platform.fail(read, { status: 429, times })
      const refused = page.waitForResponse((answer) => answer.status() === 429)
      platform.push('omar_nasser', { type: 'balance_update' })
      await refused
      await button.click()
      await expect.poll(() => Object.keys(moved())).toEqual(Object.keys(moves))
      await expect(page.getByRole('dialog', { name: /Conversion|Insufficient/ })).toHaveCount(0)
    })
  }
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

test('a gift that is on its way keeps its sheet until it is paid', async ({ page, platform, signIn }) => {
  await signIn()
  const send = await presses.find(({ name }) => name === 'a gift in a match')!.open(page, platform)
  const moved = followMoney(platform)
  let answer = () => {}
  const asked = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/api/gifts', (route) => asked.then(() => route.continue()))
  await send.click()
  await expect(send).toBeDisabled()
  await page.keyboard.press('Escape')
  await page.getByTestId('gift-picker').getByRole('button', { name: 'Close' }).click()
  await expect(page.getByTestId('gift-picker')).toBeVisible()
  expect(moved()).toEqual({})
  answer()
  await expect(page.getByTestId('gift-picker')).toHaveCount(0)
  expect(moved()).toEqual({ coins: -10 })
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
