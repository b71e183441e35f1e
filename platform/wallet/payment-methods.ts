/*
 * Builds a world's starting list of payment methods by laying each seed over shared defaults. The
 * result is a live array of live records: the staff routes push, splice and assign into it
 * directly. Amounts are kept as decimal text and not as cents, so they have to be turned into
 * numbers before they are compared.
 */
import { worldPart } from '../world-part'

export interface PaymentMethodRecord {
  id: string
  name: string
  type: 'bank_transfer' | 'e_wallet' | 'crypto' | 'card'
  countryCode: string
  /** In dollars. */
  minAmount: string
  /**
   * Not below minAmount, though it may equal it; staff edits are checked for this.
   */
  maxAmount: string
  iconUrl: string
  processingTime: string
  instructions: string
  /**
   * Lower numbers come first in the staff list.
   */
  sortOrder: number
  isActive: boolean
  isWithdrawalEnabled: boolean
}

/**
 * A seed has to give its id, name and type; the rest may be missing.
 */
type Seed = Pick<PaymentMethodRecord, 'id' | 'name' | 'type'> & Partial<PaymentMethodRecord>

/**
 * The defaults are laid down first, then the position, then the seed, so a seed's own value wins.
 * The card entry stands fourth: it gets sortOrder 4 and keeps its maximum of 500, but takes its
 * country and its disabled withdrawal from the defaults.
 */
const seeds: Seed[] = [
  {
    id: 'pm-usdt',
    name: 'USDT (TRC20)',
    type: 'crypto',
    minAmount: '5',
    processingTime: 'About 10 minutes',
    instructions: 'Send USDT on the TRON network to TQ5nXc4dZp8sWvR2mK7hYbE9uJfA3tGkLp. Other networks lose the money.',
    isWithdrawalEnabled: true,
  },
  {
    id: 'pm-nile',
    name: 'Nile Pay',
    type: 'e_wallet',
    countryCode: 'EG',
    minAmount: '2',
    maxAmount: '1500',
    processingTime: 'Instant to 2 hours',
    instructions: 'Transfer to wallet 0100 555 0190 and write your account ID into the note.',
    isWithdrawalEnabled: true,
  },
  {
    id: 'pm-gulf-bank',
    name: 'Gulf Commercial Bank, international transfer in euros',
    type: 'bank_transfer',
    countryCode: 'AE',
    processingTime: '1 to 3 working days',
    instructions: 'Transfer to IBAN AE00 5550 0000 0004 4100, JEBO Payments, and write your account ID into the reference.',
    isWithdrawalEnabled: true,
  },
  { id: 'pm-card', name: 'Debit or credit card', type: 'card', minAmount: '10', maxAmount: '500', processingTime: 'Instant' },
]

/** What holds for a method where nobody says otherwise. */
export const usualMethod = {
  countryCode: 'ALL',
  minAmount: '10',
  maxAmount: '10000',
  iconUrl: '',
  processingTime: '',
  instructions: '',
  isActive: true,
  isWithdrawalEnabled: false,
}

/** What staff keep as ways to pay in and out. */
export const paymentMethodsOf = worldPart((): PaymentMethodRecord[] =>
  seeds.map((seed, index) => ({
    ...usualMethod,
    sortOrder: index + 1,
    ...seed,
  })),
)
