/*
 * Turns keys, swipes and the on-screen pad into headings and dashes. The handlers only set a
 * snake's `targetAngle` or its dash; the round picks these up when it is stepped. Snakes are
 * always fetched through `game.living`, so the dead, or a game without a round, ignore input. Keys
 * can steer several players, while swipes and pad steer the first.
 */
import { element } from '../shared/element'
import { createPressMemory, startDash, steeringOf, swipeHeading } from './controls'
import { DOWN, LEFT, RIGHT, UP } from './data'
import type { Game } from './game'
import type { Snake } from './snake'
import { haptic, type Sounds } from './sound'

/**
 * To be called once: the listeners are never removed, and a second set would toggle the pause
 * twice per key.
 */
export function listenToPlayers(game: Game, sounds: Sounds) {
  const isDoublePress = createPressMemory()

  function dash(snake: Snake | undefined) {
    // A refused dash makes neither sound nor vibration.
    if (!snake || !startDash(snake)) return
    sounds.sfxDash()
    haptic(30)
  }

  function steer(heading: number | undefined) {
    const snake = game.living(0)
    // A heading of 0 is valid, hence the comparison with undefined. A swipe without a clear
    // heading leaves the course as it is.
    if (snake && heading !== undefined) snake.targetAngle = heading
  }

  window.addEventListener('keydown', (event) => {
    // Shortcuts of the browser stay with the browser.
    if (event.ctrlKey || event.metaKey || event.altKey) return
    if (event.key === ' ' || event.key === 'Escape') {
      // On the menus the space bar presses the focused button.
      if (!game.isRunning()) return
      event.preventDefault()
      game.togglePause()
      return
    }
    if (event.key === 'Shift') dash(game.living(0))
    const steering = steeringOf(event)
    const snake = steering && game.living(steering.idx)
    if (!snake) return
    // Reached only for a steering key of a living snake, so other keys keep their usual effect.
    event.preventDefault()
    snake.targetAngle = steering.heading
    if (isDoublePress(snake.idx, event.key, performance.now())) dash(snake)
  })

  window.addEventListener('keyup', (event) => {
    const snake = event.key === 'Shift' ? game.living(0) : undefined
    if (snake) snake.dashing = false
  })

  listenToSwipes(element('arena'), steer)
  for (const [id, heading] of [
    ['pad-up', UP],
    ['pad-left', LEFT],
    ['pad-right', RIGHT],
    ['pad-down', DOWN],
  ] as const) {
    // A tap may fire both events; setting the same heading twice changes nothing.
    const mDir = () => steer(heading)
    element(id).addEventListener('touchstart', mDir, { passive: true })
    element(id).addEventListener('click', mDir)
  }
}

function listenToSwipes(canvas: HTMLElement, steer: (heading: number | undefined) => void) {
  let start: Touch | undefined
  canvas.addEventListener('touchstart', (event) => {
    // Keeps the browser from scrolling or sending mouse events for the touch.
    event.preventDefault()
    // The finger that came down last is the one followed.
    start = event.changedTouches[0]
  })
  canvas.addEventListener('touchmove', (event) => event.preventDefault())
  canvas.addEventListener('touchend', (event) => {
    event.preventDefault()
    // Another finger may rest on the pad.
    const end = [...event.changedTouches].find(({ identifier }) => identifier === start?.identifier)
    if (start && end) steer(swipeHeading(end.clientX - start.clientX, end.clientY - start.clientY))
  })
}
