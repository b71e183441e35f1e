import { element } from '../shared/element'

const showPreview = (isShown: boolean) => element('stage').classList.toggle('previewing', isShown)

/** After a Tab the space bar presses the focused button or box, and doesn't show the picture. */
let isByKeys = false

function isForControl(target: EventTarget | null): boolean {
  if (!(target instanceof Element) || !target.matches('button:not(#btnPreview), select, input')) return false
  return isByKeys || target.closest('dialog') !== null
}

/** The picture shows as long as its button or the space bar is held. */
export function attachPreview(): void {
  element('btnPreview').addEventListener('pointerdown', () => showPreview(true))
  for (const release of ['pointerup', 'pointercancel', 'blur']) window.addEventListener(release, () => showPreview(false))

  document.addEventListener('pointerdown', () => (isByKeys = false))
  document.addEventListener('keydown', (event) => {
    if (event.key === 'Tab') isByKeys = true
    if (event.key !== ' ' || isForControl(event.target)) return
    event.preventDefault()
    showPreview(true)
  })
  document.addEventListener('keyup', ({ key }) => {
    if (key === ' ') showPreview(false)
  })
}
