/** The screens that offer a conversion when coins are missing. */
export type ConversionScreen = 'challenges' | 'play' | 'watch'

type Pair = readonly [english: string, arabic: string]

interface ScreenTexts {
  title: Pair
  required: Pair
  insufficient: Pair
  /** Stands in the test ids. */
  mark: string
}

const gift = {
  title: ['Quick Conversion To Send Gift', 'تحويل سريع لإرسال الهدية'],
  required: ['Required for gift:', 'المطلوب للهدية:'],
  insufficient: [
    'You do not have enough balance to convert for this gift. Open deposit popup directly.',
    'لا يوجد رصيد كافٍ للتحويل المطلوب لإرسال الهدية. يمكنك فتح نافذة الإيداع مباشرة.',
  ],
} as const

export const conversionTexts: Readonly<Record<ConversionScreen, ScreenTexts>> = {
  challenges: {
    title: ['Quick Project Currency Conversion', 'تحويل سريع إلى عملة المشروع'],
    required: ['Required for challenge:', 'المطلوب للتحدي:'],
    insufficient: [
      'You do not have enough balance to continue. Open deposit popup directly.',
      'لا يوجد رصيد كافٍ لإتمام الانضمام/الإنشاء. يمكنك فتح نافذة الإيداع مباشرة.',
    ],
    mark: '',
  },
  play: { ...gift, mark: 'game-' },
  watch: { ...gift, mark: 'watch-' },
}
