import { Fragment, type Key, type ReactNode, useState } from 'react'
import { isRecord } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { Dialog, DialogContent, DialogDescription, DialogHeader, DialogTitle } from '@/kit/dialog'
import { usePartLanguage } from '@/kit/part-language'
import { Sheet, SheetContent, SheetHeader, SheetTitle } from '@/kit/sheet'

interface RecordDialogProps<Item> {
  /** The open record; null for none. */
  record: Item | null
  /** Without it a record is known by its id, a text ("new") by itself. */
  keyOf?: (record: Item) => Key
  onClose: () => void
  title: ReactNode | ((record: Item) => ReactNode)
  description?: ReactNode
  /** "sheet" for long records that are looked at beside their list. */
  as?: 'dialog' | 'sheet'
  /** While something is being saved nothing closes. */
  isBusy?: boolean
  className?: string
  testId?: string
  children: (record: Item) => ReactNode
}

const idOf = (record: unknown) => (isRecord(record) ? String(record.id) : String(record))

/** One record above its list. Another record mounts its content anew, so that no form or late answer serves two. */
export function RecordDialog<Item>(props: RecordDialogProps<Item>) {
  const { record, keyOf = idOf, onClose, title, description, as = 'dialog', isBusy = false, className, testId, children } = props
  const i18n = useI18n()
  const { dir = i18n.dir } = usePartLanguage()
  // While it closes, the record is still seen.
  const [shown, setShown] = useState(record)
  if (record !== null && record !== shown) setShown(record)
  const close = (open: boolean) => {
    if (!open && !isBusy) onClose()
  }
  const heading = shown !== null && (typeof title === 'function' ? title(shown) : title)
  const content = shown !== null && <Fragment key={keyOf(shown)}>{children(shown)}</Fragment>
  if (as === 'sheet') {
    return (
      <Sheet open={record !== null} onOpenChange={close}>
        <SheetContent side={dir === 'rtl' ? 'left' : 'right'} wide className={className} data-testid={testId}>
          <SheetHeader>
            <SheetTitle>{heading}</SheetTitle>
            {description && <p className="text-sm text-muted-foreground">{description}</p>}
          </SheetHeader>
          {content}
        </SheetContent>
      </Sheet>
    )
  }
  return (
    <Dialog open={record !== null} onOpenChange={close}>
      <DialogContent className={className} data-testid={testId}>
        <DialogHeader>
          <DialogTitle>{heading}</DialogTitle>
          {description && <DialogDescription>{description}</DialogDescription>}
        </DialogHeader>
        {content}
      </DialogContent>
    </Dialog>
  )
}
