/*
 * Runs a memory game in which the player repeats a growing sequence of lit pads. One shared game
 * object holds the state: the rules change it, the view draws it, and this code joins both with
 * sounds, waits and input. A round plays the sequence with input locked, then takes presses until
 * the level is done, a mistake replays the sequence, or the game is lost. Since the steps wait on
 * timers, a new game first ends those still running.
 */
import '../shared/game-page.css'
import './memory.css'
import { element, onClick } from '../shared/element'
import { initAudio, playSound } from '../shared/game-audio'
import { pressedKey } from '../shared/pressed-key'
import { shareResult } from '../shared/share-result'
import { addToSeq, judgePress, openGame, PAD_COUNT, payReplay, resetGame, takeHint } from './memory-rules'
import { darkenPads, framePads, lightPad, pads, setMsg, setPadsDisabled, showResult, updUI } from './memory-view'
import { endTimers, wait } from './timers'

const BEST_KEY = 'jebo-mem-best'
/** E4, G4, C5 and E5, in Hz. */
const TONES = [329.6, 392, 523.3, 659.3]

const game = openGame()
const overOverlay = element<HTMLDialogElement>('overOverlay')
const strictChk = element<HTMLInputElement>('strictChk')
const soundChk = element<HTMLInputElement>('soundChk')
const speedButtons = [...document.querySelectorAll<HTMLElement>('[data-speed]')]

function loadBest(): void {
  try {
    // Missing or unreadable text gives NaN, which becomes 0, and a negative number is raised to 0.
    game.best = Math.max(0, Number.parseInt(localStorage.getItem(BEST_KEY) ?? '', 10) || 0)
  } catch {
    // Without storage the best score of this visit counts.
  }
}

function saveBest(): void {
  if (game.score <= game.best) return
  // Set before storage is tried, so the new best counts even when writing fails.
  game.best = game.score
  try {
    localStorage.setItem(BEST_KEY, String(game.best))
  } catch {
    // The best score holds until the page closes.
  }
}

function playTone(pad: number, duration: number): void {
  const frequency = TONES[pad]
  // A pad without a tone stays silent.
  if (frequency && game.soundOn) playSound({ frequency, duration, wave: 'sine', gain: 0.08, fades: true })
}

function playError(): void {
  if (game.soundOn) playSound({ frequency: 120, duration: 250, wave: 'sawtooth', gain: 0.06 })
}

function startGame(): void {
  // Old waits end before the state is reset, or an earlier sequence could go on into the new game.
  // The pads are darkened because a flash cut short may not have put out its own.
  endTimers()
  darkenPads()
  initAudio()
  resetGame(game)
  loadBest()
  addToSeq(game)
  updUI(game)
  void playSeq()
}

async function playSeq(): Promise<void> {
  // Locked until the last pad is dark, then the player starts from the first pad again. At a speed
  // of 500, three pads take 400 + 3 × 580 = 2140 milliseconds.
  game.inputLocked = true
  setPadsDisabled(true)
  setMsg('شاهد التسلسل...')
  await wait(400)
  // The speed is read for each pad, so a change takes effect in the middle of a sequence.
  for (const pad of game.seq) await flashPad(pad, game.speed)
  game.inputLocked = false
  game.userIdx = 0
  setPadsDisabled(false)
  setMsg('دورك — أعد التسلسل')
}

async function flashPad(pad: number, duration: number): Promise<void> {
  const darken = lightPad(pad)
  // The tone ends before the light: a flash of 200 milliseconds sounds for 160.
  playTone(pad, 0.8 * duration)
  await wait(duration)
  darken()
  // The dark gap keeps the same pad twice in a row from looking like one long flash.
  await wait(80)
}

function onPadClick(pad: number): void {
  if (game.inputLocked || !game.playing) return
  // Browsers let sound start only from a player's action, so each press makes sure of it.
  initAudio()
  void flashPad(pad, 200)
  const verdict = judgePress(game, pad)
  if (verdict === 'levelDone') void nextLevel()
  if (verdict === 'wrong' || verdict === 'lost') void endPass(verdict)
  // Comes last: nextLevel has run up to its first wait by then, so a new best score is already
  // drawn.
  updUI(game)
}

async function nextLevel(): Promise<void> {
  saveBest()
  setPadsDisabled(true)
  setMsg(`🎉 أحسنت! المستوى ${game.level}`, 'success')
  await wait(900)
  // The sequence grows only here; after a mistake the same one is played again.
  addToSeq(game)
  void playSeq()
}

async function endPass(verdict: 'wrong' | 'lost'): Promise<void> {
  setPadsDisabled(true)
  void errorFlash()
  if (verdict === 'lost') {
    setMsg(game.strict ? '❌ خطأ — الوضع الصارم!' : '💔 نفدت المحاولات!', 'error')
    await wait(600)
    return gameOver()
  }
  setMsg(`❌ خطأ — ${game.lives} محاولات متبقية`, 'error')
  await wait(800)
  void playSeq()
}

async function errorFlash(): Promise<void> {
  framePads(true)
  playError()
  await wait(400)
  framePads(false)
}

function replaySeq(): void {
  if (!payReplay(game)) return
  updUI(game)
  void playSeq()
}

function useHint(): void {
  const pad = takeHint(game)
  if (pad === undefined) return
  updUI(game)
  void flashPad(pad, 350)
}

function gameOver(): void {
  game.playing = false
  // Saved before drawing, so that the result can show the new best score.
  saveBest()
  updUI(game)
  showResult(game)
  overOverlay.showModal()
}

// The touch listener has to be non-passive, or preventDefault would have no effect.
pads.forEach((pad, index) => {
  pad.addEventListener('click', () => onPadClick(index))
  pad.addEventListener(
    'touchstart',
    (event) => {
      // A finger plays as it touches; the click that would follow must not count again.
      event.preventDefault()
      onPadClick(index)
    },
    { passive: false },
  )
})

for (const button of speedButtons) {
  button.addEventListener('click', () => {
    game.speed = Number(button.dataset.speed)
    for (const other of speedButtons) other.ariaPressed = String(other === button)
  })
}

strictChk.addEventListener('change', () => (game.strict = strictChk.checked))
soundChk.addEventListener('change', () => (game.soundOn = soundChk.checked))
onClick('btnStart', startGame)
onClick('btnHint', useHint)
onClick('btnReplay', replaySeq)
onClick('oRestart', () => {
  overOverlay.close()
  startGame()
})
onClick('oShare', () => {
  const text = `وصلت للمستوى ${game.level} بـ ${game.score} نقطة في JEBO Memory! 🧠`
  void shareResult('JEBO Memory', text)
})

document.addEventListener('keydown', (event) => {
  if (event.repeat) return
  const key = pressedKey(event)
  // Key '1' is pad 0. Key '0' gives -1 and a letter gives NaN, and both fail the range check.
  const pad = Number(key) - 1
  if (key === 'r') replaySeq()
  else if (pad >= 0 && pad < PAD_COUNT) onPadClick(pad)
})
// The window stays until a new game begins.
overOverlay.addEventListener('cancel', (event) => event.preventDefault())

// Shows the stored best score before the first game begins.
loadBest()
updUI(game)
