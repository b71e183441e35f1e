import { expect, test } from 'vitest'
import { sentenceDirection } from '@/kit/sentence'

test.each([
  ['\u2068هدى\u2069 challenges you: Backgammon, \u2068$10.00\u2069', 'ltr'],
  ['هدى sent you a friend request', 'ltr'],
  ['\u2068عبد الرحمن الهاشمي\u2069 joined', 'ltr'],
  ['Omar أرسل إليك طلب صداقة', 'rtl'],
  ['أضيف إيداعك بقيمة 10.00 USD', 'rtl'],
  ['\u200eعبد الرحمن الهاشمي sent Rose', 'ltr'],
  // Both are possible: it reads as the page does.
  ['هدى joined', undefined],
  ['#5e0c71d4', 'ltr'],
  ['+962 79 000', 'auto'],
])('%s', (text, direction) => expect(sentenceDirection(text)).toBe(direction))
