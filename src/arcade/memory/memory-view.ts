/*
 * Shows the state of a memory game on the page and lights its pads. `updUI` and `showResult` read
 * the game and write its numbers out, without changing it. The pads have a state of their own: a
 * count of flashes for each, which decides whether an earlier flash may still darken its pad.
 */
import { element, write } from '../shared/element'
import type { MemoryGame } from './memory-rules'

const TOP_LEVEL = 20
const ADVANCED_LEVEL = 10

/**
 * A pad's number is its position in the document, so the order in the markup matters.
 */
export const pads = [...document.querySelectorAll<HTMLElement>('.pad')]
const message = element('message')
const lives = element('lives')
/** A pad pressed twice in a row stays lit until its last flash is over. */
const flashes = pads.map(() => 0)

export function updUI(game: MemoryGame): void {
  write('level', game.level)
  write('score', game.score)
  write('best', game.best)
  write('longest', game.longestSeq)
  write('hints', game.hints)
  // Level 5 fills a quarter; from level 20 on the bar stays full.
  element('levelFill').style.width = `${Math.min(1, game.level / TOP_LEVEL) * 100}%`
  renderLives(game)
}

function renderLives({ lives: left, maxLives }: MemoryGame): void {
  // The hearts are empty spans, so the label carries the count for screen readers.
  lives.ariaLabel = `المحاولات: ${left} من ${maxLives}`
  lives.replaceChildren(
    ...Array.from({ length: maxLives }, (_, index) => {
      const heart = document.createElement('span')
      heart.className = index < left ? 'heart' : 'heart lost'
      return heart
    }),
  )
}

export function setMsg(text: string, tone: 'plain' | 'success' | 'error' = 'plain'): void {
  message.textContent = text
  message.className = tone
}

export function setPadsDisabled(disabled: boolean): void {
  // This only announces the state: an element with `aria-disabled` still receives presses.
  for (const pad of pads) pad.ariaDisabled = String(disabled)
}

/** Lights the pad and answers what darkens it again. */
export function lightPad(index: number): () => void {
  // Each flash remembers its number. If a second one makes the count 2, the darkening function of
  // flash 1 finds 2 instead of 1 and leaves the pad lit.
  const flash = (flashes[index] = (flashes[index] ?? 0) + 1)
  const pad = pads[index]
  // Removed and drawn once without it, so that a second flash in a row can be seen.
  pad?.classList.remove('lit')
  // Reading the width forces a layout; without it the browser would merge the removal and the
  // adding.
  void pad?.offsetWidth
  pad?.classList.add('lit')
  return () => {
    if (flashes[index] === flash) pad?.classList.remove('lit')
  }
}

export function framePads(wrong: boolean): void {
  for (const pad of pads) pad.classList.toggle('wrong', wrong)
}

export function darkenPads(): void {
  framePads(false)
  for (const pad of pads) pad.classList.remove('lit')
}

export function showResult({ level, score, longestSeq }: MemoryGame): void {
  const isAdvanced = level >= ADVANCED_LEVEL
  write('overTitle', isAdvanced ? '🏆 رائع!' : 'انتهت اللعبة')
  write('overLine', isAdvanced ? 'وصلت لمستوى متقدم — أداء ممتاز' : 'حاول مرة أخرى — يمكنك التحسن')
  write('overLevel', level)
  write('overScore', score)
  write('overLongest', longestSeq)
}
