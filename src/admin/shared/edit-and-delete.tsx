import { Pencil, Trash2 } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { usePartLanguage } from '@/kit/part-language'

interface EditAndDeleteProps {
  /** What the buttons act on: "Edit Old number". */
  name: string
  /** Stands behind "button-edit-" and "button-delete-". */
  testId: string
  onEdit: () => void
  onDelete: () => void
  isDeleting?: boolean
  canDelete?: boolean
}

/** The two presses at the end of a record's row. */
export function EditAndDelete({ name, testId, onEdit, onDelete, isDeleting, canDelete = true }: EditAndDeleteProps) {
  const { localized } = useI18n()
  const isEnglish = usePartLanguage().lang === 'en'
  const edit = isEnglish ? 'Edit' : localized('Edit', 'تعديل')
  const remove = isEnglish ? 'Delete' : localized('Delete', 'حذف')
  return (
    <span className="inline-flex">
      <Button variant="ghost" size="icon" aria-label={`${edit} ${name}`} onClick={onEdit} data-testid={`button-edit-${testId}`}>
        <Pencil />
      </Button>
      <Button
        variant="ghost"
        size="icon"
        className="text-destructive-text"
        aria-label={`${remove} ${name}`}
        loading={isDeleting}
        disabled={!canDelete}
        onClick={onDelete}
        data-testid={`button-delete-${testId}`}
      >
        <Trash2 />
      </Button>
    </span>
  )
}
