import { type ReadPopup, readPopup } from '@/core/notifications/popup-notification'
import { createSignal } from '@/kit/create-signal'

const MOST_LIVE = 4
const LEAVING_TIME = 350

export interface PopupCard extends ReadPopup {
  id: string
  dismissing: boolean
}

const pathOf = (link: string) => link.replace(/[?#].*/, '')
const lasts = ({ duration }: PopupCard) => duration === Infinity

let lastNumber = 0

/** The popup cards, newest first after those that last. Each one is live, then leaving for a moment, then gone. */
export class PopupStack {
  private cards: readonly PopupCard[] = []
  private readonly changed = createSignal()

  readonly subscribe = this.changed.listen
  readonly snapshot = (): readonly PopupCard[] => this.cards

  readonly show = (detail: Record<string, unknown>): void => {
    const now = Date.now()
    lastNumber += 1
    const card: PopupCard = { ...readPopup(detail, now), id: `jebo-popup-${lastNumber}-${now}`, dismissing: false }
    if (lasts(card)) {
      if (card.link !== null) this.dismissTo(pathOf(card.link))
      return this.set([card, ...this.cards])
    }
    const live = this.cards.filter((other) => !other.dismissing && !lasts(other))
    for (const { id } of live.slice(MOST_LIVE - 1)) this.dismiss(id)
    this.set([...this.cards.filter(lasts), card, ...this.cards.filter((other) => !lasts(other))])
    setTimeout(this.dismiss, card.duration, card.id)
  }

  /** Takes the lasting cards away that lead to that page. */
  readonly dismissTo = (path: string): void => {
    for (const card of this.cards) if (lasts(card) && card.link !== null && pathOf(card.link) === path) this.dismiss(card.id)
  }

  readonly dismiss = (id: string): void => {
    if (!this.cards.some((card) => card.id === id && !card.dismissing)) return
    this.set(this.cards.map((card) => (card.id === id ? { ...card, dismissing: true } : card)))
    setTimeout(() => this.set(this.cards.filter((card) => card.id !== id)), LEAVING_TIME)
  }

  readonly dismissAll = (): void => {
    for (const { id } of this.cards) this.dismiss(id)
  }

  private set(cards: readonly PopupCard[]): void {
    this.cards = cards
    this.changed.raise()
  }
}
