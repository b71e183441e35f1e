import { strToU8, zipSync } from 'fflate'
import { externalGamesOf } from '../platform/catalogue/external-games'
import { sendAs, sendAsStaff } from '../platform/send-as'
import { expect, test } from './fixtures'

const page = `<!DOCTYPE html><script src="/games/jebo-sdk.js"></script><button id="bet">bet</button><p id="told"></p>
<script>
  let seen = 'nothing'
  try { seen = Object.keys(parent.localStorage).join() } catch { seen = 'nothing' }
  JEBO.init({ onReady: () => { told.textContent = 'ready, sees ' + seen } })
  bet.onclick = () => JEBO.debit(10, 'game_bet', () => JEBO.credit(25, 'game_win', ({ newBalance }) => { told.textContent = newBalance }))
</script>`

test('a pasted game and a packed one are played from the catalogue, and gone when they are switched off', async ({
  page: console,
  platform,
  signInStaff,
  context,
}) => {
  await signInStaff()
  await console.goto('/admin/external-games')
  await console.getByRole('button', { name: 'Add Game' }).first().click()
  await console.getByLabel('Name (English) *').fill('Lucky Draw')
  await console.getByLabel('Name (Arabic) *').fill('سحب الحظ')
  await console.getByRole('tab', { name: 'Config' }).click()
  await console.getByLabel('Max Players').fill('')
  await console.keyboard.type('4')
  await expect(console.getByLabel('Max Players')).toHaveValue('4')
  await console.getByRole('switch', { name: 'Has In-Game Currency' }).click()
  await console.route('**/api/admin/external-games', async (route) => (await route.fetch(), route.abort()), { times: 1 })
  await console.getByRole('button', { name: 'Create Game' }).click()
  await expect(console.getByRole('alert')).toBeVisible()
  await console.getByRole('button', { name: 'Create Game' }).click()
  await expect(console.getByText('Lucky Draw added successfully')).toBeVisible()
  expect(externalGamesOf(platform.world).filter(({ nameEn }) => nameEn === 'Lucky Draw')).toHaveLength(1)

  const toggle = console.getByRole('button', { name: 'Toggle Status: Lucky Draw' })
  await toggle.click()
  await expect(console.getByText('Upload the ZIP of the game first.')).toBeVisible()
  const buffer = Buffer.from(zipSync({ 'game/index.html': strToU8(page) }))
  await console
    .locator('[data-testid^=input-package]')
    .first()
    .setInputFiles({ name: 'game.zip', mimeType: 'application/zip', buffer })
  await expect(console.getByText('1 files extracted')).toBeVisible()
  await toggle.click()
  await expect(toggle).toHaveAttribute('aria-pressed', 'true')

  const token = platform.world.sessions.start('u-101')
  const player = await context.newPage()
  await player.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
  const before = platform.ledger.balanceOf('u-101')
  await player.goto('/play/lucky-draw')
  const game = player.frameLocator('iframe')
  await expect(game.locator('#told')).toHaveText('ready, sees nothing')
  const agree = () => player.getByRole('alertdialog').getByRole('button', { name: 'Bet $' }).click()
  await game.locator('#bet').click()
  await agree()
  await expect(game.locator('#told')).toHaveText(((before + 15_00) / 100).toFixed(2))

  await console.getByRole('button', { name: 'SDK Docs' }).click()
  const example = await console.getByLabel('Quick Start').innerText()
  await console.keyboard.press('Escape')
  await console.getByRole('button', { name: 'Edit: Lucky Draw' }).click()
  await console.getByRole('tab', { name: 'Integration' }).click()
  await console.getByRole('button', { name: 'HTML Embed' }).click()
  await console.getByLabel('HTML Content *').fill(example)
  await console.getByRole('button', { name: 'Update Game' }).click()
  await expect(console.getByText('Game updated')).toBeVisible()
  const start = () => sendAs(platform, 'player', 'POST', '/api/external-games/lucky-draw/start')
  const { body } = await start()
  expect(await (await fetch(body.gameUrl)).text()).toBe(example)
  expect(JSON.stringify(body.game)).not.toContain('JEBO.init')
  await player.reload()
  await agree()
  await expect(player).toHaveURL('/games')
  expect(platform.ledger.balanceOf('u-101')).toBe(before + 30_00)

  await toggle.click()
  await expect(toggle).toHaveAttribute('aria-pressed', 'false')
  // Until it is stored, it shows what was pressed.
  await expect(toggle).toBeEnabled()
  expect((await start()).status).toBe(404)

  // Who switches it on after a colleague has doesn't switch it off.
  const { id } = externalGamesOf(platform.world).find(({ nameEn }) => nameEn === 'Lucky Draw')!
  await sendAsStaff(platform, 'POST', `/api/admin/external-games/${id}/toggle-status`)
  await toggle.click()
  await expect(toggle).toHaveAttribute('aria-pressed', 'true')
  expect((await start()).status).toBe(200)
})
