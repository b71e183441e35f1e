import { Flag } from 'lucide-react'
import { useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import {
  AlertDialog,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogTitle,
} from '@/kit/alert-dialog'
import { Button } from '@/kit/button'

export function ResignButton({ onResign }: { onResign: () => void }) {
  const { t, dir } = useI18n()
  const [isAsking, setIsAsking] = useState(false)
  const confirm = () => {
    setIsAsking(false)
    onResign()
  }
  return (
    <>
      <Button variant="outline" data-testid="button-resign" onClick={() => setIsAsking(true)}>
        <Flag aria-hidden className="max-sm:hidden" />
        {t('chess.resign')}
      </Button>
      <AlertDialog open={isAsking} onOpenChange={setIsAsking}>
        <AlertDialogContent dir={dir}>
          <AlertDialogHeader>
            <AlertDialogTitle>{t('chess.confirmResign')}</AlertDialogTitle>
            <AlertDialogDescription>{t('chess.resignWarning')}</AlertDialogDescription>
          </AlertDialogHeader>
          <AlertDialogFooter>
            <Button variant="outline" data-testid="button-cancel-resign" onClick={() => setIsAsking(false)}>
              {t('common.cancel')}
            </Button>
            <Button variant="destructive" data-testid="button-confirm-resign" onClick={confirm}>
              {t('common.yes')}, {t('chess.resign')}
            </Button>
          </AlertDialogFooter>
        </AlertDialogContent>
      </AlertDialog>
    </>
  )
}
