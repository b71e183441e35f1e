import { toast } from '@/kit/toast-manager'

type Localized = (english: string, arabic: string) => string

/** Sent again, a gift whose answer was lost would be paid twice. */
export function tellLostGift(title: string, localized: Localized): void {
  const description = localized(
    'No answer came. Look at your balance before you send the gift again.',
    'لم يصل رد. راجع رصيدك قبل إرسال الهدية مرة أخرى.',
  )
  toast({ variant: 'destructive', title, description })
}
