/*
 * Switches between the screens of the page and fills them with the menu, skins, setup choices,
 * countdown and results. `SS` shows one screen and then sends it a `show` event, on which the menu
 * and the skin shop redraw themselves from the save. Clicks change the save or the choices object
 * in place, so whoever holds the same object sees the new values. The countdown runs on a single
 * shared timer, which `stopCounting` can cancel.
 */
import { element } from '../shared/element'
import { ARENAS, SKINS, type Skin, type SkinId } from './data'
import { createElement } from './hud'
import type { Choices } from './match'
import { disc, RATIO } from './paint'
import { chooseSkin, equippedSkin, type SnakeSave, writeSave } from './save'
import type { Snake } from './snake'
import type { Sounds } from './sound'

type Stem = 'menu' | 'howto' | 'setup' | 'skins' | 'game' | 'roundres' | 'matchres'

const arabicDigits = new Intl.NumberFormat('ar-EG-u-nu-arab')

/** Shows one screen and hides the others. */
export function SS(stem: Stem) {
  for (const screen of document.querySelectorAll<HTMLElement>('.screen')) screen.hidden = screen.id !== stem
  // Listeners run before `dispatchEvent` returns, so a screen is up to date as soon as `SS` is
  // done. The event does not bubble and must be listened for on the screen itself.
  element(stem).dispatchEvent(new Event('show'))
}

/**
 * Meant to be called once per page, as each call adds its listeners again.
 */
export function wireMenu(save: SnakeSave) {
  function updateMenu() {
    element('coins').textContent = arabicDigits.format(save.coins)
    element('high-score').textContent = arabicDigits.format(save.hs)
    showSoundSign()
  }

  function showSoundSign() {
    element('sound').textContent = save.muted ? '🔇' : '🔊'
  }

  function toggleSnd() {
    save.muted = !save.muted
    writeSave(save)
    showSoundSign()
  }

  function renderSkins() {
    element('skin-cards').replaceChildren(...SKINS.map(skinCard))
  }

  function skinCard(skin: Skin): HTMLElement {
    // An unknown skin in the save counts as `default`, so one card is still marked as equipped.
    const isEquipped = equippedSkin(save) === skin.id
    // The equipped skin counts as owned even if the stored list lacks it.
    const isOwned = isEquipped || save.owned.includes(skin.id)
    const card = document.createElement('button')
    card.className = 'card'
    card.classList.toggle('owned', isOwned)
    card.setAttribute('aria-pressed', String(isEquipped))
    const preview = document.createElement('canvas')
    drawSkinPrev(preview, skin.id)
    const state = isEquipped ? '✅ مُجهّز' : isOwned ? 'مملوك' : `${skin.price} 🪙`
    card.append(preview, createElement('name', skin.name), createElement('state', state))
    card.addEventListener('click', () => {
      // False means that the skin is already on or too expensive, so there is nothing to store or
      // redraw.
      if (!chooseSkin(save, skin)) return
      writeSave(save)
      renderSkins()
      // Redrawing has removed the clicked button and the focus with it. The card now equipped
      // takes the focus, so that keyboard users keep their place.
      element('skin-cards').querySelector<HTMLElement>('[aria-pressed=true]')?.focus()
    })
    return card
  }

  element('menu').addEventListener('show', updateMenu)
  element('skins').addEventListener('show', renderSkins)
  element('sound').addEventListener('click', toggleSnd)
  updateMenu()
}

function drawSkinPrev(canvas: HTMLCanvasElement, skin: SkinId) {
  // At a `RATIO` of 1.5 the canvas gets 75 points a side; the scale lets the drawing below go on
  // in 50 units.
  canvas.width = canvas.height = 50 * RATIO
  const ctx = canvas.getContext('2d')!
  ctx.scale(RATIO, RATIO)
  ctx.fillStyle = '#0a0a1a'
  ctx.fillRect(0, 0, 50, 50)
  // Dot 4 is the head at x = 42, and the body follows to the left as far as x = 10.
  for (let dot = 4; dot >= 0; dot--) {
    const isHead = dot === 4
    ctx.globalAlpha = isHead ? 1 : 1 - 0.08 * dot
    disc(ctx, { x: 10 + 8 * dot, y: 25 }, isHead ? 5 : 4, previewColor(skin, dot, isHead))
  }
}

function previewColor(skin: SkinId, dot: number, isHead: boolean): string {
  // The record type demands an entry for each `SkinId`, so a skin added without colours fails to
  // compile. Rainbow hues run from 200 at the head down to 0.
  const colors: Record<SkinId, [head: string, body: string]> = {
    default: ['#22c55e', '#22c55e'],
    rainbow: [`hsl(${50 * dot}, 85%, 55%)`, `hsl(${50 * dot}, 85%, 55%)`],
    fire: ['#ff4500', '#ff6b00'],
    neon: ['#ff00ff', '#ff00ff'],
    metallic: ['#e0e0e0', '#a0a0a0'],
    golden: ['#ffd700', '#daa520'],
  }
  return colors[skin][isHead ? 0 : 1]
}

/** The rows of the setup screen; answers what they show as chosen. */
export function wireSetup(): Choices {
  // The buttons keep writing to this very object after it is returned. Read it when the match
  // starts; a copy made earlier would miss later clicks.
  const choices: Choices = { playerCount: 2, arena: 0, totalRounds: 3 }
  const selPC = (players: number) => (choices.playerCount = players)
  const selArena = (arena: number) => (choices.arena = arena)
  const selRounds = (rounds: number) => (choices.totalRounds = rounds)
  fillRow('player-counts', [2, 3, 4], choices.playerCount, selPC)
  // The values are indexes into `ARENAS`, so each of them must exist there.
  fillRow('arenas', [0, 1, 2, 3], choices.arena, selArena, (index) => {
    const { icon, name } = ARENAS[index]!
    return [createElement('icon', icon), createElement('name', name)]
  })
  fillRow('round-counts', [1, 3, 5], choices.totalRounds, selRounds)
  return choices
}

function fillRow(
  id: string,
  values: number[],
  chosen: number,
  choose: (value: number) => void,
  content: (value: number) => (string | Node)[] = (value) => [String(value)],
) {
  const buttons = values.map((value) => {
    const button = document.createElement('button')
    button.className = 'choice'
    button.append(...content(value))
    button.setAttribute('aria-pressed', String(value === chosen))
    button.addEventListener('click', () => {
      choose(value)
      // Exactly one button of the row stays pressed. `buttons` is read on a click, long after
      // `map` has filled it.
      for (const other of buttons) other.setAttribute('aria-pressed', String(other === button))
    })
    return button
  })
  element(id).replaceChildren(...buttons)
}

const COUNT_STEP = 800
/**
 * Shared by the whole module, so one countdown at a time: a second would overwrite the timer of
 * the first, which could then no longer be stopped.
 */
let countTimer = 0

export function countIn(sounds: Sounds, start: () => void) {
  const texts = ['3', '2', '1', '🚀']
  const overlay = element('countdown')
  // The first text shows at once and the others follow every 800 ms: the rocket at 2400 ms, and
  // `start` at 3200 ms, when the list has run empty and the overlay is hidden.
  const step = () => {
    const text = texts.shift()
    overlay.hidden = text === undefined
    if (text === undefined) return start()
    // A new element, so that each text pops in anew.
    overlay.replaceChildren(createElement('count', text))
    if (text === '🚀') sounds.sfxStart()
    else sounds.sfxCount()
    countTimer = window.setTimeout(step, COUNT_STEP)
  }
  step()
}

export function stopCounting() {
  // Cancelling the pending step also keeps `start` from being called.
  clearTimeout(countTimer)
  element('countdown').hidden = true
}

export function showRoundResult(round: number, ranking: Snake[]) {
  // Nobody left alive means a draw. The winner of a round is the survivor, whatever the scores
  // say.
  const survivor = ranking.find(({ alive }) => alive)
  element('round-title').textContent = survivor ? `🏆 لاعب ${survivor.idx + 1} فاز!` : '💀 تعادل!'
  element('round-line').textContent = `الجولة ${round} — النتائج`
  element('round-rows').replaceChildren(...buildResultsTable(ranking))
  SS('roundres')
}

export function showMatchResult(solo: boolean, ranking: Snake[], coins: number) {
  // Here the first of the ranking wins, alive or not, so the list must come sorted and must not be
  // empty.
  const winner = ranking[0]!
  element('match-title').textContent = solo ? '🏁 انتهت!' : '🏆 الفائز!'
  element('winner').replaceChildren(playerName(winner), ` — ${arabicDigits.format(winner.score)} نقطة`)
  element('match-rows').replaceChildren(...buildResultsTable(ranking))
  element('earned').textContent = `+${coins} 🪙`
  SS('matchres')
}

function playerName({ idx, col }: Snake): HTMLElement {
  const name = document.createElement('span')
  name.textContent = `● لاعب ${idx + 1}`
  name.style.color = col.head
  return name
}

function buildResultsTable(snakes: Snake[]): HTMLTableRowElement[] {
  return snakes.map((snake, index) => {
    const row = document.createElement('tr')
    // Rows keep the order of the list; the fourth has no medal and shows a plain 4.
    const place = ['🥇', '🥈', '🥉'][index] ?? String(index + 1)
    const { tier } = snake
    const cells = [
      place,
      playerName(snake),
      arabicDigits.format(snake.score),
      String(snake.kills),
      String(snake.fruitsEaten),
      tier.emoji + tier.name,
    ]
    for (const cell of cells) row.insertCell().append(cell)
    return row
  })
}
