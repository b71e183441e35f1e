import { chromium } from '@playwright/test'
import { createServer } from 'node:http'
import { unlinkSync } from 'node:fs'
import { startPlatform } from './platform/start'
const platform = await startPlatform({ port: 4505, client: 'dist-trader' })
const browser = await chromium.launch()
const S: any = { platform, browser, pages: {} }
const errors: string[] = []
S.errors = errors
S.open = async (name: string, account: string, opts: any = {}) => {
  const phone = opts.phone
  const context = await browser.newContext({ viewport: phone ? { width: 390, height: 780 } : { width: 1280, height: 800 }, hasTouch: !!phone, isMobile: !!phone, locale: opts.locale ?? 'en-US', ...opts.context })
  const page = await context.newPage()
  page.setDefaultTimeout(5000)
  page.on('pageerror', (e) => errors.push(name + ': ' + e.message))
  page.on('console', (m) => m.type() === 'error' && errors.push(name + ' console: ' + m.text().slice(0, 200)))
  const acc = (platform.accounts as any)[account]
  if (account.startsWith('staff')) {
    const token = platform.world.staffSessions.start(acc.userId)
    await page.addInitScript((v) => { if (self === top) localStorage.setItem('adminToken', v) }, token)
  } else {
    const answer = await page.request.post(platform.url + '/api/auth/login-by-account', { data: { accountId: acc.accountId, password: acc.password } })
    const { token } = await answer.json()
    await page.addInitScript(([v, lang]) => { if (self === top && !localStorage.getItem('zz')) { localStorage.setItem('zz', '1'); localStorage.setItem('qtm_token', v) } }, [token, opts.locale ?? 'en'])
  }
  S.pages[name] = page; S[name] = page
  return page
}
S.shot = async (name: string, file = name, full = false) => { await S.pages[name].screenshot({ path: `/tmp/trader/${file}.png`, fullPage: full }); return file }
S.text = async (name: string) => { const p = S.pages[name]; return p.url() + '\n' + (await p.evaluate(() => { const d = [...document.querySelectorAll('[role=dialog],[role=alertdialog]')].at(-1) as any; return (d ? '[DIALOG] ' + d.innerText + '\n[PAGE] ' : '') + document.body.innerText })).replace(/\n+/g, '\n') }
S.sleep = (ms: number) => new Promise((r) => setTimeout(r, ms))
try { unlinkSync('/tmp/trader/sock') } catch {}
const AF: any = Object.getPrototypeOf(async function () {}).constructor
createServer((req, res) => {
  let body = ''
  req.on('data', (d) => (body += d))
  req.on('end', async () => {
    const out: string[] = []
    const log = (...a: any[]) => out.push(a.map((x) => (typeof x === 'string' ? x : JSON.stringify(x, null, 1))).join(' '))
    try { const r = await new AF('S', 'log', 'with(S){' + body + '}').call(null, S, log); if (r !== undefined) log(r) } catch (e: any) { log('ERROR', e.stack?.slice(0, 1500)) }
    if (errors.length) log('errors:', errors.splice(0))
    res.end(out.join('\n') + '\n')
  })
}).listen('/tmp/trader/sock')
console.log(platform.url, JSON.stringify(platform.accounts))
