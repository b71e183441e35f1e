/*
 * Starts the page: loads the save, builds sounds, view and game around that one object, and
 * connects menus, input and buttons. The game must exist before the input and the button actions
 * that refer to it.
 */
import './snake.css'
import { element } from '../shared/element'
import { createGame } from './game'
import { listenToPlayers } from './input'
import { loadSave } from './save'
import { SS, wireMenu, wireSetup } from './screens'
import { createSounds } from './sound'
import { createView } from './view'

const save = loadSave()
const sounds = createSounds(save)
const game = createGame(save, sounds, createView(element('arena'), element('minimap'), save))
wireMenu(save)
const choices = wireSetup()
listenToPlayers(game, sounds)

/**
 * Keys are the `data-go` values of the buttons. The game's functions can be passed bare because
 * they use no `this`.
 */
const actions: Record<string, () => void> = {
  menu: game.quitToMenu,
  howto: () => SS('howto'),
  skins: () => SS('skins'),
  setup: () => SS('setup'),
  solo: () => game.startMatch('solo'),
  // `choices` is read at the moment of the click.
  arena: () => game.startMatch(choices),
  next: game.nextRound,
  pause: game.togglePause,
}
for (const button of document.querySelectorAll<HTMLElement>('[data-go]')) {
  button.addEventListener('click', actions[button.dataset.go!]!)
}
