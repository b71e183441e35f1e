import { beforeAll, expect, test, vi } from 'vitest'
import { storeTiles } from './store-links'

beforeAll(() => void vi.stubGlobal('location', new URL('https://jebo.example/install-app')))

const google = 'https://play.google.com/store/apps/details?id=example'
const apple = 'https://apps.apple.com/app/id1'

test.each([
  [{}, ['Google Play: none', 'App Store: none']],
  [{ store_apple_url: apple }, [`App Store: ${apple}`, 'Google Play: none']],
  [{ store_google_play_url: google, store_apple_url: apple, store_show_google_play: 'no' }, [`Google Play: ${google}`, `App Store: ${apple}`]],
  [{ store_google_play_url: 'javascript:alert(1)', store_show_apple: 'false' }, ['Google Play: none']],
  [{ store_show_google_play: 'false', store_show_apple: 'false' }, []],
])('of %j the page shows %j', (links, shown) => {
  expect(storeTiles(links).map(({ name, url }) => `${name}: ${url ?? 'none'}`)).toEqual(shown)
})
