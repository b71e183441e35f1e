import { useQuery } from '@tanstack/react-query'
import { Send } from 'lucide-react'
import {
  type Announcement,
  announcementBody,
  ANNOUNCEMENTS,
  announcementsQuery,
  newAnnouncement,
  priorities,
  targets,
} from '@/admin/platform/announcements/announcement-records'
import { usePublishing } from '@/admin/platform/announcements/use-publishing'
import { askOnce } from '@/admin/shared/ask-once'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { forgetDraft, useDraft } from '@/core/actions/drafts'
import { useApiAction } from '@/core/actions/use-api-action'
import { recordOf, textOf } from '@/core/records/read-values'
import { SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'
import { toast } from '@/kit/toast-manager'

/** What a save leads to: a draft, the stored status, or publication. */
type Outcome = 'draft' | 'kept' | 'published'

interface AnnouncementEditorProps {
  /** Null for a new one. */
  announcement: Announcement | null
  onClose: () => void
}

/** An announcement in both languages. It closes once it is stored. */
export function AnnouncementEditor({ announcement, onClose }: AnnouncementEditorProps) {
  const { t } = useI18n()
  const [draft, setDraft] = useDraft('new announcement', newAnnouncement)
  const form = useRecordForm(useQuery(announcementsQuery('all')), announcement, (record) => record?.form ?? draft)
  const { values } = form
  const change = (part: Partial<typeof draft>) => (announcement ? form.change(part) : setDraft((held) => ({ ...held, ...part })))
  const publishing = usePublishing()
  const saving = useApiAction(
    async (outcome: Outcome) => {
      const body = { ...announcementBody(await form.latest()), ...(outcome !== 'kept' && { status: 'draft' }) }
      if (announcement) return askApi('PATCH', apiPath`/api/admin/announcements/${announcement.id}`, body)
      const answer = await askOnce('POST', ANNOUNCEMENTS, body)
      forgetDraft('new announcement')
      return answer
    },
    {
      refreshes: [[ANNOUNCEMENTS]],
      then: (answer, outcome) => {
        toast({
          title: t('common.success'),
          description: t(announcement ? 'admin.announcements.updated' : 'admin.announcements.created'),
        })
        if (outcome === 'published') publishing.run(textOf(recordOf(answer).id))
        onClose()
      },
    },
  )
  const isIncomplete = values.title === '' || values.content === ''
  const title = (name: 'title' | 'titleAr', placeholder: string, testId: string) => (
    <TextFormRow
      id={`announcement-${name}`}
      label={`${t('admin.announcements.fieldTitle')} (${name === 'title' ? 'EN' : 'AR'})`}
      dir={name === 'title' ? 'ltr' : 'rtl'}
      placeholder={placeholder}
      value={values[name]}
      onValueChange={(text) => change({ [name]: text })}
      data-testid={testId}
    />
  )
  const content = (name: 'content' | 'contentAr', placeholder: string, testId: string) => (
    <FormRow
      label={`${t('admin.announcements.fieldContent')} (${name === 'content' ? 'EN' : 'AR'})`}
      htmlFor={`announcement-${name}`}
    >
      <Textarea
        id={`announcement-${name}`}
        rows={4}
        dir={name === 'content' ? 'ltr' : 'rtl'}
        placeholder={placeholder}
        value={values[name]}
        onChange={({ target }) => change({ [name]: target.value })}
        data-testid={testId}
      />
    </FormRow>
  )
  return (
    <>
      <div className="grid gap-4 sm:grid-cols-2">
        {title('title', t('admin.announcements.fieldTitlePlaceholder'), 'input-title')}
        {title('titleAr', t('admin.announcements.fieldTitleArPlaceholder'), 'input-title-ar')}
      </div>
      {content('content', t('admin.announcements.fieldContentPlaceholder'), 'textarea-content')}
      {content('contentAr', t('admin.announcements.fieldContentArPlaceholder'), 'textarea-content-ar')}
      <div className="grid gap-4 sm:grid-cols-2">
        <FormRow label={t('admin.announcements.fieldTarget')} htmlFor="announcement-target">
          <Select
            id="announcement-target"
            value={values.target}
            onValueChange={(target) => change({ target })}
            options={Object.entries(targets).map(([value, { label }]) => ({ value, label: t(label) }))}
            triggerTestId="select-target"
          />
        </FormRow>
        <FormRow label={t('admin.announcements.fieldPriority')} htmlFor="announcement-priority">
          <Select
            id="announcement-priority"
            value={values.priority}
            onValueChange={(priority) => change({ priority })}
            options={Object.entries(priorities).map(([value, label]) => ({ value, label: t(label) }))}
            triggerTestId="select-priority"
          />
        </FormRow>
        <TextFormRow
          id="announcement-expiry"
          type="datetime-local"
          label={t('admin.announcements.fieldExpiresAt')}
          value={values.expiresAt}
          onValueChange={(expiresAt) => change({ expiresAt })}
          data-testid="input-expires-at"
        />
        <SwitchRow
          label={t('admin.announcements.fieldIsPinned')}
          checked={values.isPinned}
          onChange={(isPinned) => change({ isPinned })}
          testId="switch-is-pinned"
        />
      </div>
      <DialogFooter>
        <Button variant="outline" disabled={saving.isSending} onClick={onClose} data-testid="button-cancel-dialog">
          {t('common.cancel')}
        </Button>
        <Button
          variant="secondary"
          loading={saving.pendingInput === 'draft'}
          disabled={isIncomplete || saving.isSending}
          onClick={() => saving.run('draft')}
          data-testid="button-save-draft"
        >
          {t('admin.announcements.saveAsDraft')}
        </Button>
        {announcement ? (
          <Button
            loading={saving.pendingInput === 'kept'}
            disabled={isIncomplete || saving.isSending}
            onClick={() => saving.run('kept')}
            data-testid="button-save-changes"
          >
            {t('common.save')}
          </Button>
        ) : (
          <Button
            loading={saving.pendingInput === 'published'}
            disabled={isIncomplete || saving.isSending}
            onClick={() => saving.run('published')}
            data-testid="button-save-publish"
          >
            <Send aria-hidden /> {t('admin.announcements.saveAndPublish')}
          </Button>
        )}
      </DialogFooter>
    </>
  )
}
