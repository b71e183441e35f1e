/**
 * Writes the site's XML sitemaps from two lists kept by hand, one of the client's pages and one of
 * the guides. Both exported functions join the lists, and the core one then keeps the pages with a
 * high enough priority. Each page becomes one url entry, with its image if it has one, and the
 * entries are wrapped in a single urlset. The origin comes from the caller, so the lists hold
 * paths alone.
 */
interface SitePage {
  path: string
  modified: string
  frequency: 'daily' | 'weekly' | 'monthly'
  priority: string
  image?: { path: string; title: string; caption?: string }
}

/**
 * Paths begin with a slash because the origin is put directly before them, so the origin must not
 * end with one. Titles and captions go into the XML as they stand and have to be valid there
 * already.
 */
const clientPages: SitePage[] = [
  {
    path: '/',
    modified: '2026-03-03',
    frequency: 'daily',
    priority: '1.0',
    image: {
      path: '/icons/jebo-gaming-logo-512x512.png',
      title: 'JEBO: ألعاب أونلاين وتداول P2P',
      caption: 'شعار منصة JEBO',
    },
  },
  {
    path: '/games',
    modified: '2026-03-03',
    frequency: 'daily',
    priority: '0.95',
    image: { path: '/icons/jebo-online-games-shortcut.png', title: 'ألعاب JEBO' },
  },
  { path: '/challenges', modified: '2026-03-03', frequency: 'daily', priority: '0.90' },
  {
    path: '/p2p',
    modified: '2026-03-03',
    frequency: 'daily',
    priority: '0.90',
    image: { path: '/icons/jebo-p2p-trading-shortcut.png', title: 'تداول P2P على JEBO' },
  },
  { path: '/tournaments', modified: '2026-03-03', frequency: 'daily', priority: '0.85' },
  { path: '/leaderboard', modified: '2026-03-03', frequency: 'daily', priority: '0.80' },
  { path: '/seasons', modified: '2026-03-03', frequency: 'weekly', priority: '0.75' },
  { path: '/free', modified: '2026-03-03', frequency: 'weekly', priority: '0.75' },
  { path: '/multiplayer', modified: '2026-03-03', frequency: 'weekly', priority: '0.70' },
  { path: '/lobby', modified: '2026-03-03', frequency: 'daily', priority: '0.70' },
  { path: '/daily-rewards', modified: '2026-03-03', frequency: 'daily', priority: '0.65' },
  { path: '/referral', modified: '2026-03-03', frequency: 'weekly', priority: '0.60' },
  { path: '/arcade', modified: '2026-03-03', frequency: 'weekly', priority: '0.60' },
  { path: '/install-app', modified: '2026-03-03', frequency: 'monthly', priority: '0.55' },
  { path: '/downloads', modified: '2026-03-03', frequency: 'monthly', priority: '0.55' },
  { path: '/terms', modified: '2026-03-03', frequency: 'monthly', priority: '0.40' },
  { path: '/privacy', modified: '2026-03-03', frequency: 'monthly', priority: '0.40' },
]

/**
 * The name is the file's name without its ending: "index" becomes /guides/index.html. The folder
 * isn't read here, so a new guide stays out of the sitemaps until it is added to the list below.
 */
const guide = (name: string, modified: string, priority: string): SitePage => ({
  path: `/guides/${name}.html`,
  modified,
  frequency: 'weekly',
  priority,
})

/**
 * The priority also decides who enters the core sitemap, which starts at 0.76: the first three
 * guides do, and those with 0.75 don't. With the six client pages from 0.80 up, that makes nine.
 */
const guidePages = [
  guide('index', '2026-04-06', '0.78'),
  guide('jebo-platform-overview', '2026-04-06', '0.76'),
  guide('jebo-p2p-trading-security', '2026-04-06', '0.76'),
  guide('jebo-games-challenges-guide', '2026-04-06', '0.75'),
  guide('jebo-account-wallet-verification', '2026-04-06', '0.75'),
  guide('jebo-online-chess-arabic-guide', '2026-04-07', '0.74'),
  guide('jebo-online-backgammon-zahr-guide', '2026-04-07', '0.74'),
  guide('jebo-online-domino-strategy-guide', '2026-04-07', '0.74'),
  guide('jebo-online-baloot-tarneeb-guide', '2026-04-07', '0.74'),
  guide('jebo-p2p-payment-methods-currencies-guide', '2026-04-07', '0.73'),
  guide('jebo-earn-daily-rewards-tournaments-guide', '2026-04-07', '0.73'),
]

function describe(origin: string, { path, modified, frequency, priority, image }: SitePage): string {
  const address = origin + path
  // Both languages share one address, so the alternates differ in hreflang alone. The home page
  // has a third, x-default, for readers of any other language.
  const languages = path === '/' ? ['ar', 'en', 'x-default'] : ['ar', 'en']
  return [
    '  <url>',
    `    <loc>${address}</loc>`,
    `    <lastmod>${modified}</lastmod>`,
    `    <changefreq>${frequency}</changefreq>`,
    `    <priority>${priority}</priority>`,
    ...languages.map((language) => `    <xhtml:link rel="alternate" hreflang="${language}" href="${address}" />`),
    ...(image ? [describeImage(origin, image)] : []),
    '  </url>',
  ].join('\n')
}

/**
 * Without a caption the element is left out altogether, not written empty.
 */
function describeImage(origin: string, { path, title, caption }: NonNullable<SitePage['image']>): string {
  const captionElement = caption ? `<image:caption>${caption}</image:caption>` : ''
  return `    <image:image><image:loc>${origin}${path}</image:loc><image:title>${title}</image:title>${captionElement}</image:image>`
}

/**
 * The template's lines aren't indented because they are written as they stand, and an XML
 * declaration must be the very first thing in its file. The entries use the xhtml and image
 * prefixes, which have to be declared on the root.
 */
function sitemap(origin: string, pages: SitePage[]): string {
  return `<?xml version="1.0" encoding="UTF-8"?>
<urlset xmlns="http://www.sitemaps.org/schemas/sitemap/0.9" xmlns:xhtml="http://www.w3.org/1999/xhtml" xmlns:image="http://www.google.com/schemas/sitemap-image/1.1">
${pages.map((page) => describe(origin, page)).join('\n')}
</urlset>
`
}

export const fullSitemap = (origin: string) => sitemap(origin, [...clientPages, ...guidePages])

/** The few pages that matter most to a crawler with little time. */
export const coreSitemap = (origin: string) =>
  sitemap(origin, [...clientPages, ...guidePages].filter(({ priority }) => Number(priority) >= 0.76))
