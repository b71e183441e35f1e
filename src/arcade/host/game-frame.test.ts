import { expect, test } from 'vitest'
import { gameFrame } from '@/arcade/host/game-frame'

const page = 'https://play.example/play/blocks'

test.each([
  ['https://games.example/a', '', 'allow-scripts allow-same-origin', 'https://games.example'],
  ['https://games.example/a', 'allow-scripts', 'allow-scripts', null],
  ['https://play.example:8443/a', '', 'allow-scripts allow-same-origin', 'https://play.example:8443'],
  ['/hosted/a', '', 'allow-scripts', null],
  ['https://play.example/a', 'allow-scripts\tAllow-Same-Origin allow-popups', 'allow-scripts allow-popups', null],
])('%s with "%s" gets "%s"', (address, permissions, sandbox, origin) =>
  expect(gameFrame(address, permissions, page)).toMatchObject({ sandbox, origin }),
)

test.each(['', 'javascript:alert(1)', 'data:text/html,x', 'blob:https://play.example/1', 'https://'])(
  '%j is no game',
  (address) => expect(gameFrame(address, '', page)).toBeNull(),
)
