/*
 * Fills the text files in static/ with the operator's settings and publishes them beside the
 * client. One map from address to content serves both ways of running: the development server
 * answers requests from it, and the build writes all of it out. The contents are functions, so an
 * edited file shows at the next request, while a new file needs a restart because the map is made
 * once with the plugin.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { extname } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'
import { site } from '../../src/core/site.ts'
import { fillTemplate } from './fill-template.ts'
import { coreSitemap, fullSitemap } from './sitemap.ts'

const root = fileURLToPath(new URL('../..', import.meta.url))
const staticFolder = `${root}static/`
const fonts = ['arabic-400', 'arabic-700', 'latin-400', 'latin-700'].map((font) => `cairo-${font}-normal.woff2`)

/**
 * fillTemplate throws on undefined, so what the site lacks becomes an empty text, for which a
 * section such as {{#apkAddress}} is dropped.
 */
const settings = {
  origin: site.origin,
  host: site.host,
  storeListing: site.storeListing,
  applicationId: site.applicationId,
  certificateSha256: site.certificateSha256,
  apkAddress: site.apk?.address ?? '',
  apkSize: site.apk?.size ?? '',
  aabAddress: site.aab?.address ?? '',
  aabSize: site.aab?.size ?? '',
  ageRatingId: site.ageRatingId,
  ratingValue: String(site.rating?.value ?? ''),
  ratingCount: String(site.rating?.count ?? ''),
}

/**
 * For the development server alone; a file with another ending is sent as plain bytes.
 */
const contentTypes: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.txt': 'text/plain; charset=utf-8',
  '.xml': 'application/xml',
}

/**
 * Read as text, so a binary file in this folder would be spoilt.
 */
const readStatic = (file: string) => readFileSync(staticFolder + file, 'utf8')
const readFont = (file: string) => readFileSync(`${root}node_modules/@fontsource/cairo/files/${file}`)

function fillPage(file: string): string {
  return fillTemplate(readStatic(file), { ...settings, style: readStatic('_style.css') })
}

/** A guide is its title, description and keywords, an empty line, and the article. */
function fillGuide(file: string): string {
  const [head = '', ...paragraphs] = readStatic(file).split('\n\n')
  // Splits at the first colon only: "title: Chess: a guide" gives "title" and "Chess: a guide".
  const details = Object.fromEntries(head.split('\n').map((line) => line.split(/: (.*)/s, 2)))
  // Filled before it goes into the page, because fillTemplate doesn't look again into the values
  // it has put in.
  const article = fillTemplate(paragraphs.join('\n\n'), settings)
  // Later entries win: a guide's head may replace a setting, but not the article, address or
  // style.
  return fillTemplate(readStatic('_guide.html'), {
    ...settings,
    ...details,
    article,
    address: `${site.origin}/${file}`,
    isPlainArticle: article.includes('application/ld+json') ? '' : 'yes',
    style: readStatic('_style.css'),
  })
}

/** Every generated file by its address on the site, read and filled when it is asked for. */
function listFiles(): Map<string, () => string> {
  const files = new Map<string, () => string>([
    ['sitemap.xml', () => fullSitemap(site.origin)],
    ['sitemap-core.xml', () => coreSitemap(site.origin)],
  ])
  for (const file of readdirSync(staticFolder, { recursive: true, encoding: 'utf8' })) {
    // Parts such as _style.css are used by other pages, not published. The listing also contains
    // folders, known by their lack of an ending, and reading one as a file would fail.
    if (file.startsWith('_') || !extname(file)) continue
    files.set(file, () => (file.startsWith('guides/') ? fillGuide(file) : fillPage(file)))
  }
  if (site.verificationToken) files.set(`${site.verificationToken}.txt`, () => site.verificationToken)
  return files
}

/** Adds the files that depend on the operator's settings to the client, and fills the settings into the entry page. */
export function staticSite(): Plugin {
  const files = listFiles()
  return {
    name: 'static-site',
    transformIndexHtml: { order: 'pre', handler: (html) => fillTemplate(html, settings) },
    configureServer(server) {
      server.middlewares.use('/fonts', (request, response, next) => {
        const font = fonts.find((name) => request.url === `/${name}`)
        if (font === undefined) return next()
        response.setHeader('Content-Type', 'font/woff2')
        response.end(readFont(font))
      })
      server.middlewares.use((request, response, next) => {
        // "/guides/?a=1" becomes "guides" and then finds guides/index.html. For "/" nothing is
        // found, so Vite goes on to serve the entry page.
        const path = (request.url ?? '').split('?')[0]!.replace(/^\/|\/$/g, '')
        const file = files.has(path) ? path : `${path}/index.html`
        const content = files.get(file)
        if (!content) return next()
        response.setHeader('Content-Type', contentTypes[extname(file)] ?? 'application/octet-stream')
        response.end(content())
      })
    },
    generateBundle() {
      // The client's own copy of a font serves these pages too: nobody who goes from one to the other loads it twice.
      const addresses = fonts.map((name) => {
        // The bundler chooses the font's final name, so the fonts are emitted before the pages
        // that must name them.
        const reference = this.emitFile({ type: 'asset', name, source: readFont(name) })
        return [`/fonts/${name}`, `/${this.getFileName(reference)}`] as const
      })
      for (const [fileName, content] of files) {
        const source = addresses.reduce((text, [before, after]) => text.replaceAll(before, after), content())
        // A fileName, unlike a name, is kept exactly, so the file stays at its listed address.
        this.emitFile({ type: 'asset', fileName, source })
      }
    },
  }
}
