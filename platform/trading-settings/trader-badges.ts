/*
 * Holds the catalogue of trust badges and works out which of them a trader has earned. Nothing is
 * stored: badgesOf reads the trader's current figures on each call, so a badge goes away again
 * when, say, the rating falls.
 */
import { traderOf } from '../trading/traders'
import type { World } from '../world'

/** What earns trust, in the order of the catalogue. */
export const traderBadges = [
  {
    slug: 'verified-identity',
    icon: 'badge-check',
    color: '#16a34a',
    name: 'Verified identity',
    nameAr: 'هوية موثقة',
    description: 'The identity check is approved.',
    descriptionAr: 'تمت الموافقة على التحقق من الهوية.',
  },
  {
    slug: 'experienced',
    icon: 'trending-up',
    color: '#2563eb',
    name: 'Experienced',
    nameAr: 'متداول خبير',
    description: 'At least 100 completed trades.',
    descriptionAr: '100 صفقة مكتملة على الأقل.',
  },
  {
    slug: 'top-rated',
    icon: 'star',
    color: '#d97706',
    name: 'Top rated',
    nameAr: 'الأعلى تقييمًا',
    description: 'Rated 4.8 or better after 20 trades.',
    descriptionAr: 'تقييم 4.8 أو أعلى بعد 20 صفقة.',
  },
  {
    slug: 'merchant',
    icon: 'crown',
    color: '#9333ea',
    name: 'Merchant',
    nameAr: 'تاجر',
    description: 'At least 1,000 completed trades.',
    descriptionAr: '1000 صفقة مكتملة على الأقل.',
  },
]

export function badgesOf(world: World, userId: string) {
  const { isIdVerified, completedTrades, rating } = traderOf(world, userId)
  // The keys must match the slugs of the catalogue; a slug without a key here is never earned. A
  // verified trader with 120 trades rated 4.9 gets the first three badges but not merchant.
  const earned: Record<string, boolean> = {
    'verified-identity': isIdVerified,
    experienced: completedTrades >= 100,
    'top-rated': rating >= 4.8 && completedTrades >= 20,
    merchant: completedTrades >= 1000,
  }
  return traderBadges.filter(({ slug }) => earned[slug])
}
