/*
 * Keeps the texts around the arena up to date and shows short messages over it. `startHUD` builds
 * a block for each snake at the start of a round and has to run before `updateHUD`, which looks
 * these blocks up by the snake's `idx` in every frame. Messages are separate elements that remove
 * themselves after a while.
 */
import { element } from '../shared/element'
import type { Weather } from './data'
import type { Round } from './round'
import { has, isFrozen, type Point, type Snake } from './snake'

const weatherLabels: Record<Weather, string> = {
  clear: '',
  rain: '🌧️ مطر',
  fog: '🌫️ ضباب',
  storm: '⛈️ عاصفة',
  nebula: '🌌 سديم',
  meteor: '☄️ شهب',
  glitch: '👾 خلل',
  pulse: '💜 نبض',
}

/**
 * Pairs of sign and effect name; the signs appear in this order. Freezing is missing because it is
 * asked through `isFrozen`.
 */
const signs = [
  ['🛡️', 'shield'],
  ['⚡', 'speed'],
  ['💎', 'multi'],
  ['🧲', 'magnet'],
  ['👻', 'ghost'],
] as const

export function createElement(className: string, text = ''): HTMLElement {
  return Object.assign(document.createElement('div'), { className, textContent: text })
}

/** Called in every frame, in which most texts are still the same. */
function setText(place: HTMLElement, text: string) {
  // Assigning `textContent` replaces the child nodes even when the text is equal, so unchanged
  // texts are left alone.
  if (place.textContent !== text) place.textContent = text
}

interface Block {
  frame: HTMLElement
  score: HTMLElement
  state: HTMLElement
}

/**
 * Positions follow `round.snakes`, and `updateHUD` relies on them being equal to each snake's
 * `idx`.
 */
let blocks: Block[] = []

export function startHUD(round: Round, roundLabel: string) {
  blocks = round.snakes.map(({ col }) => {
    const [frame, score, state] = [createElement('player'), createElement('score'), createElement('state')]
    frame.style.setProperty('--dot', col.dot)
    frame.append(score, state)
    return { frame, score, state }
  })
  element('players').replaceChildren(...blocks.map(({ frame }) => frame))
  element('round-label').textContent = roundLabel
  element('weather-label').textContent = weatherLabels[round.currentWeather]
  // Messages of the round before must not linger in the new one.
  element('kill-feed').replaceChildren()
}

export function updateHUD({ snakes }: Round, now: number) {
  for (const snake of snakes) {
    const { frame, score, state } = blocks[snake.idx]!
    setText(score, String(snake.score))
    setText(state, `${snake.tier.emoji}${snake.length} ${effectSigns(snake, now)}`)
    frame.classList.toggle('dead', !snake.alive)
  }
  // Badge and dash bar belong to the first snake alone, however many play.
  const [first] = snakes
  if (!first) return
  const badge = element('tier-badge')
  setText(badge, `${first.tier.emoji} ${first.tier.name}`)
  badge.style.color = first.tier.color ?? first.col.head
  // An energy of 42.4 is rounded to 42 and gives scaleY(0.42).
  element('dash-energy').style.transform = `scaleY(${Math.round(first.dashEnergy) / 100})`
}

function effectSigns(snake: Snake, now: number): string {
  const active = signs.filter(([, effect]) => has(snake, effect, now)).map(([sign]) => sign)
  return active.join('') + (isFrozen(snake, now) ? '❄️' : '')
}

function showFor(parent: HTMLElement, text: HTMLElement, duration: number) {
  parent.append(text)
  // Removing an element that has already left the page does nothing, so `addKillMsg` may drop
  // lines before their time is up.
  setTimeout(() => text.remove(), duration)
}

export function floatTxt({ x, y }: Point, text: string, color: string) {
  const float = createElement('float', text)
  // The coordinates are pixels inside the game element, which is why callers convert world
  // positions first.
  float.style.cssText = `left: ${x}px; top: ${y}px; color: ${color}`
  showFor(element('game'), float, 900)
}

export const showToast = (text: string) => showFor(element('game'), createElement('banner', text), 3000)

export function addKillMsg(text: string) {
  const feed = element('kill-feed')
  showFor(feed, createElement('kill', text), 3000)
  // New lines are appended at the end, so the first child is the oldest: a sixth message pushes it
  // out.
  while (feed.children.length > 5) feed.firstElementChild!.remove()
}
