import type { Plugin } from 'vite'

const SIGN_IN = 'src/account/sign-in/login-page.tsx'
const FRAME = 'src/player-app.tsx'
const TABLE = /src\/games\/(\w+)\/\1-game\.tsx$/

/** What the entry page runs; `inside` and `tables` are lists of files. */
const script = (signIn: string[], inside: string[], tables: Record<string, string[]>) => `(() => {
  const tables = ${JSON.stringify(tables)}
  const inside = ${JSON.stringify(inside)}.concat(tables[location.pathname.split('/')[2]] || [])
  let files = ${JSON.stringify(signIn)}
  try {
    if (localStorage.getItem('qtm_token')) files = inside
  } catch {}
  for (const file of files) {
    const link = document.createElement('link')
    link.rel = 'modulepreload'
    link.href = '/' + file
    document.head.append(link)
  }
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
        const chunks = new Map(Object.values(bundle).flatMap((output) => (output.type === 'chunk' ? [[output.fileName, output]] : [])))
        const withImports = (name: string, found = new Set<string>()): Set<string> => {
          if (found.has(name)) return found
          found.add(name)
          chunks.get(name)?.imports.forEach((next) => withImports(next, found))
          return found
        }
        const chunkOf = (module: string) => [...chunks.values()].find(({ facadeModuleId }) => facadeModuleId?.endsWith(module))
        const entry = withImports(chunkOf('/index.html')?.fileName ?? '')
        const filesFor = (module: string) => [...withImports(chunkOf(module)?.fileName ?? '')].filter((name) => !entry.has(name))
        const tables = [...chunks.values()].flatMap(({ facadeModuleId }) => {
          const [module, game] = TABLE.exec(facadeModuleId ?? '') ?? []
          return module === undefined || game === undefined ? [] : [[game, filesFor(module)]]
        })
        const source = script(filesFor(SIGN_IN), filesFor(FRAME), Object.fromEntries(tables))
        fileName = this.getFileName(this.emitFile({ type: 'asset', name: 'ahead.js', source }))
      },
    },
    transformIndexHtml: (_html, { path }) =>
      path === '/index.html' ? [{ tag: 'script', attrs: { async: true, src: `/${fileName}` }, injectTo: 'head' }] : [],
  }
}
