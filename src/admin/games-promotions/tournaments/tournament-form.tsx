/*
 * Collects the settings of a new tournament and posts them to create it. The draft belongs to the
 * parent: each input reports a whole new draft through onChange, and nothing typed is kept in
 * local state here. On submit the draft is turned into a request body, sent, and forgotten once
 * the request has succeeded. Small helpers inside the component build the repeated kinds of row,
 * so a field's name in the draft also decides its element id and what it updates.
 */
import { CalendarClock, CalendarDays } from 'lucide-react'
import { formats, gameTypes, TOURNAMENTS } from '@/admin/games-promotions/tournaments/tournament-reads'
import { WholeField } from '@/admin/games-promotions/whole-field'
import { askOnce } from '@/admin/shared/ask-once'
import { useApiAction } from '@/core/actions/use-api-action'
import { forgetStaffDraft } from '@/core/actions/drafts'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { isUnclear } from '@/core/helpers/typed-number'
import { SettingsGroup } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'

/**
 * The starting values, and through typeof also the shape of the draft. Amounts are text because
 * they are edited as text, and player limits are numbers. Dates start as '', which stands for not
 * set.
 */
export const newTournament = {
  name: '',
  nameAr: '',
  description: '',
  descriptionAr: '',
  gameType: 'chess',
  format: 'single_elimination',
  minPlayers: 4,
  maxPlayers: 16,
  entryFee: '5.00',
  prizePool: '0',
  registrationStartsAt: '',
  registrationEndsAt: '',
  startsAt: '',
  endsAt: '',
}

/**
 * Derived from the starting values, so a new field needs a default there before the form can use
 * it.
 */
export type TournamentDraft = typeof newTournament

/** A time of this device, as an instant. */
const instant = (local: string): string | null => (local === '' ? null : new Date(local).toISOString())

/**
 * Turns form values into what is sent. Empty descriptions and dates become null and empty amounts
 * become '0.00'. Dates are read in the device's time zone: '2030-01-05T18:00' on a device three
 * hours ahead of UTC is sent as 15:00 UTC. Text that is no date makes toISOString throw, which
 * happens before the request starts.
 */
const bodyOf = (draft: TournamentDraft) => ({
  ...draft,
  description: draft.description || null,
  descriptionAr: draft.descriptionAr || null,
  entryFee: draft.entryFee || '0.00',
  prizePool: draft.prizePool || '0.00',
  registrationStartsAt: instant(draft.registrationStartsAt),
  registrationEndsAt: instant(draft.registrationEndsAt),
  startsAt: instant(draft.startsAt),
  endsAt: instant(draft.endsAt),
})

interface TournamentFormProps {
  /** Outlives the closed dialog. */
  draft: TournamentDraft
  /**
   * Expects the complete draft, not only the changed field, so callers inside the form spread the
   * current one first.
   */
  onChange: (draft: TournamentDraft) => void
  onClose: () => void
}

export function TournamentForm({ draft, onChange, onClose }: TournamentFormProps) {
  // The order matters: a rejected request leaves the function at the await, so the draft is
  // forgotten only after success. The key has to equal the one the page passes to useStaffDraft,
  // or a different draft would be addressed.
  const create = async (made: TournamentDraft) => {
    await askOnce('POST', TOURNAMENTS, bodyOf(made))
    forgetStaffDraft('new tournament')
  }
  // Both the list and the detail queries have keys beginning with TOURNAMENTS, so this one prefix
  // covers them.
  const creation = useApiAction(create, {
    refreshes: [[TOURNAMENTS]],
    done: { title: 'Tournament Created', description: 'Tournament has been created successfully.' },
    failed: 'Request failed',
    then: onClose,
  })
  // Builds the shared props of a text-valued row. The two player limits are excluded because they
  // are numbers, and writing text into them would break the draft's type.
  const field = (name: Exclude<keyof TournamentDraft, 'minPlayers' | 'maxPlayers'>, label: string) => ({
    id: `tournament-${name}`,
    label,
    value: draft[name],
    onValueChange: (text: string) => onChange({ ...draft, [name]: text }),
  })
  // The direction follows the language of the field, not that of the page, so Arabic text is laid
  // out right to left inside an English form.
  const description = (name: 'description' | 'descriptionAr', label: string, placeholder: string, dir: 'ltr' | 'rtl') => (
    <FormRow label={label} htmlFor={name}>
      <Textarea
        id={name}
        rows={2}
        dir={dir}
        placeholder={placeholder}
        value={draft[name]}
        onChange={({ target }) => onChange({ ...draft, [name]: target.value })}
      />
    </FormRow>
  )
  // The option's value is stored, not its label: choosing 'Round Robin' puts 'round_robin' in the
  // draft. Options must therefore be keyed by the values the server is to receive.
  const choice = (name: 'gameType' | 'format', label: string, options: { value: string; label: string }[]) => (
    <FormRow label={label} htmlFor={name}>
      <Select id={name} value={draft[name]} onValueChange={(value) => onChange({ ...draft, [name]: value })} options={options} />
    </FormRow>
  )
  // Limits go through WholeField because its callback delivers a number, which fits the draft
  // without conversion.
  const players = (name: 'minPlayers' | 'maxPlayers', label: string, least: number) => (
    <WholeField
      id={`tournament-${name}`}
      label={label}
      value={draft[name]}
      otherwise={least}
      onValueChange={(count) => onChange({ ...draft, [name]: count })}
    />
  )
  // Submit stays disabled while either name or the start date is empty, or while isUnclear holds
  // for an amount. The remaining dates and the descriptions may be left empty, since bodyOf sends
  // null for them.
  return (
    <Form className="flex flex-col gap-5" onSubmit={() => creation.run(draft)}>
      <div className="grid gap-4 sm:grid-cols-2">
        <TextFormRow {...field('name', 'Name (EN) *')} placeholder="Chess Championship" />
        <TextFormRow {...field('nameAr', 'Name (AR) *')} dir="rtl" placeholder="بطولة الشطرنج" />
        {description('description', 'Description (EN)', 'Tournament description...', 'ltr')}
        {description('descriptionAr', 'Description (AR)', 'وصف البطولة...', 'rtl')}
        {choice(
          'gameType',
          'Game Type *',
          Object.entries(gameTypes).map(([value, { name, icon }]) => ({ value, label: `${icon} ${name}` })),
        )}
        {choice(
          'format',
          'Format',
          Object.entries(formats).map(([value, label]) => ({ value, label })),
        )}
        {players('minPlayers', 'Min Players', 2)}
        {players('maxPlayers', 'Max Players', 4)}
        <NumberFormRow {...field('entryFee', 'Entry Fee ($)')} />
        <NumberFormRow {...field('prizePool', 'Prize Pool ($)')} hint="Base prize pool (entry fees added automatically)" />
      </div>
      <SettingsGroup icon={CalendarClock} title="Registration Period">
        <div className="grid gap-4 sm:grid-cols-2">
          <TextFormRow {...field('registrationStartsAt', 'Registration Opens')} type="datetime-local" />
          <TextFormRow {...field('registrationEndsAt', 'Registration Closes')} type="datetime-local" />
        </div>
      </SettingsGroup>
      <SettingsGroup icon={CalendarDays} title="Tournament Schedule">
        <div className="grid gap-4 sm:grid-cols-2">
          <TextFormRow {...field('startsAt', 'Start Date & Time *')} type="datetime-local" />
          <TextFormRow {...field('endsAt', 'End Date & Time')} type="datetime-local" hint="Auto-set when tournament completes" />
        </div>
      </SettingsGroup>
      <DialogFooter>
        <Button type="button" variant="outline" disabled={creation.isSending} onClick={onClose}>
          Cancel
        </Button>
        <Button
          type="submit"
          loading={creation.isSending}
          disabled={
            [draft.name, draft.nameAr, draft.startsAt].includes('') || isUnclear(draft.entryFee) || isUnclear(draft.prizePool)
          }
          data-testid="button-submit-tournament"
        >
          {creation.isSending ? 'Creating...' : 'Create Tournament'}
        </Button>
      </DialogFooter>
    </Form>
  )
}
