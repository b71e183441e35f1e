import { readNumber } from '@/core/records/read-values'

export interface MoneyLink {
  modal: 'deposit' | 'convert'
  /** In dollars. */
  amount?: number
  /** The query without what the link asked for. */
  rest: string
}

/** What a link such as "/wallet?modal=deposit&amount=12.50" asks for. */
export function readMoneyLink(query: string): MoneyLink | null {
  const parameters = new URLSearchParams(query)
  const modal = parameters.get('modal')
  if (modal !== 'deposit' && modal !== 'convert') return null
  const amount = readNumber(parameters.get('amount'))
  parameters.delete('modal')
  parameters.delete('amount')
  return { modal, amount: amount !== undefined && amount > 0 ? amount : undefined, rest: parameters.toString() }
}
