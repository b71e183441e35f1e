/*
 * Keeps the gift catalogue and each user's unsent gifts as one part of the world, and takes the
 * coins for them through the ledger. Buying pays for the whole quantity and adds it to the user's
 * stock. Sending uses up that stock first and pays for the rest. In both, payment comes before the
 * stock changes, so a user short of coins keeps the stock as it was.
 */
import { ledgerOf, toCents } from '../ledger'
import { Refusal, refuse } from '../refusal'
import type { World } from '../world'
import { worldPart } from '../world-part'

export interface Gift {
  id: string
  name: string
  nameAr: string
  /** In the platform's coin. */
  price: string
  /**
   * Equal to the price for the built-in gifts, but staff enter it separately for new ones. The
   * cost of a purchase is worked out from price.
   */
  coinValue: number
  /** The name of an icon, or a picture's address. */
  iconUrl: string
  category: 'general' | 'love' | 'celebration' | 'gaming'
  animationType: 'float' | 'burst' | 'rain' | 'spin'
  /**
   * findGift treats an inactive gift as if it did not exist.
   */
  isActive: boolean
}

const gift = (
  id: string,
  name: string,
  nameAr: string,
  price: number,
  iconUrl: string,
  animationType: Gift['animationType'],
  category: Gift['category'] = 'general',
): Gift => ({ id, name, nameAr, price: price.toFixed(2), coinValue: price, iconUrl, category, animationType, isActive: true })

export const giftsOf = worldPart(() => ({
  catalogue: [
    gift('rose', 'Rose', 'وردة', 1, 'heart', 'float', 'love'),
    gift('ice_cream', 'Ice Cream', 'آيس كريم', 5, 'gem', 'float'),
    gift('finger_heart', 'Like', 'إعجاب', 5, 'thumbsUp', 'float', 'love'),
    gift('doughnut', 'Coffee', 'قهوة', 10, 'coffee', 'rain'),
    gift('wishing_bottle', 'Star', 'نجمة', 10, 'star', 'spin'),
    gift('sunglasses', 'Energy', 'طاقة', 20, 'zap', 'burst', 'gaming'),
    gift('party', 'Party', 'حفلة', 50, 'partyPopper', 'rain', 'celebration'),
    gift('fire', 'Fire', 'نار', 50, 'flame', 'burst', 'gaming'),
    gift('diamond', 'Diamond', 'ألماس', 100, 'gem', 'spin'),
    gift('crown', 'Crown', 'تاج', 200, 'crown', 'float', 'celebration'),
    gift('rocket', 'Rocket', 'صاروخ', 500, 'rocket', 'burst', 'gaming'),
    gift('trophy', 'Trophy', 'كأس', 1000, 'trophy', 'burst', 'celebration'),
  ],
  /** What each user has bought and not sent yet: numbers by gift id, by user id. */
  owned: new Map<string, Map<string, number>>([
    [
      'u-101',
      new Map([
        ['rose', 4],
        ['fire', 1],
      ]),
    ],
  ]),
}))

export function findGift(world: World, id: string): Gift {
  const found = giftsOf(world).catalogue.find((known) => known.id === id && known.isActive)
  return found ?? refuse(404, 'This gift does not exist.')
}

/** The coins for a gift are missing; the client offers to convert some. */
export class MissingCoins extends Refusal {
  /**
   * Both amounts are in coins, not cents, and cover the whole quantity asked for.
   */
  constructor(
    readonly price: number,
    readonly shortfall: number,
  ) {
    super(400, 'You have too few coins for this gift.', 'project_currency_required')
  }
}

function payForGifts(world: World, userId: string, { price }: Gift, quantity: number, reference: string): void {
  const ledger = ledgerOf(world)
  // The cost is reckoned in cents. Two gifts at 50.00 cost 10000; with a balance of 7500, the
  // error reports a price of 100 and a shortfall of 25.
  const cost = toCents(Number(price)) * quantity
  const missing = cost - ledger.balanceOf(userId, 'coins')
  if (missing > 0) throw new MissingCoins(cost / 100, missing / 100)
  ledger.move(userId, -cost, { type: 'gift', reference, account: 'coins' })
}

export function buyGifts(world: World, userId: string, bought: Gift, quantity: number): void {
  payForGifts(world, userId, bought, quantity, bought.id)
  const { owned } = giftsOf(world)
  const own = owned.get(userId) ?? new Map<string, number>()
  // Adds to what the user already holds and stores the map again, which is needed when it was
  // created just now.
  owned.set(userId, own.set(bought.id, (own.get(bought.id) ?? 0) + quantity))
}

/** Takes gifts that the user owns; the others are paid for now. */
export function spendGifts(world: World, userId: string, sent: Gift, quantity: number, reference: string): void {
  const own = giftsOf(world).owned.get(userId)
  const held = own?.get(sent.id) ?? 0
  // With 4 held and 5 sent, 4 come from the stock and one is paid for.
  const taken = Math.min(held, quantity)
  // Paying may throw, so it must come before the stock is reduced.
  if (quantity > taken) payForGifts(world, userId, sent, quantity - taken, reference)
  if (taken > 0) own?.set(sent.id, held - taken)
}
