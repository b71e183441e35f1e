import { safeStorage } from '@/core/storage/safe-storage'

const A_MINUTE = 60_000
/** The page to which this window went by itself, until somebody touches it. */
const FOLLOWED = 'followed_to'
const signsOfUse = ['pointerdown', 'keydown', 'wheel', 'input'] as const
const fieldsWithoutWords = ['search', 'checkbox', 'radio', 'range', 'color', 'file']

let usedAt = Date.now()
/** The fields into which somebody has typed, as long as they are on the page. */
const typedIn = new Set<HTMLElement>()

const typedText = (field: HTMLElement) =>
  field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement ? field.value : (field.textContent ?? '')

const takesWords = (field: HTMLElement) => !(field instanceof HTMLInputElement && fieldsWithoutWords.includes(field.type))

function forgetGoneFields(): void {
  for (const field of typedIn) if (!field.isConnected) typedIn.delete(field)
}

function noteUse({ type, target }: Event): void {
  usedAt = Date.now()
  stayHere()
  if (type !== 'input') return
  forgetGoneFields()
  if (target instanceof HTMLElement && takesWords(target)) typedIn.add(target)
}

const noteReturn = () => {
  if (document.visibilityState === 'visible') usedAt = Date.now()
}

if (typeof document !== 'undefined') {
  for (const sign of signsOfUse) addEventListener(sign, noteUse, { capture: true, passive: true })
  document.addEventListener('visibilitychange', noteReturn)
}

/** Whether the player has this window before them: of several, on several devices, it is the one just used. */
export const isWindowInUse = (): boolean => document.visibilityState === 'visible' && Date.now() - usedAt < A_MINUTE

/** Milliseconds since anything was pressed or typed here. */
export const idleTime = (): number => Date.now() - usedAt

/** Opens a page that nobody has asked for here. */
export function followTo(path: string): void {
  safeStorage.tab.set(FOLLOWED, path)
  location.assign(path)
}

/** Somebody uses this window: from now on its page counts as opened by a press. */
export const stayHere = (): void => safeStorage.tab.remove(FOLLOWED)

/** Whether this window opened its page by itself: a match that was joined in another window by a press stays there. */
export const hasFollowed = (): boolean => safeStorage.tab.get(FOLLOWED) === location.pathname

/** Whoever fills in a form or answers a question is in the middle of something, also before the first letter. */
export const isDialogOpen = (): boolean => document.querySelector('[role=alertdialog], [role=dialog] > [data-closable]') !== null

/** Whether something typed would be lost with the page. */
export function holdsUnsentText(): boolean {
  forgetGoneFields()
  return [...typedIn].some((field) => typedText(field).trim() !== '')
}
