import type { Plugin } from 'vite'

export const SIGN_IN = 'src/account/sign-in/login-page.tsx'
export const FRAME = 'src/player-app.tsx'
const CATALOGUE = /src\/catalogues\/(\w+)\.ts$/
const TABLE = /src\/games\/(\w+)\/\1-game\.tsx$/
/** The pages that a start most often opens, by address. */
export const PAGES = {
  '/': 'src/competition/home/dashboard-page.tsx',
  '/challenges': 'src/challenges/challenges-page.tsx',
  '/games': 'src/competition/games/games-catalog-page.tsx',
  '/wallet': 'src/wallet/wallet-page.tsx',
  '/p2p': 'src/trading/trading-page.tsx',
  '/chat': 'src/messaging/chat/chat-page.tsx',
}
/** By these the frame writes the balance, and leaves out sections that are switched off. */
const FRAME_READS = ['/api/transactions/deposit-config', '/api/settings/public']
/** What their first view shows of the platform's answers. */
export const FIRST_READS: Record<keyof typeof PAGES, string[]> = {
  '/': [
    ...FRAME_READS,
    '/api/me/stats',
    '/api/challenges/my',
    '/api/challenges?status=pending',
    '/api/games/matchmaking/status',
    '/api/daily-rewards/status',
    '/api/platform/stats',
  ],
  '/challenges': [
    ...FRAME_READS,
    '/api/challenges/available',
    '/api/challenges/public',
    '/api/challenges/my',
    '/api/user/rating',
    '/api/multiplayer-games',
    '/api/project-currency/settings',
  ],
  '/games': [...FRAME_READS, '/api/external-games', '/api/challenges/public', '/api/challenges/my'],
  '/wallet': [
    ...FRAME_READS,
    '/api/p2p/wallet-balances',
    '/api/project-currency/settings',
    '/api/project-currency/wallet',
    '/api/transactions?pageSize=10',
  ],
  '/p2p': [...FRAME_READS, '/api/p2p/offers', '/api/p2p/offer-eligibility'],
  '/chat': [...FRAME_READS, ...['settings', 'conversations', 'pin/status', 'media/status', 'auto-delete/status'].map((read) => `/api/chat/${read}`)],
}
/** What the sign-in page offers: coming after the page, it would change the form under a finger. */
const SIGN_IN_READS = ['/api/auth/settings', '/api/social-platforms', '/api/settings/public']

interface StartFiles {
  signIn: string[]
  inside: string[]
  /** By address, or by the game that is its second segment. */
  pages: Record<string, string[]>
  /** What every other page asks for. */
  otherPages: string[]
  /** By language. */
  catalogues: Record<string, string>
  writer: string
}

/**
 * What the entry page runs. The service worker finds in `start`, the first constant,
 * what it has to keep for a start without a network.
 */
const script = ({ signIn, inside, pages, otherPages, catalogues, writer }: StartFiles) => `(() => {
  const start = ${JSON.stringify({ signIn, inside })}
  const pages = ${JSON.stringify(pages)}
  const catalogues = ${JSON.stringify(catalogues)}
  const reads = ${JSON.stringify(FIRST_READS)}
  let files = start.signIn
  const forAll = ${JSON.stringify(SIGN_IN_READS)}
  let asked = location.pathname === '/' ? forAll : []
  let texts = []
  try {
    texts = catalogues[localStorage.getItem('jebo_language')] || []
    const token = localStorage.getItem('qtm_token')
    if (token) {
      files = start.inside.concat(pages[location.pathname] || pages[location.pathname.split('/')[2]] || ${JSON.stringify(otherPages)})
      const known = JSON.parse(localStorage.getItem('qtm_user_cache'))
      // A record of the last minute is shown at once, and the client asks for changes itself.
      const isFresh = known && Date.now() - known.cachedAt < 60_000
      asked = (isFresh ? [] : ['/api/auth/me']).concat(reads[location.pathname] || [])
    }
    const ask = (address) => {
      // What everybody is told is asked for as the client does it: with a token that has ended it would be refused.
      const by = forAll.includes(address) ? null : token
      const headers = by ? { Authorization: 'Bearer ' + by } : {}
      return [address, { by, answer: fetch(address, { headers }).catch(() => null) }]
    }
    if (!('answersAhead' in window)) window.answersAhead = Object.fromEntries(asked.map(ask))
  } catch {}
  for (const file of files.concat(texts)) {
    const link = document.createElement('link')
    const isStyle = file.endsWith('.css')
    link.rel = isStyle ? 'preload' : 'modulepreload'
    if (isStyle) link.as = 'style'
    // As the client asks for it, or it would be asked for twice.
    link.crossOrigin = ''
    link.href = '/' + file
    document.head.append(link)
  }
  // The first date or sum that anybody writes makes the browser load its rules of writing, which would hold back the
  // balance. A worker has them loaded meanwhile.
  try {
    if (files !== start.signIn) new Worker('/${writer}')
  } catch {}
})()
`

/**
 * A small script beside the entry that asks for what is drawn next while the entry itself is still on its way:
 * the sign-in page, or the frame and the table for somebody who is signed in.
 */
export function loadAhead(): Plugin {
  let fileName = ''
  return {
    name: 'load-ahead',
    apply: 'build',
    generateBundle: {
      order: 'pre',
      handler(_options, bundle) {
        const chunks = new Map(
          Object.values(bundle).flatMap((output) => (output.type === 'chunk' ? [[output.fileName, output]] : [])),
        )
        const withImports = (name: string, found = new Set<string>()): Set<string> => {
          if (found.has(name)) return found
          found.add(name)
          chunks.get(name)?.imports.forEach((next) => withImports(next, found))
          return found
        }
        const chunkOf = (module: string) => [...chunks.values()].find(({ facadeModuleId }) => facadeModuleId?.endsWith(module))
        const entry = withImports(chunkOf('/index.html')?.fileName ?? '')
        const filesOf = (chunk: { fileName: string } | undefined) => {
          const own = [...withImports(chunk?.fileName ?? '')].filter((name) => !entry.has(name))
          return [...own, ...new Set(own.flatMap((name) => [...(chunks.get(name)?.viteMetadata?.importedCss ?? [])]))]
        }
        const filesFor = (module: string) => filesOf(chunkOf(module))
        const tables = [...chunks.values()].flatMap(({ facadeModuleId }) => {
          const [module, game] = TABLE.exec(facadeModuleId ?? '') ?? []
          return module === undefined || game === undefined ? [] : [[game, filesFor(module)]]
        })
        const inside = filesFor(FRAME)
        const pages = Object.entries(PAGES).map(([path, module]) => [
          path,
          filesFor(module).filter((name) => !inside.includes(name)),
        ])
        const otherPages = filesOf([...chunks.values()].find(({ name }) => name === 'later'))
        if ([SIGN_IN, FRAME, ...Object.values(PAGES)].flatMap(filesFor).some((file) => otherPages.includes(file))) {
          this.error('A start would load the texts of every page: see tools/start-modules.ts.')
        }
        const catalogues = [...chunks.values()].flatMap(({ facadeModuleId, fileName: name }) => {
          const [, code] = CATALOGUE.exec(facadeModuleId ?? '') ?? []
          return code === undefined ? [] : [[code.replace('_', '-'), name]]
        })
        const emit = (name: string, source: string) => this.getFileName(this.emitFile({ type: 'asset', name, source }))
        const source = script({
          signIn: filesFor(SIGN_IN),
          inside,
          pages: Object.fromEntries([...pages, ...tables]),
          otherPages,
          catalogues: Object.fromEntries(catalogues),
          writer: emit('writer.js', 'new Date().toLocaleDateString()\nclose()\n'),
        })
        fileName = emit('ahead.js', source)
      },
    },
    transformIndexHtml: {
      order: 'post',
      handler(html, { path }) {
        if (path !== '/index.html') return
        // Below the loading mark, the style sheet holds back the client but not the mark.
        const [styles = ''] = /<link rel="stylesheet".*?>/.exec(html) ?? []
        return {
          html: html.replace(styles, '').replace('</body>', `${styles}</body>`),
          tags: [{ tag: 'script', attrs: { async: true, src: `/${fileName}` }, injectTo: 'head' }],
        }
      },
    },
  }
}
