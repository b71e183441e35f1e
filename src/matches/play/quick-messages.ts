import type { QuickMessage } from '@/games/match/game-chat-records'

export const QUICK_MESSAGES: readonly QuickMessage[] = [
  { key: 'good_luck', en: 'Good luck!', ar: 'حظاً موفقاً!' },
  { key: 'nice_move', en: 'Nice move!', ar: 'حركة رائعة!' },
  { key: 'gg', en: 'GG!', ar: 'لعبة جيدة!' },
  { key: 'thanks', en: 'Thanks!', ar: 'شكراً!' },
  { key: 'hurry', en: 'Hurry up!', ar: 'أسرع!' },
  { key: 'rematch', en: 'Rematch?', ar: 'إعادة المباراة؟' },
  { key: 'wow', en: 'Wow!', ar: 'واو!' },
  { key: 'oops', en: 'Oops!', ar: 'أوبس!' },
  { key: 'well_played', en: 'Well played!', ar: 'أحسنت اللعب!' },
  { key: 'thinking', en: 'Let me think...', ar: 'دقيقة أفكر...' },
]
