/*
 * Produces a long tail of read notifications for player u-101 by repeating nine sample texts at
 * growing ages. The result is appended to the newer seeds when a world's list is built, and
 * nothing sorts it there, so the ages have to rise with the index.
 */
import type { NotificationDraft } from './notifications'

/**
 * Leaves out the owner, the age and the read flag, which the generator below adds. Only title and
 * message are required; where priority is missing, the record built from the seed gets "normal".
 */
type OlderKind = Pick<NotificationDraft, 'type' | 'priority' | 'title' | 'titleAr' | 'message' | 'messageAr' | 'link'>

/**
 * The order decides the ages: the first kind appears at 100 hours, the second at 111, and the
 * first again nine steps later at 199. The list must not become empty, because the index is taken
 * modulo its length.
 */
const kinds: OlderKind[] = [
  {
    type: 'transaction',
    title: 'Prize paid out',
    titleAr: 'تم دفع الجائزة',
    message: 'You won a domino match: $9.50 are on your balance.',
    messageAr: 'فزت في مباراة دومينو: أضيف 9.50 دولارات إلى رصيدك.',
    link: '/transactions',
  },
  {
    type: 'p2p',
    title: 'Trade completed',
    titleAr: 'اكتملت الصفقة',
    message: 'The seller released 25 USDT to you. Tell others how it went.',
    messageAr: 'حرر لك البائع 25 USDT. أخبر الآخرين كيف كانت الصفقة.',
    link: '/p2p',
  },
  {
    type: 'id_verification',
    title: 'Your document has arrived',
    titleAr: 'وصلت وثيقتك',
    message: 'We check it within one working day.',
    messageAr: 'نراجعها خلال يوم عمل واحد.',
    link: '/settings',
  },
  {
    type: 'warning',
    priority: 'high',
    title: 'You left a running match',
    titleAr: 'غادرت مباراة جارية',
    message: 'Whoever leaves three matches in a week waits a day before the next one.',
    messageAr: 'من يغادر ثلاث مباريات في أسبوع ينتظر يومًا قبل المباراة التالية.',
    link: '/challenges',
  },
  {
    type: 'system',
    title: 'Maintenance tonight',
    titleAr: 'صيانة الليلة',
    message: 'Between 03:00 and 03:20 no new matches begin. Running ones go on.',
    messageAr: 'لا تبدأ مباريات جديدة بين 03:00 و03:20. تستمر المباريات الجارية.',
  },
  {
    type: 'security',
    priority: 'urgent',
    title: 'Your password was changed',
    titleAr: 'تم تغيير كلمة المرور',
    message: 'If this was not you, write to support at once.',
    messageAr: 'إن لم تكن أنت، فتواصل مع الدعم فورًا.',
    link: '/support',
  },
  {
    type: 'promotion',
    priority: 'low',
    title: 'Bring a friend',
    titleAr: 'ادعُ صديقًا',
    message: 'Both of you get 50 coins after the first match.',
    messageAr: 'يحصل كل منكما على 50 عملة بعد أول مباراة.',
    link: '/referral',
  },
  {
    type: 'announcement',
    title: 'Baloot has arrived',
    titleAr: 'وصلت لعبة البلوت',
    message: 'Play it with friends or against the platform, with all projects.',
    messageAr: 'العبها مع أصدقائك أو ضد المنصة، بكل المشاريع.',
    link: '/games',
  },
  {
    type: 'success',
    title: 'Seven wins in a row',
    titleAr: 'سبعة انتصارات متتالية',
    // Not everything is translated.
    message: 'Your longest streak so far. It stands on your profile now.',
    link: '/profile',
  },
]

/**
 * Six full rounds of the nine kinds plus one more entry. The last has index 54 and is 100 + 54 *
 * 11 = 694 hours old, about 29 days. The number is above the 50 entries that the list endpoint
 * returns by default, so a request with a higher limit has more to fetch.
 */
const HOW_MANY = 55

/** What the player has read in the last weeks. */
export const olderNotificationSeeds = Array.from({ length: HOW_MANY }, (_, index) => ({
  ...(kinds[index % kinds.length] as OlderKind),
  userId: 'u-101',
  hoursAgo: 100 + index * 11,
  isRead: true,
}))
