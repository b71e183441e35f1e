import { Copy } from 'lucide-react'
import { copyText } from '@/core/links/copy-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { toast } from '@/kit/toast-manager'

/** For what has to reach another app without a slip: a reference, an account ID. */
export function CopyButton({ text, testId }: { text: string; testId: string }) {
  const { t, localized } = useI18n()
  const copy = async () => {
    if (await copyText(text)) toast({ title: t('transactions.copied'), description: t('transactions.copiedToClipboard') })
    else
      toast({
        variant: 'destructive',
        title: t('common.error'),
        description: localized('Unable to copy reference', 'تعذر نسخ الرقم المرجعي'),
      })
  }
  return (
    <Button
      variant="ghost"
      size="icon-sm"
      className="-my-2"
      onClick={() => void copy()}
      aria-label={`${t('dailyRewards.copyReference')} ${text}`}
      data-testid={testId}
    >
      <Copy className="size-4" />
    </Button>
  )
}
