/**
 * Holds the chat's labels in English and Arabic and picks one set by language code.
 */
const english = {
  bubbles: 'Chat Bubble',
  quick: 'Quick',
  chat: 'Chat',
  quickMessages: 'Quick Messages',
  history: 'Chat History',
  empty: 'No messages yet',
  placeholder: 'Type a message...',
  send: 'Send',
  close: 'Close',
  options: 'Options',
  block: 'Block',
  mute: 'Mute',
  blocked: 'User blocked',
  muted: 'User muted',
  error: 'Error',
}

/**
 * Taken from the English set, so a label added there doesn't type-check until Arabic has it too.
 */
export type GameChatTexts = Readonly<typeof english>

const arabic: GameChatTexts = {
  bubbles: 'فقاعة الدردشة',
  quick: 'سريع',
  chat: 'دردشة',
  quickMessages: 'رسائل سريعة',
  history: 'سجل الدردشة',
  empty: 'لا توجد رسائل بعد',
  placeholder: 'اكتب رسالة...',
  send: 'إرسال',
  close: 'إغلاق',
  options: 'خيارات',
  block: 'حظر',
  mute: 'كتم',
  blocked: 'تم حظر المستخدم',
  muted: 'تم كتم المستخدم',
  error: 'خطأ',
}

export function gameChatTexts(language: string): GameChatTexts {
  // The match is exact: 'ar-EG', for example, gets English.
  return language === 'ar' ? arabic : english
}
