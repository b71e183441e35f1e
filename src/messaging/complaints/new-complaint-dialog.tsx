import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { forgetDraft, useDraft } from '@/core/actions/drafts'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'
import { CATEGORIES, complaintsQuery, PRIORITIES } from '@/messaging/complaints/complaint-records'

const EMPTY_FORM = { category: 'financial', priority: 'medium', subject: '', description: '' }

interface NewComplaintDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
}

/** Stays mounted: what was entered is still there when the dialog opens again. */
export function NewComplaintDialog({ open, onOpenChange }: NewComplaintDialogProps) {
  const { t } = useI18n()
  const [form, setForm] = useDraft('new complaint', EMPTY_FORM)
  const change = (part: Partial<typeof EMPTY_FORM>) => setForm((before) => ({ ...before, ...part }))
  const send = async () => {
    await sendApiRequest('POST', '/api/complaints', form)
    forgetDraft('new complaint')
  }
  const file = useApiAction(send, {
    done: { title: t('common.success'), description: t('complaints.submitSuccess') },
    refreshes: [complaintsQuery.queryKey],
    failed: t('complaints.notSent'),
    lost: t('complaints.noAnswer'),
    onUncertain: () => onOpenChange(false),
    then: () => onOpenChange(false),
  })
  const choices = <Value extends string>(values: readonly Value[], label: (value: Value) => TranslationKey) =>
    values.map((value) => ({ value, label: t(label(value)) }))

  return (
    <Dialog open={open} onOpenChange={onOpenChange} dismissible={!file.isSending}>
      <DialogContent className="max-w-lg">
        <form
          className="flex flex-col gap-4"
          onSubmit={(event) => {
            event.preventDefault()
            file.run()
          }}
        >
          <DialogHeader>
            <DialogTitle>{t('complaints.submitComplaint')}</DialogTitle>
          </DialogHeader>
          <div className="grid gap-4 sm:grid-cols-2">
            <FormRow label={t('complaints.category')} htmlFor="complaint-category">
              <Select
                id="complaint-category"
                value={form.category}
                onValueChange={(category) => change({ category })}
                options={choices(CATEGORIES, (category) => `complaints.categories.${category}`)}
                triggerTestId="select-category"
              />
            </FormRow>
            <FormRow label={t('complaints.priorityLabel')} htmlFor="complaint-priority">
              <Select
                id="complaint-priority"
                value={form.priority}
                onValueChange={(priority) => change({ priority })}
                options={choices(PRIORITIES, (priority) => `complaints.priorities.${priority}`)}
                triggerTestId="select-priority"
              />
            </FormRow>
          </div>
          <FormRow label={t('complaints.subject')} htmlFor="complaint-subject">
            <Input
              id="complaint-subject"
              value={form.subject}
              onChange={({ target }) => change({ subject: target.value })}
              placeholder={t('complaints.subjectPlaceholder')}
              required
              dir="auto"
              data-testid="input-subject"
            />
          </FormRow>
          <FormRow label={t('complaints.description')} htmlFor="complaint-description">
            <Textarea
              id="complaint-description"
              value={form.description}
              onChange={({ target }) => change({ description: target.value })}
              placeholder={t('complaints.descriptionPlaceholder')}
              required
              rows={4}
              dir="auto"
              data-testid="input-description"
            />
          </FormRow>
          <DialogFooter>
            <Button type="submit" loading={file.isSending} data-testid="button-submit-complaint">
              {t('complaints.submitComplaint')}
            </Button>
          </DialogFooter>
        </form>
      </DialogContent>
    </Dialog>
  )
}
