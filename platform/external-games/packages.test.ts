/*
 * Packs small archives in memory and checks which paths unpack returns and with which words it
 * refuses.
 */
import { strToU8, zipSync } from 'fflate'
import { expect, test } from 'vitest'
import { unpack } from './packages'

const file = strToU8('<h1>Game</h1>'.repeat(9))

test.each([
  ['at its root', { 'index.html': file, 'art/cat.svg': file }],
  ['in one folder', { 'game/index.html': file, 'game/art/cat.svg': file }],
])('a game begins %s', (_where, files) => {
  expect([...unpack(zipSync(files), 'index.html').keys()]).toEqual(['index.html', 'art/cat.svg'])
})

const damaged = zipSync({ 'index.html': file })
// The local header takes 30 bytes and the name "index.html" 10, so this overwrites the start of
// the compressed content. The listing at the archive's end stays readable, and only the actual
// unpacking fails.
damaged.fill(255, 40, 48)

test.each([
  ['no package', strToU8('hello'), 'no ZIP file'],
  ['a damaged one', damaged, 'damaged'],
  ['one without its entry file', zipSync({ 'start.html': file }), '"index.html"'],
  ['one that reaches outside', zipSync({ 'index.html': file, 'art/../../x': file }), 'outside'],
])('%s is refused in words', (_what, packed, reason) => {
  expect(() => unpack(packed, 'index.html')).toThrow(reason)
})
