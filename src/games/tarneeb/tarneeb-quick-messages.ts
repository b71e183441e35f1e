/*
 * Ready-made phrases for the Tarneeb chat, each with its English and Arabic text side by side
 * under a key that must stay unique in the list, which the game screen hands over as it is.
 */
import type { QuickMessage } from '@/games/match/game-chat-records'

export const TARNEEB_QUICK_MESSAGES: readonly QuickMessage[] = [
  { key: 'good_game', en: 'Good game!', ar: 'لعبة حلوة!' },
  { key: 'well_played', en: 'Well played!', ar: 'أحسنت!' },
  { key: 'my_bad', en: 'My bad', ar: 'غلطتي' },
  { key: 'thanks', en: 'Thanks', ar: 'شكراً' },
  { key: 'nice_bid', en: 'Nice bid!', ar: 'مزايدة ممتازة!' },
  { key: 'good_trump', en: 'Good trump!', ar: 'حكم ممتاز!' },
  { key: 'hurry_up', en: 'Hurry up!', ar: 'أسرع!' },
  { key: 'wow', en: 'Wow!', ar: 'واو!' },
  { key: 'haha', en: '😂', ar: '😂' },
  { key: 'no_way', en: 'No way!', ar: 'مستحيل!' },
]
