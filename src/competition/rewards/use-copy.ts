import { copyText } from '@/core/links/copy-text'
import { useMoment } from '@/core/helpers/use-moment'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast, type ToastRecord } from '@/kit/toast-manager'

const COPIED_MARK = 2000

/** Copies texts of a page; `copied` names the last one for a moment. */
export function useCopy<Name extends string>({ tellsRefusal = true } = {}) {
  const { t } = useI18n()
  const [copied, mark] = useMoment<Name>(COPIED_MARK)
  const copy = async (name: Name, text: string, done: ToastRecord) => {
    if (!(await copyText(text))) {
      if (tellsRefusal) toast({ title: t('referral.copyError'), description: t('referral.copyFailed'), variant: 'destructive' })
      return
    }
    mark(name)
    toast(done)
  }
  return { copied, copy: (name: Name, text: string, done: ToastRecord) => void copy(name, text, done) }
}
