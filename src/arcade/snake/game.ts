/*
 * Runs matches from the first count-in to the final result. Each round is created, counted in and
 * then driven by an animation frame loop that steps the world, turns its events into sounds, texts
 * and shaking, moves the view and draws. When the round is decided the loop stops, and after a
 * short delay the result screen shows; the next round or the menu follows from there. `running`
 * tells whether the loop is alive, and `round` whether there is something to steer or redraw.
 */
import { element } from '../shared/element'
import { initAudio } from '../shared/game-audio'
import { addKillMsg, floatTxt, showToast, startHUD, updateHUD } from './hud'
import { bookMatch, bookRound, checkRoundEnd, type Choices, createMatch, isMatchOver, rankMatch, rankRound } from './match'
import { initRound, type Round, type RoundEvent } from './round'
import { type SnakeSave, writeSave } from './save'
import { countIn, showMatchResult, showRoundResult, SS, stopCounting } from './screens'
import { haptic, type Sounds } from './sound'
import type { Snake } from './snake'
import { stepRound } from './step'
import { hasPad, type View } from './view'

/**
 * Milliseconds that count as one unit of world time, about a frame at 60 Hz: 33.34 ms between
 * frames make a `dt` of 2.
 */
const FRAME_UNIT = 16.67
/** A late frame advances the world no further, so that nobody dies of a stall. */
const LONGEST_STEP = 3
const RESULT_DELAY = 800

export type Game = ReturnType<typeof createGame>

export function createGame(save: SnakeSave, sounds: Sounds, view: View) {
  let match = createMatch('solo')
  let round: Round | undefined
  let running = false
  let paused = false
  let lastTime = 0
  let resultTimer = 0

  function startMatch(choices: Choices | 'solo') {
    initAudio()
    match = createMatch(choices)
    nextRound()
  }

  function nextRound() {
    // A new match starts at 0, so its first round gets number 1.
    match.currentRound += 1
    round = initRound(match.playerCount, match.arena, match.soloMode, performance.now())
    SS('game')
    element('game').classList.remove('over')
    fitWindow()
    view.start(round)
    startHUD(round, match.soloMode ? '🕹️ فردي' : `الجولة ${match.currentRound}/${match.totalRounds}`)
    // Shows the round behind the count-in. It has to follow `startHUD`, which builds the blocks
    // that `updateHUD` fills.
    draw(round)
    countIn(sounds, () => {
      running = true
      // Set only when the counting ends, or the first step would include the whole count-in.
      lastTime = performance.now()
      requestAnimationFrame(gameLoop)
    })
  }

  function gameLoop(timestamp: number) {
    if (!running || !round) return
    try {
      // A frame's timestamp can lie slightly before the `lastTime` set at the start, hence the
      // lower bound. At the other end, 100 ms would be 6 units and are cut to 3.
      const dt = Math.min(Math.max((timestamp - lastTime) / FRAME_UNIT, 0), LONGEST_STEP)
      // Moves on during a pause as well, so that the first step after it covers just one frame.
      lastTime = timestamp
      if (!paused) play(round, dt)
      draw(round)
    } catch (error) {
      // A failing frame is logged and the loop goes on with the next one.
      console.error('GL:', error)
    }
    // `play` may have ended the round, so the flag is asked again.
    if (running) requestAnimationFrame(gameLoop)
  }

  function play(current: Round, dt: number) {
    const now = performance.now()
    stepRound(current, dt, now)
    // `splice(0)` empties the list while handing it over, so each event is announced once.
    for (const event of current.events.splice(0)) announce(event)
    view.follow(current, dt, now)
    // `checkRoundEnd` pays the survivor whenever it finds the round decided. `endRound` stops the
    // loop, which keeps that to one payment per round.
    if (checkRoundEnd(match, current)) endRound(current)
  }

  function draw(current: Round) {
    const now = performance.now()
    view.render(current, now)
    updateHUD(current, now)
  }

  function endRound({ snakes }: Round) {
    running = false
    // The survivor's reward is already in the score here and so counts towards the high score.
    bookRound(save, snakes)
    writeSave(save)
    element('game').classList.add('over')
    // The handle is kept so that `quitToMenu` can cancel a result still to come.
    resultTimer = window.setTimeout(() => showResult(snakes), RESULT_DELAY)
  }

  function showResult(snakes: Snake[]) {
    // From here on nobody's keys steer any more.
    round = undefined
    sounds.sfxWin()
    if (!isMatchOver(match)) {
      showRoundResult(match.currentRound, rankRound(snakes))
      return
    }
    const ranking = rankMatch(match, snakes)
    const coins = bookMatch(save, match, ranking[0]!)
    writeSave(save)
    showMatchResult(match.soloMode, ranking, coins)
  }

  function announce(event: RoundEvent) {
    switch (event.type) {
      case 'eaten':
        sounds.sfxEat(event.item.fruit.value)
        floatTxt(view.onScreen(event.item), `+${event.points}`, event.points >= 50 ? '#fbbf24' : '#22c55e')
        break
      case 'taken':
        sounds.sfxPU()
        haptic(30)
        floatTxt(view.onScreen(event.at), event.item.powerUp.name, '#a78bfa')
        if (event.item.powerUp.type === 'freeze') sounds.sfxFreeze()
        break
      case 'tier':
        // Only the first player's rise is heard, but everyone's is shown.
        if (event.snake.idx === 0) sounds.sfxTier()
        showToast(`${event.snake.tier.emoji} تطور: ${event.snake.tier.name}!`)
        break
      case 'died':
        announceDeath(event.snake, event.killer)
        break
      case 'shieldSpent':
        sounds.sfxShield()
        haptic(60)
        break
      case 'bounced':
        view.shake(4)
        break
    }
  }

  function announceDeath(snake: Snake, killer: Snake | undefined) {
    sounds.sfxDie()
    haptic(100)
    view.shake(8)
    // Running into oneself counts as a death without a killer.
    if (!killer || killer === snake) {
      addKillMsg(`لاعب ${snake.idx + 1} مات!`)
      return
    }
    const line = `لاعب ${killer.idx + 1} قضى على لاعب ${snake.idx + 1}`
    sounds.sfxKill()
    addKillMsg(line)
    showToast(`☠️ ${line}`)
  }

  function togglePause() {
    // No pausing during the count-in or after the end. While paused the loop keeps drawing but
    // does not step the world.
    if (!running) return
    paused = !paused
    element('pause').hidden = !paused
  }

  // Stops whatever could still bring up another screen, the delayed result and the count-in. A
  // frame already requested returns at once, as `running` is false.
  function quitToMenu() {
    running = paused = false
    round = undefined
    clearTimeout(resultTimer)
    stopCounting()
    element('pause').hidden = true
    SS('menu')
  }

  function fitWindow() {
    element('game').classList.toggle('with-pad', hasPad(match.soloMode))
    element('game').classList.toggle('shared', !match.soloMode)
  }

  window.addEventListener('resize', () => {
    if (!round) return
    fitWindow()
    view.resizeCanvas(match.soloMode)
    // Nothing else draws while a round is counted in or over.
    draw(round)
  })

  return {
    startMatch,
    nextRound,
    togglePause,
    quitToMenu,
    // Stays true during a pause, so the same key can end it.
    isRunning: () => running,
    /** A living snake of the current round, whatever is on the screen. */
    living: (idx: number) => round?.snakes.find((snake) => snake.idx === idx && snake.alive),
  }
}
