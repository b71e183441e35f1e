import { fileURLToPath } from 'node:url'
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures'

async function openPuzzle(page: Page) {
  await page.goto('/games/puzzle.html')
  await page.getByLabel('الصعوبة').selectOption('3')
  await expect(page.locator('.tile')).toHaveCount(9)
}

/** A free tile that nothing covers: its middle, the middle of its home, and its turn. */
function findTile(page: Page) {
  return page.evaluate(() => {
    const board = document.querySelector('.board')!.getBoundingClientRect()
    for (const tile of document.querySelectorAll<HTMLElement>('.tile:not(.placed)')) {
      const place = tile.getBoundingClientRect()
      const x = place.x + place.width / 2
      const y = place.y + place.height / 2
      if (document.elementFromPoint(x, y) !== tile) continue
      // The part of the picture that a tile shows tells where it belongs.
      const [left = 0, top = 0] = tile.style.backgroundPosition.split(' ').map(Number.parseFloat)
      const home = { x: board.x - left + tile.offsetWidth / 2, y: board.y - top + tile.offsetHeight / 2 }
      return { middle: { x, y }, home, turn: Number.parseFloat(tile.style.rotate) }
    }
    return undefined
  })
}

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true })

  test('a picture with turned tiles is put together by touch', async ({ page }) => {
    await openPuzzle(page)
    await page.getByLabel('دوران').tap()
    const fingers = await page.context().newCDPSession(page)
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
      fingers.send('Input.dispatchTouchEvent', { type, touchPoints })

    for (let tile = await findTile(page); tile; tile = await findTile(page)) {
      if (tile.turn !== 0) {
        await page.touchscreen.tap(tile.middle.x, tile.middle.y)
        await page.touchscreen.tap(tile.middle.x, tile.middle.y)
        continue
      }
      await touch('touchStart', tile.middle)
      await touch('touchMove', { x: 200, y: 600 })
      await touch('touchMove', tile.home)
      await touch('touchEnd')
    }

    const window = page.getByRole('dialog', { name: 'أحسنت!' })
    await expect(window).toBeVisible()
    expect(await page.evaluate(() => Object.keys(localStorage))).toContain('jebo-pz-best-3x3-r')
    await window.getByRole('button', { name: 'لعبة جديدة' }).tap()
    await expect(window).toBeHidden()
    await expect(page.locator('#progress')).toHaveText('0/9')
  })
})

test('a picture is put together by keys', async ({ page }) => {
  await openPuzzle(page)
  const held = page.locator('.tile:focus')
  while (!(await held.count())) await page.keyboard.press('Tab')
  // Each placed tile hands the focus on to the next one.
  for (let placed = 1; placed <= 9; placed += 1) {
    const home = await held.evaluate((tile: HTMLElement) => {
      const [left = 0, top = 0] = tile.style.backgroundPosition.split(' ').map(Number.parseFloat)
      return { column: Math.round(-left / tile.offsetWidth), row: Math.round(-top / tile.offsetHeight) }
    })
    const keys = [...Array(3).fill('ArrowLeft'), ...Array(3).fill('ArrowUp')]
    keys.push(...Array(home.column).fill('ArrowRight'), ...Array(home.row).fill('ArrowDown'), 'Enter')
    for (const key of keys) await page.keyboard.press(key)
    await expect(page.locator('#progress')).toHaveText(`${placed}/9`)
  }
  const won = page.getByRole('dialog', { name: 'أحسنت!' })
  const pause = page.getByRole('dialog', { name: 'متوقفة' })
  await expect(won).toBeVisible()
  await page.locator('#btnShuffle').click()
  await expect(page.locator('#moves')).toHaveText('9')
  await page.keyboard.press('p')
  await expect(pause).toBeHidden()

  await page.keyboard.press('n')
  await expect(won).toBeHidden()
  await page.keyboard.press('p')
  await expect(pause).toBeVisible()
  await page.keyboard.press('p')
  await expect(pause).toBeHidden()
})

test("the player's own picture outlives a reset, and one that can't be read changes nothing", async ({ page }) => {
  await openPuzzle(page)
  const choose = async (file: Parameters<typeof picker.setInputFiles>[0]) => {
    await page.getByRole('button', { name: 'معرض' }).click()
    await picker.setInputFiles(file)
  }
  const picker = page.locator('input[type=file]')
  const tile = page.locator('.tile').first()
  await choose(fileURLToPath(new URL('../public/jebo-gaming-favicon.png', import.meta.url)))
  await expect(tile).toHaveCSS('background-image', /blob:/)

  await page.getByRole('button', { name: 'إعادة' }).click()
  const isShown = await tile.evaluate((element) => {
    const picture = Object.assign(new Image(), { src: element.style.backgroundImage.slice(5, -2) })
    return picture.decode().then(() => true, () => false)
  })
  expect(isShown).toBe(true)

  const alert = page.waitForEvent('dialog')
  const refused = choose({ name: 'note.png', mimeType: 'image/png', buffer: Buffer.from('no picture') })
  await (await alert).accept()
  await refused
  await expect(tile).toHaveCSS('background-image', /blob:/)
})
