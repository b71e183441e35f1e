/*
 * Checks that what is switched off in the platform's settings disappears from its page while
 * something beside it remains. Each entry of the table pairs a page with an element, a change to
 * the settings and a neighbour that must survive it. One loop turns the entries into tests, which
 * see the offer first, then make the change, reload and look again.
 */
import type { Page } from '@playwright/test'
import { catalogueOf } from '../platform/catalogue/games'
import { challengeSettingsOf } from '../platform/challenges/challenge-settings'
import { rewardsOf } from '../platform/rewards/rewards'
import { providerSettings } from '../platform/settings/social-providers'
import type { World } from '../platform/world'
import { expect, test } from './fixtures'

interface Switch {
  name: string
  /**
   * Left out, it counts as false and a player is signed in first. Ways of signing in are offered
   * only to those who aren't.
   */
  isForGuests?: boolean
  path: string
  /** From the page to the place where it is offered. */
  open?: (page: Page) => Promise<void>
  offered: string
  /**
   * Runs after the first look and changes the running platform directly, so the page learns of it
   * by the reload.
   */
  turnOff: (world: World) => void
  /** What is there all the same. */
  stays: string
}

const google = (world: World) => world.settings.socialPlatforms.find(({ name }) => name === 'google')!
const openCreation = (page: Page) => page.getByTestId('button-create-challenge').click()

const switches: Switch[] = [
  {
    name: 'challenges in a game',
    path: '/challenges',
    open: openCreation,
    offered: 'button-game-chess',
    turnOff: (world) => (challengeSettingsOf(world).games.get('chess')!.isEnabled = false),
    stays: 'button-game-domino',
  },
  {
    name: 'challenges in a game, in the lobby',
    path: '/lobby',
    offered: 'button-quickmatch-chess',
    turnOff: (world) => (challengeSettingsOf(world).games.get('chess')!.isEnabled = false),
    stays: 'card-game-chess',
  },
  {
    name: 'a game among those of the lobby',
    path: '/lobby',
    offered: 'card-game-chess',
    // The game itself stays enabled; only the places where it is displayed no longer include the
    // lobby.
    turnOff: (world) => (catalogueOf(world).multiplayer.find(({ key }) => key === 'chess')!.displayLocations = ['home']),
    stays: 'button-filter-chess',
  },
  {
    name: 'backing players',
    path: '/challenge/c-watch/watch',
    offered: 'support-and-win',
    turnOff: (world) => (challengeSettingsOf(world).supports.get('chess')!.isEnabled = false),
    stays: 'watch-player1-row',
  },
  {
    name: 'the daily bonus',
    path: '/free',
    offered: 'button-claim-bonus',
    turnOff: (world) => (rewardsOf(world).settings.isBonusEnabled = false),
    stays: 'tab-daily',
  },
  {
    name: 'a provider for signing in',
    isForGuests: true,
    path: '/',
    offered: 'button-google-login',
    turnOff: (world) => (google(world).isEnabled = false),
    stays: 'button-facebook-login',
  },
  {
    name: 'a provider without its credentials',
    isForGuests: true,
    path: '/',
    offered: 'button-google-login',
    // The provider remains enabled here, unlike in the case before; only its credentials change.
    turnOff: (world) => (providerSettings(world, google(world)).credentials.clientSecret = ''),
    stays: 'button-facebook-login',
  },
]

for (const { name, isForGuests = false, path, open, offered, turnOff, stays } of switches) {
  test(`what staff have switched off isn't offered: ${name}`, async ({ page, platform, signIn }) => {
    if (!isForGuests) await signIn('player')
    await page.goto(path)
    await open?.(page)
    // Without this look a mistyped test id would pass as something switched off.
    await expect(page.getByTestId(offered)).toBeVisible()
    turnOff(platform.world)
    await page.reload()
    await open?.(page)
    // Comes before the check for absence, which a page not yet drawn would pass as well.
    await expect(page.getByTestId(stays)).toBeVisible()
    await expect(page.getByTestId(offered)).toHaveCount(0)
  })
}
