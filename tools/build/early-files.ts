import type { Plugin } from 'vite'
import { CLIENT, FIRST_PAGES, FRAME, SIGN_IN } from './start-modules.ts'

/**
 * The entry page names the client's files, so that they are on their way before the start script asks for them. Those of
 * the sign-in page and the frame it names for the service worker alone, which keeps them for a start without a network.
 */
export function earlyFiles(): Plugin {
  return {
    name: 'early-files',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(_html, { path, bundle = {} }) {
        if (path !== '/index.html') return
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
        const filesOf = (...modules: string[]) => {
          const files = new Set(chunks.filter(({ moduleIds }) => modules.some((module) => moduleIds.includes(module))))
          for (const { imports } of files) for (const chunk of chunks) if (imports.includes(chunk.fileName)) files.add(chunk)
          return files
        }
        const started = [...filesOf(CLIENT, SIGN_IN, FRAME, ...FIRST_PAGES)]
        if (started.some(({ moduleIds }) => moduleIds.some((id) => id.endsWith('/later-texts.ts')))) {
          throw new Error('A start would load the texts of every page, which tools/build/used-texts.ts keeps for later.')
        }
        const client = filesOf(CLIENT)
        const kept = [...filesOf(SIGN_IN, FRAME)].filter((file) => !client.has(file))
        const styles = [...client].flatMap(({ viteMetadata }) => [...(viteMetadata?.importedCss ?? [])])
        const link = (file: string, attrs: Record<string, string>) => ({
          tag: 'link',
          attrs: { ...attrs, crossorigin: true, href: `/${file}` },
        })
        return [
          // Not yet as style sheets, for which the loading screen would wait.
          ...styles.map((file) => link(file, { rel: 'preload', as: 'style' })),
          ...[...client].map(({ fileName }) => link(fileName, { rel: 'modulepreload' })),
          ...kept.map(({ fileName }) => link(fileName, { rel: 'offline' })),
        ]
      },
    },
  }
}
