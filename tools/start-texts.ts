import type { Plugin } from 'vite'
import { startTexts } from '../src/core/translation/start-texts.ts'

/** Puts the texts themselves into the module that picks them, and leaves the whole catalogue out of the entry. */
export function startTextsOnly(): Plugin {
  return {
    name: 'start-texts',
    apply: 'build',
    enforce: 'pre',
    transform(_code, id) {
      if (id.endsWith('/core/translation/start-texts.ts')) return `export const startTexts = ${JSON.stringify(startTexts)}`
    },
  }
}
