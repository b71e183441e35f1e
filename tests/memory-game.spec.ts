/*
 * Plays the memory game with chance and time under control, once by touch and once by keys.
 * openGame fixes the random numbers and stops the clock, so nothing in the game moves until a test
 * runs the clock on. Each round therefore goes the same way: watch lets the sequence play out,
 * then the pads are pressed and the counters compared.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures'

/** The sequence that chance deals here: pads 1, 3, 4 and 2, again and again. */
const CHANCE = [0.1, 0.6, 0.9, 0.3]

async function openGame(page: Page) {
  // The function is sent to the page as text and can't see CHANCE, so the list is passed as an
  // argument. It runs anew on each load, which starts the draws from the first value again.
  await page.addInitScript((chance) => {
    let draw = 0
    Math.random = () => chance[draw++ % chance.length]!
  }, CHANCE)
  await page.clock.install({ time: 0 })
  await page.goto('/games/memory.html')
  // From here time stands still except during runFor, so a slow machine can't change the outcome.
  await page.clock.pauseAt(60_000)
  const counter = (name: string) => page.locator('main .counters div', { hasText: name }).locator('dd')
  return {
    // Pads count from 1, as in the sequence, while nth counts from 0.
    pad: (number: number) => page.locator('.pad').nth(number - 1),
    message: page.getByRole('status'),
    expectCounters: async (counters: Record<string, number>) => {
      for (const [name, value] of Object.entries(counters)) await expect(counter(name)).toHaveText(String(value))
    },
    /** Until the sequence was shown and the player may press. */
    watch: async () => {
      await page.clock.runFor(5000)
      await expect(page.getByRole('status')).toHaveText('دورك — أعد التسلسل')
    },
  }
}

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true })

  test('a game by touch, from the first pad to the last life', async ({ page }) => {
    const { pad, message, expectCounters, watch } = await openGame(page)
    await page.getByRole('button', { name: 'ابدأ' }).tap()
    await page.clock.runFor(450)
    await expect(pad(1)).toHaveClass(/lit/)
    await watch()

    await pad(1).tap()
    await expect(message).toHaveText('🎉 أحسنت! المستوى 2')
    // The second level adds 190 to these 110 points, which gives the 300 below.
    await expectCounters({ المستوى: 2, النقاط: 110 })
    await watch()
    await pad(1).tap()
    await pad(3).tap()
    await expectCounters({ المستوى: 3, النقاط: 300, أفضل: 300, تسلسل: 2 })

    // The sequence begins with pad 1, so pad 2 is wrong at the first press. Two mistakes leave
    // lives; the third, after the loop, ends the game.
    for (const lives of [2, 1]) {
      await watch()
      await pad(2).tap()
      await expect(message).toHaveText(`❌ خطأ — ${lives} محاولات متبقية`)
    }
    await watch()
    await pad(2).tap()
    await page.clock.runFor(700)
    const window = page.getByRole('dialog', { name: 'انتهت اللعبة' })
    await expect(window).toContainText('300')

    await window.getByRole('button', { name: 'من جديد' }).tap()
    await expect(window).toBeHidden()
    await expectCounters({ المستوى: 1, النقاط: 0, أفضل: 300 })
    await page.reload()
    // The best score must survive a reload, so it can't live in the page's memory alone.
    await expectCounters({ أفضل: 300 })
  })
})

test('a game by keys, begun anew in the middle', async ({ page }) => {
  const { pad, message, expectCounters, watch } = await openGame(page)
  const start = page.getByRole('button', { name: 'ابدأ' })
  await start.focus()
  await page.keyboard.press('Enter')
  // Pressed while the sequence is still being shown, so it must not count.
  await page.keyboard.press('1')
  await expectCounters({ النقاط: 0 })
  await watch()
  await page.keyboard.press('1')
  await watch()
  // Showing the sequence again costs 20 points: 110 - 20 = 90. The next level's 190 then make 280.
  await page.keyboard.press('r')
  await expectCounters({ النقاط: 90 })
  await watch()
  await page.keyboard.press('1')
  await page.keyboard.press('3')
  await expectCounters({ المستوى: 3, النقاط: 280 })

  // The level was done a moment ago: what it had planned must not reach into the new game.
  await page.keyboard.press('Enter')
  // Two levels have used up 0.1 and 0.6, so the new game draws 0.9 and begins with pad 4. Had the
  // old game drawn for its third level, another pad would light.
  await page.clock.runFor(450)
  await expect(pad(4)).toHaveClass(/lit/)
  await watch()
  await page.keyboard.press('4')
  await expect(message).toHaveText('🎉 أحسنت! المستوى 2')
  await expectCounters({ النقاط: 110, أفضل: 280 })
})
