import { seededEvidence } from './seed-evidence'
import type { DisputeRecord, OfferRecord, TradeLog, TradeMessage, TradeRecord } from './trading'

const HOUR = 3_600_000

type OfferSeed = Pick<
  OfferRecord,
  'id' | 'userId' | 'type' | 'amount' | 'currency' | 'price' | 'fiatCurrency' | 'paymentMethods'
> &
  Partial<OfferRecord>

const WALLET = 'Nile Pay'
const USDT = 'USDT (TRC20)'
const BANK = 'Gulf Commercial Bank, international transfer in euros'
const CARD = 'Debit or credit card'

const offers: OfferSeed[] = [
  {
    id: 'o-1',
    userId: 'u-201',
    type: 'sell',
    amount: 400_00,
    currency: 'USDT',
    price: 49.1,
    fiatCurrency: 'EGP',
    paymentMethods: [WALLET],
    minLimit: 5_00,
    country: 'Egypt',
    terms: 'Pay from an account in your own name and write nothing into the note. I release within five minutes.',
    autoReply: 'Hello! Please send the sum to Nile Pay 0100 555 0144, Huda Kassem, and press "I have paid" here when it is done.',
  },
  {
    id: 'o-2',
    userId: 'u-202',
    type: 'buy',
    amount: 250_00,
    currency: 'USD',
    price: 0.91,
    fiatCurrency: 'EUR',
    paymentMethods: [BANK, CARD, USDT],
    minLimit: 20_00,
    paymentTimeLimit: 60,
    country: 'Spain',
    terms: 'Transfers from Monday to Friday.',
    autoReply: 'Thanks! Tell me where to send the euros, the transfer leaves at once.',
  },
  {
    id: 'o-3',
    userId: 'u-203',
    type: 'sell',
    amount: 180_00,
    currency: 'USD',
    price: 3.78,
    fiatCurrency: 'SAR',
    paymentMethods: [BANK],
    paymentTimeLimit: 45,
    country: 'Saudi Arabia',
    terms: 'التحويل من حساب باسمك فقط. لا أقبل الدفع من طرف ثالث.',
    autoReply: 'أهلًا بك! حوّل المبلغ إلى حساب فيصل العتيبي رقم SA00 5550 0000 1203 ثم أكد الدفع هنا.',
  },
  {
    id: 'o-4',
    userId: 'u-207',
    type: 'sell',
    amount: 9_000_00,
    currency: 'EGP',
    price: 0.02,
    fiatCurrency: 'USD',
    paymentMethods: [USDT, CARD],
    minLimit: 500_00,
    country: 'egypt ',
    terms: 'First trade? Start small.',
    autoReply: 'Send USDT on the TRON network to TN4kQz8mWr2XpL6vYc9sJdHb3uFeA7tGoE.',
  },
  {
    id: 'o-5',
    userId: 'u-201',
    type: 'buy',
    amount: 300_00,
    currency: 'USDT',
    price: 48.3,
    fiatCurrency: 'EGP',
    paymentMethods: [WALLET, BANK],
    paymentTimeLimit: 30,
    country: 'Egypt',
    terms: 'I pay from my own wallet, within ten minutes.',
    autoReply: 'Hello! Which wallet shall I send the pounds to?',
  },
  {
    id: 'o-6',
    userId: 'u-102',
    type: 'sell',
    amount: 1_200_00,
    currency: 'EGP',
    price: 0.02,
    fiatCurrency: 'USD',
    paymentMethods: [WALLET],
    minLimit: 100_00,
    country: 'Egypt',
    terms: 'الدفع خلال ربع ساعة من فضلك.',
    autoReply: 'مرحبًا! أرسل المبلغ إلى Nile Pay رقم 0100 555 0177 باسم ياسمين فاروق.',
  },
  {
    id: 'o-7',
    userId: 'u-101',
    type: 'sell',
    amount: 100_00,
    currency: 'USD',
    price: 48.9,
    fiatCurrency: 'EGP',
    paymentMethods: [WALLET, USDT],
    country: 'Jordan',
    terms: 'Only from accounts in your own name.',
    autoReply: 'Hi! Nile Pay 0100 555 0123, Omar Nasser. Thanks!',
  },
  {
    id: 'o-8',
    userId: 'u-101',
    type: 'buy',
    amount: 2_000_00,
    currency: 'EGP',
    price: 0.02,
    fiatCurrency: 'USD',
    paymentMethods: [USDT],
    minLimit: 500_00,
    status: 'inactive',
    country: 'Jordan',
    terms: 'Weekends only.',
    autoReply: 'Hi! Send me your address, please.',
  },
]

export function seedOffers(now: number): OfferRecord[] {
  return offers.map((offer, index) => ({
    minLimit: 10_00,
    maxLimit: offer.amount,
    paymentTimeLimit: 15,
    country: '',
    terms: '',
    autoReply: '',
    status: 'active',
    createdAt: new Date(now - (index + 1) * 7 * HOUR).toISOString(),
    ...offer,
  }))
}

type Said = [senderId: string, message: string]
type Done = [action: string, description: string, descriptionAr: string]

interface TradeSeed extends Pick<
  TradeRecord,
  'id' | 'buyerId' | 'sellerId' | 'status' | 'amount' | 'currency' | 'total' | 'fiatCurrency'
> {
  hoursAgo: number
  paymentMethod: string
  messages: Said[]
  logs: Done[]
}

const created: Done = ['trade_created', 'The trade was opened.', 'فُتحت الصفقة.']
const held: Done = ['escrow_held', "The seller's money is in escrow.", 'مبلغ البائع محجوز في الضمان.']
const paid: Done = ['payment_marked', 'The buyer has paid.', 'أكد المشتري الدفع.']
const completed: Done[] = [
  ['payment_confirmed', 'The seller has received the payment.', 'استلم البائع الدفعة.'],
  ['escrow_released', 'The money went to the buyer.', 'انتقل المبلغ إلى المشتري.'],
  ['trade_completed', 'The trade is completed.', 'اكتملت الصفقة.'],
]

const trades: TradeSeed[] = [
  {
    id: '5e0c71d4-with-diego',
    buyerId: 'u-101',
    sellerId: 'u-202',
    status: 'disputed',
    amount: 40_00,
    currency: 'USD',
    total: 36_80,
    fiatCurrency: 'EUR',
    paymentMethod: BANK,
    hoursAgo: 5,
    messages: [
      ['u-202', 'Hi! IBAN ES00 5550 0202, Diego Ramos. Please write the number of this trade into the transfer.'],
      ['u-101', 'Done, it left ten minutes ago.'],
      ['u-202', 'Nothing here yet. My bank says that no transfer is on its way.'],
    ],
    logs: [created, held, paid, ['dispute_opened', 'diego_ramos has opened a dispute.', 'فتح diego_ramos نزاعًا.']],
  },
  {
    id: 'b81f4a90-with-mahmoud',
    buyerId: 'u-101',
    sellerId: 'u-207',
    status: 'completed',
    amount: 500_00,
    currency: 'EGP',
    total: 10_40,
    fiatCurrency: 'USD',
    paymentMethod: USDT,
    hoursAgo: 9,
    messages: [
      ['u-207', 'Send USDT on the TRON network to TN4kQz8mWr2XpL6vYc9sJdHb3uFeA7tGoE.'],
      ['u-101', 'Sent.'],
      ['u-207', 'وصل المبلغ، شكرًا لك!'],
    ],
    logs: [created, held, paid, ...completed],
  },
  {
    id: '2d96e3b7-with-huda',
    buyerId: 'u-201',
    sellerId: 'u-101',
    status: 'completed',
    amount: 25_00,
    currency: 'USDT',
    total: 1_215_00,
    fiatCurrency: 'EGP',
    paymentMethod: WALLET,
    hoursAgo: 80,
    messages: [
      ['u-201', 'Hello! Which wallet shall I send the pounds to?'],
      ['u-101', 'Nile Pay 0100 555 0123'],
    ],
    logs: [created, held, paid, ...completed],
  },
  {
    id: 'c4470f1e-with-faisal',
    buyerId: 'u-101',
    sellerId: 'u-203',
    status: 'cancelled',
    amount: 60_00,
    currency: 'USD',
    total: 226_80,
    fiatCurrency: 'SAR',
    paymentMethod: BANK,
    hoursAgo: 200,
    messages: [['u-203', 'أهلًا بك! حوّل المبلغ إلى حساب فيصل العتيبي رقم SA00 5550 0000 1203.']],
    logs: [
      created,
      held,
      ['trade_cancelled', 'The time for the payment has passed.', 'انتهى وقت الدفع.'],
      ['escrow_returned', 'The money went back to the seller.', 'أُعيد المبلغ إلى البائع.'],
    ],
  },
]

function tradeRecord({ hoursAgo, messages, logs, ...trade }: TradeSeed, now: number): TradeRecord {
  const startedAt = now - hoursAgo * HOUR
  const minute = (index: number) => new Date(startedAt + index * 240_000).toISOString()
  const hasEnded = trade.status === 'completed' || trade.status === 'cancelled'
  return {
    ...trade,
    offerId: '',
    createdAt: minute(0),
    endedAt: hasEnded ? minute(logs.length) : undefined,
    messages: messages.map(([senderId, message], index): TradeMessage => ({
      id: `${trade.id}-m${index}`,
      senderId,
      message,
      createdAt: minute(index),
    })),
    logs: logs.map(([action, description, descriptionAr], index): TradeLog => ({
      id: `${trade.id}-l${index}`,
      action,
      description,
      descriptionAr,
      createdAt: minute(index),
    })),
  }
}

export function seedTrades(now: number): { trades: TradeRecord[]; disputes: DisputeRecord[] } {
  const disputes: DisputeRecord[] = [
    {
      id: 'd-1',
      tradeId: '5e0c71d4-with-diego',
      initiatorId: 'u-202',
      respondentId: 'u-101',
      reason: 'no_payment',
      description: 'The trade was marked as paid, but no transfer has reached my account.',
      status: 'open',
      stage: 'peer_negotiation',
      evidence: [seededEvidence(new Date(now - 4 * HOUR).toISOString())],
      createdAt: new Date(now - 4 * HOUR).toISOString(),
    },
  ]
  return { trades: trades.map((trade) => tradeRecord(trade, now)), disputes }
}
