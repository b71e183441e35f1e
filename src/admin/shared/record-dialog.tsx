import { type Key, type ReactNode, useRef, useState } from 'react'
import { StaysWhileSavingContext } from '@/core/actions/use-api-action'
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
  description?: ReactNode | ((record: Item) => ReactNode)
  /** "sheet" for long records that are looked at beside their list. */
  as?: 'dialog' | 'sheet'
  className?: string
  testId?: string
  children: (record: Item) => ReactNode
}

const idOf = (record: unknown) => (isRecord(record) ? String(record.id) : String(record))

/** One record above its list, each with content of its own. While a form in it is being saved, it can't be closed. */
export function RecordDialog<Item>(props: RecordDialogProps<Item>) {
  const { record, keyOf = idOf, onClose, title, description, as = 'dialog', className, testId, children } = props
  const i18n = useI18n()
  const { dir = i18n.dir } = usePartLanguage()
  // The dialog fades out with its record still in it.
  const [shown, setShown] = useState(record)
  if (record !== null && record !== shown) setShown(record)
  const savesUnderWay = useRef(0)
  const startSaving = () => {
    savesUnderWay.current += 1
    return () => {
      savesUnderWay.current -= 1
    }
  }
  const close = (open: boolean) => {
    if (!open && savesUnderWay.current === 0) onClose()
  }
  const textOf = (text: typeof title | undefined) => (typeof text === 'function' ? shown !== null && text(shown) : text)
  const heading = textOf(title)
  const note = textOf(description)
  const content = shown !== null && (
    <StaysWhileSavingContext key={keyOf(shown)} value={startSaving}>
      {children(shown)}
    </StaysWhileSavingContext>
  )
  if (as === 'sheet') {
    return (
      <Sheet open={record !== null} onOpenChange={close}>
        <SheetContent side={dir === 'rtl' ? 'left' : 'right'} wide className={className} data-testid={testId}>
          <SheetHeader>
            <SheetTitle>{heading}</SheetTitle>
            {note && <p className="text-sm text-muted-foreground">{note}</p>}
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
          {note && <DialogDescription>{note}</DialogDescription>}
        </DialogHeader>
        {content}
      </DialogContent>
    </Dialog>
  )
}
