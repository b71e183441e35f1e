import { queryOptions, useQuery } from '@tanstack/react-query'
import { GripVertical, Headset, Mail, Phone, Plus } from 'lucide-react'
import { useState } from 'react'
import { askOnce } from '@/admin/shared/ask-once'
import { EditAndDelete } from '@/admin/shared/edit-and-delete'
import { EnglishPage } from '@/admin/shared/page-language'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { SavedSwitch } from '@/admin/shared/saved-switch'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { isRecord, numberOf, readList, readText, textOf } from '@/core/records/read-values'
import { capitalised } from '@/core/helpers/capitalised'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { SwitchRow } from '@/core/parts/settings-card'
import { SocialIcon } from '@/core/parts/social-icons'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Button } from '@/kit/button'
import { type Column, DataTable } from '@/kit/data-table'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { type Icon, IconSlot } from '@/kit/icon-slot'
import { Page, PageHeader, Section } from '@/kit/page'
import { Select } from '@/kit/select'
import { EmptyPanel } from '@/kit/states'

const CONTACTS = '/api/admin/support/contacts'

const types: Readonly<Record<string, { label: string; hint?: string; icon: Icon }>> = {
  whatsapp: { label: 'WhatsApp', hint: 'Enter phone number with country code', icon: <SocialIcon name="SiWhatsapp" /> },
  telegram: { label: 'Telegram', hint: 'Enter username or link', icon: <SocialIcon name="SiTelegram" /> },
  email: { label: 'Email', hint: 'Enter email address', icon: Mail },
  phone: { label: 'Phone', hint: 'Enter phone number', icon: Phone },
  facebook: { label: 'Facebook', hint: 'Enter page name or link', icon: <SocialIcon name="SiFacebook" /> },
  instagram: { label: 'Instagram', hint: 'Enter username', icon: <SocialIcon name="SiInstagram" /> },
  twitter: { label: 'Twitter', hint: 'Enter username', icon: <SocialIcon name="SiX" /> },
  discord: { label: 'Discord', hint: 'Enter invite code or link', icon: <SocialIcon name="SiDiscord" /> },
  other: { label: 'Other', icon: Headset },
}
const iconOf = (type: string): Icon => (Object.hasOwn(types, type) ? types[type]!.icon : Headset)

const newContact = { type: 'whatsapp', label: '', value: '', isActive: true, displayOrder: '0' }
/** The order as it is typed. */
type ContactForm = typeof newContact
type SupportContact = Omit<ContactForm, 'displayOrder'> & { id: string; displayOrder: number }

function readContact(value: unknown): SupportContact | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    type: textOf(value.type),
    label: textOf(value.label),
    value: textOf(value.value),
    isActive: value.isActive === true,
    displayOrder: numberOf(value.displayOrder),
  }
}

const contactsQuery = queryOptions({
  queryKey: [CONTACTS],
  select: (answer: unknown) => readList(answer, readContact).toSorted((one, other) => one.displayOrder - other.displayOrder),
})
const refreshes = [[CONTACTS], ['/api/support/contacts']]
const failure = (title: string) => ({ variant: 'destructive' as const, title })

/** How players reach the platform's people. */
export default function SupportContactsPage() {
  const { data, error, isPending, refetch } = useQuery(contactsQuery)
  const [open, setOpen] = useState<SupportContact | 'new' | null>(null)
  const columns: Column<SupportContact>[] = [
    {
      label: 'Order',
      phone: 'hidden',
      cell: (contact) => (
        <span className="tabular flex items-center gap-2 text-muted-foreground">
          <GripVertical className="size-4" aria-hidden /> {(data ?? []).indexOf(contact) + 1}
        </span>
      ),
    },
    {
      label: 'Type',
      phone: 'text',
      cell: ({ type }) => (
        <span className="inline-flex items-center gap-2 align-middle [&_svg]:size-4">
          <IconSlot icon={iconOf(type)} /> {capitalised(type)}
        </span>
      ),
    },
    { label: 'Label', phone: 'title', cell: ({ label }) => <bdi className="font-semibold">{label}</bdi> },
    {
      label: 'Value',
      phone: 'text',
      cell: ({ value }) => (
        <bdi className="inline-block max-w-[min(12.5rem,100%)] truncate align-middle text-muted-foreground">{value}</bdi>
      ),
    },
    {
      label: 'Status',
      phone: 'end',
      cell: (contact) => (
        <SavedSwitch
          isBare
          label={nameOf(contact)}
          isOn={contact.isActive}
          save={(isActive) => askApi('PATCH', apiPath`/api/admin/support/contacts/${contact.id}`, { isActive })}
          refreshes={refreshes}
          done="Contact updated successfully"
          failed={failure('Failed to update contact')}
          testId={`switch-contact-${contact.id}`}
        />
      ),
    },
  ]
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          title={<span data-testid="text-admin-support-title">Support Contacts Management</span>}
          description="Manage customer support contact methods"
          actions={
            <Button onClick={() => setOpen('new')} data-testid="button-add-contact">
              <Plus aria-hidden /> Add Contact
            </Button>
          }
        />
        <Section title="Contact Methods">
          <DataTable
            label="Contact Methods"
            columns={columns}
            items={data ?? []}
            keyOf={({ id }) => id}
            loading={isPending}
            error={data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
            empty={
              <EmptyPanel
                icon={Headset}
                title="No contacts yet"
                description="Add your first support contact method"
                action={{ label: 'Add Contact', onClick: () => setOpen('new') }}
              />
            }
            rowTestId={({ id }) => `row-contact-${id}`}
            actions={(contact) => <ContactActions contact={contact} onEdit={() => setOpen(contact)} />}
          />
        </Section>
        <RecordDialog
          record={open}
          onClose={() => setOpen(null)}
          title={(record) => (record === 'new' ? 'Add New Contact' : 'Edit Contact')}
        >
          {(record) => <ContactFields contact={record === 'new' ? null : record} onClose={() => setOpen(null)} />}
        </RecordDialog>
      </Page>
    </EnglishPage>
  )
}

const nameOf = ({ label, value, type }: SupportContact) => label || value || type

function ContactActions({ contact, onEdit }: { contact: SupportContact; onEdit: () => void }) {
  const deletion = useApiAction((id: string) => askApi('DELETE', apiPath`/api/admin/support/contacts/${id}`), {
    refreshes,
    done: 'Contact deleted successfully',
    failed: failure('Failed to delete contact'),
  })
  return (
    <EditAndDelete
      name={nameOf(contact)}
      testId={contact.id}
      onEdit={onEdit}
      onDelete={() => deletion.run(contact.id)}
      isDeleting={deletion.pendingInput !== undefined}
    />
  )
}

function formOf(contact: SupportContact | null): ContactForm {
  if (contact === null) return newContact
  const { id: _, displayOrder, ...form } = contact
  return { ...form, displayOrder: String(displayOrder) }
}

function ContactFields({ contact, onClose }: { contact: SupportContact | null; onClose: () => void }) {
  const form = useRecordForm(useQuery(contactsQuery), contact, formOf)
  const { values, change } = form
  const saving = useApiAction(
    async () => {
      const { displayOrder, ...rest } = await form.latest()
      const body = { ...rest, displayOrder: Number.parseInt(displayOrder, 10) || 0 }
      return contact ? askApi('PATCH', apiPath`/api/admin/support/contacts/${contact.id}`, body) : askOnce('POST', CONTACTS, body)
    },
    {
      refreshes,
      done: contact ? 'Contact updated successfully' : 'Contact added successfully',
      failed: failure(contact ? 'Failed to update contact' : 'Failed to add contact'),
      then: onClose,
    },
  )
  return (
    <Form
      className="flex flex-col gap-4"
      onSubmit={() => {
        if (values.label !== '' && values.value !== '') saving.run()
        else saving.refuse('', 'Please fill all required fields')
      }}
    >
      <FormRow label="Type" htmlFor="contact-type">
        <Select
          id="contact-type"
          value={values.type}
          onValueChange={(type) => change({ type })}
          options={Object.entries(types).map(([value, { label, icon }]) => ({
            value,
            label: (
              <span className="flex items-center gap-2 [&_svg]:size-4">
                <IconSlot icon={icon} /> {label}
              </span>
            ),
          }))}
          triggerTestId="select-contact-type"
        />
      </FormRow>
      <TextFormRow
        id="contact-label"
        label="Label *"
        placeholder="e.g., Customer Support"
        value={values.label}
        onValueChange={(label) => change({ label })}
        data-testid="input-contact-label"
      />
      <TextFormRow
        id="contact-value"
        label="Value *"
        placeholder="e.g., +1234567890 or @username"
        hint={Object.hasOwn(types, values.type) ? types[values.type]?.hint : undefined}
        value={values.value}
        onValueChange={(value) => change({ value })}
        data-testid="input-contact-value"
      />
      <NumberFormRow
        id="contact-order"
        label="Display Order"
        value={values.displayOrder}
        onValueChange={(displayOrder) => change({ displayOrder })}
        data-testid="input-contact-order"
      />
      <SwitchRow
        label="Active"
        checked={values.isActive}
        onChange={(isActive) => change({ isActive })}
        testId="switch-contact-active"
      />
      <DialogFooter>
        <Button type="button" variant="outline" disabled={saving.isSending} onClick={onClose}>
          Cancel
        </Button>
        <Button type="submit" loading={saving.isSending} data-testid="button-save-contact">
          {contact ? 'Update' : 'Add'}
        </Button>
      </DialogFooter>
    </Form>
  )
}
