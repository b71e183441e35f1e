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

const startSolo = () => game.startMatch('solo')
const startArena = () => game.startMatch(choices)
const showSetup = () => SS('setup')

const actions: Record<string, () => void> = {
  menu: game.quitToMenu,
  howto: () => SS('howto'),
  skins: () => SS('skins'),
  setup: showSetup,
  solo: startSolo,
  arena: startArena,
  next: game.nextRound,
  pause: game.togglePause,
}
for (const button of document.querySelectorAll<HTMLElement>('[data-go]')) {
  button.addEventListener('click', actions[button.dataset.go!]!)
}
