import { readFileSync, writeFileSync } from 'node:fs'
import { chromium, type Page } from '@playwright/test'
import { findChromium } from './find-chromium.mjs'

const artFolder = new URL('./art/', import.meta.url)
const publicFolder = new URL('../public/', import.meta.url)

const logoSizes = [72, 128, 144, 152, 192, 384, 512]
const pictures = [
  ...logoSizes.map((size) => ({ art: 'logo', size, file: `icons/jebo-gaming-logo-${size}x${size}.png` })),
  // Phones draw a notification's badge from the picture's outline, so this size has no background.
  { art: 'mark', size: 96, file: 'icons/jebo-gaming-logo-96x96.png' },
  { art: 'shortcut-games', size: 96, file: 'icons/jebo-online-games-shortcut.png' },
  { art: 'shortcut-wallet', size: 96, file: 'icons/jebo-wallet-shortcut.png' },
  { art: 'shortcut-p2p', size: 96, file: 'icons/jebo-p2p-trading-shortcut.png' },
  { art: 'coin', size: 128, file: 'icons/qdc-currency-icon.png' },
  { art: 'badge', size: 72, file: 'jebo-notification-badge-72x72.png' },
]

async function draw(page: Page, svg: string, size: number): Promise<Buffer> {
  await page.setViewportSize({ width: size, height: size })
  await page.setContent(`<style>body{margin:0}svg{display:block;width:100vw;height:100vh}</style>${svg}`)
  return page.screenshot({ omitBackground: true })
}

/** Wraps PNG pictures as they are; every current browser reads them from an icon file. */
function packIcon(images: { size: number; png: Buffer }[]): Buffer {
  const header = Buffer.alloc(6 + 16 * images.length)
  header.writeUInt16LE(1, 2)
  header.writeUInt16LE(images.length, 4)
  let offset = header.length
  images.forEach(({ size, png }, index) => {
    const entry = 6 + 16 * index
    header.writeUInt8(size, entry)
    header.writeUInt8(size, entry + 1)
    header.writeUInt16LE(1, entry + 4)
    header.writeUInt16LE(32, entry + 6)
    header.writeUInt32LE(png.length, entry + 8)
    header.writeUInt32LE(offset, entry + 12)
    offset += png.length
  })
  return Buffer.concat([header, ...images.map(({ png }) => png)])
}

const readArt = (name: string) => readFileSync(new URL(`${name}.svg`, artFolder), 'utf8')
const write = (file: string, content: Buffer) => writeFileSync(new URL(file, publicFolder), content)

const browser = await chromium.launch({ executablePath: findChromium() ?? undefined })
const page = await browser.newPage()

for (const { art, size, file } of pictures) write(file, await draw(page, readArt(art), size))

// Tab icons are tiny: the mark fills them, without the margin that installed icons need.
const tabIcon = readArt('logo').replace('viewBox="0 0 512 512"', 'viewBox="70 84 360 360"')
write('jebo-gaming-favicon.png', await draw(page, tabIcon, 64))
const tabImages = []
for (const size of [16, 32, 48]) tabImages.push({ size, png: await draw(page, tabIcon, size) })
write('favicon.ico', packIcon(tabImages))

await browser.close()
