const BANNER_ID = 'app-update-banner'
const GATE_ID = 'app-force-update-gate'

// Both languages at once: the notice doesn't wait for a catalogue.
const ARABIC = 'تحديث جديد متاح —'
const ENGLISH = 'A new update is available'
const BUTTON = 'تحديث / Update'

function createPart(text: string): HTMLElement {
  const part = document.createElement('span')
  part.className = 'inline-block'
  part.textContent = text
  return part
}

/** Each language has a line of its own where both don't fit in one. */
function createMessage(): HTMLElement {
  const message = document.createElement('p')
  message.className = 'text-xs font-medium sm:text-sm'
  message.append(createPart(ARABIC), ' ', createPart(ENGLISH))
  return message
}

function createButton(onPress: () => void): HTMLButtonElement {
  const button = document.createElement('button')
  button.type = 'button'
  button.className =
    'h-11 shrink-0 rounded-md bg-primary px-4 text-sm font-medium whitespace-nowrap text-primary-foreground transition-[filter] duration-150 hover:brightness-92 active:brightness-85'
  button.textContent = BUTTON
  button.addEventListener('click', onPress)
  return button
}

/** The page's end stays in reach above the banner. */
const pageRoom = ['pb-22', 'in-data-match:pb-0']

/** A notice with one button, the only way to close it. While one is shown, others wait for their next occasion. */
export function showUpdateBanner(action: () => void): void {
  if (document.getElementById(BANNER_ID) !== null) return
  const banner = document.createElement('div')
  banner.id = BANNER_ID
  banner.dir = 'auto'
  banner.role = 'alert'
  banner.ariaLive = 'polite'
  // It waits for the end of a match: it would lie over the player's cards, and a stray press would load the page again.
  banner.className =
    'in-data-match:hidden fixed inset-x-0 bottom-[calc(env(safe-area-inset-bottom)+5rem)] z-[10000] mx-auto flex w-fit max-w-[90vw] animate-enter items-center gap-4 rounded-lg border border-border bg-popover p-2 ps-4 text-popover-foreground shadow-xl md:bottom-6 sideways:bottom-[calc(env(safe-area-inset-bottom)+5rem)]'
  const button = createButton(() => {
    banner.remove()
    document.body.classList.remove(...pageRoom)
    action()
  })
  banner.append(createMessage(), button)
  document.body.append(banner)
  document.body.classList.add(...pageRoom)
}

/** Covers the page for the rest of its life: this release of the app no longer works. */
export function showForceUpdateGate(action: () => void): void {
  if (document.getElementById(GATE_ID) !== null) return
  for (const covered of document.body.querySelectorAll<HTMLElement>(':scope > *')) covered.inert = true
  const gate = document.createElement('div')
  gate.id = GATE_ID
  gate.dir = 'auto'
  gate.role = 'alertdialog'
  gate.ariaModal = 'true'
  gate.ariaLabel = `${ARABIC} ${ENGLISH}`
  gate.className = 'fixed inset-0 z-[10001] grid place-items-center bg-black/90 p-6'
  const card = document.createElement('div')
  card.className =
    'flex w-full max-w-sm flex-col items-center gap-5 rounded-lg border border-border bg-popover p-6 text-center text-popover-foreground shadow-xl'
  const button = createButton(action)
  card.append(createMessage(), button)
  gate.append(card)
  document.body.append(gate)
  button.focus()
}
