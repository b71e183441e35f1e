import type { P2PTrade } from '@/trading/trading-records'

export type TradeAction = 'pay' | 'confirm' | 'complete' | 'cancel'

type Side = 'buyer' | 'seller'

/** Who may do what in which state. In any other nobody can do anything. */
const actions: Readonly<Record<string, Readonly<Record<Side, readonly TradeAction[]>>>> = {
  pending: { buyer: ['pay', 'cancel'], seller: ['cancel'] },
  paid: { buyer: [], seller: ['confirm', 'cancel'] },
  confirmed: { buyer: [], seller: ['complete'] },
}

export function tradeActions({ status, isBuyer, isSeller }: Pick<P2PTrade, 'status' | 'isBuyer' | 'isSeller'>): readonly TradeAction[] {
  const offered = Object.hasOwn(actions, status) ? actions[status] : undefined
  if (offered === undefined) return []
  if (isBuyer) return offered.buyer
  return isSeller ? offered.seller : []
}

export const tradeSteps = ['pending', 'paid', 'confirmed', 'completed'] as const

export type StepState = 'done' | 'current' | 'idle'

export function stepState(status: string, step: (typeof tradeSteps)[number]): StepState {
  if (status === 'cancelled' || status === 'disputed') return step === 'pending' ? 'done' : 'idle'
  const reached = tradeSteps.findIndex((candidate) => candidate === status)
  const place = tradeSteps.indexOf(step)
  if (place === reached) return 'current'
  return place < reached ? 'done' : 'idle'
}

const underWay: ReadonlySet<string> = new Set(['pending', 'paid', 'confirmed'])

export function countTrades(trades: readonly Pick<P2PTrade, 'status'>[]) {
  return {
    total: trades.length,
    pending: trades.filter(({ status }) => underWay.has(status)).length,
    completed: trades.filter(({ status }) => status === 'completed').length,
  }
}

/** A trade that is over can't be disputed. */
export const isDisputable = ({ status }: Pick<P2PTrade, 'status'>): boolean => underWay.has(status) || status === 'disputed'
