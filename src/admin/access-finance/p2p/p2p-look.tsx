import type { ReactNode } from 'react'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'

const variants: Readonly<Record<string, 'default' | 'secondary' | 'destructive'>> = {
  active: 'default',
  completed: 'secondary',
  processing: 'secondary',
  cancelled: 'destructive',
  disputed: 'destructive',
}

export const P2PStatus = ({ status }: { status: string }) => (
  <Badge variant={(Object.hasOwn(variants, status) && variants[status]) || 'outline'}>{status}</Badge>
)

interface RecordTextDialogProps {
  title: ReactNode
  /** Whatever the server sent. */
  record: { id: string; sent: unknown } | null
  onClose: () => void
}

/** A whole record as it came. */
export function RecordTextDialog({ title, record, onClose }: RecordTextDialogProps) {
  return (
    <RecordDialog record={record} onClose={onClose} title={title}>
      {({ sent }) => (
        <>
          <pre dir="ltr" tabIndex={0} className="max-h-[60dvh] overflow-auto rounded-md bg-muted p-3 text-xs">
            {JSON.stringify(sent, null, 2)}
          </pre>
          <DialogFooter>
            <Button variant="outline" onClick={onClose}>
              Close
            </Button>
          </DialogFooter>
        </>
      )}
    </RecordDialog>
  )
}
