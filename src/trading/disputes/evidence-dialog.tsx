import { useState } from 'react'
import { useApiAction } from '@/core/actions/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { EvidenceFiles } from '@/trading/disputes/evidence-step'
import { sendEvidence } from '@/trading/disputes/file-dispute'

interface EvidenceDialogProps {
  disputeId: string
  open: boolean
  onOpenChange: (open: boolean) => void
}

/** Adds files to a dispute that is under way. Those that don't arrive stay chosen. */
export function EvidenceDialog({ disputeId, open, onOpenChange }: EvidenceDialogProps) {
  const { t } = useI18n()
  const [files, setFiles] = useState<readonly File[]>([])
  const sending = useApiAction((chosen: readonly File[]) => sendEvidence(disputeId, chosen), {
    refreshes: [['/api/p2p/disputes', disputeId]],
    done: (unsent) =>
      unsent.length === 0
        ? t('p2p.dispute.evidenceUploaded')
        : {
            variant: 'destructive',
            title: t('common.error'),
            description: t('p2p.dispute.filesKept'),
          },
    then: (unsent) => {
      setFiles(unsent)
      if (unsent.length === 0) onOpenChange(false)
    },
  })
  return (
    <Dialog open={open} onOpenChange={onOpenChange} dismissible={!sending.isSending}>
      <DialogContent showClose={!sending.isSending}>
        <DialogHeader>
          <DialogTitle>{t('p2p.dispute.uploadEvidence')}</DialogTitle>
          <DialogDescription>{t('p2p.dispute.uploadEvidenceDesc')}</DialogDescription>
        </DialogHeader>
        <EvidenceFiles files={files} onFiles={setFiles} onRefused={sending.refuse} />
        <DialogFooter>
          <Button variant="secondary" disabled={sending.isSending} onClick={() => onOpenChange(false)}>
            {t('common.cancel')}
          </Button>
          <Button
            loading={sending.isSending}
            disabled={files.length === 0}
            onClick={() => sending.run(files)}
            data-testid="button-send-evidence"
          >
            {t('common.upload')}
          </Button>
        </DialogFooter>
      </DialogContent>
    </Dialog>
  )
}
