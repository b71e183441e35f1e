import { useQuery } from '@tanstack/react-query'
import {
  type GameSection,
  newSection,
  sectionColours,
  sectionError,
  sectionIcons,
  sectionKeys,
  SECTIONS,
  sectionsQuery,
} from '@/admin/games-promotions/game-sections/section-records'
import { askOnce } from '@/admin/shared/ask-once'
import { tintOf } from '@/admin/shared/tint-of'
import { useRecordForm, withoutId } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { IconSlot } from '@/kit/icon-slot'
import { Select } from '@/kit/select'
import { tints } from '@/kit/tints'

export const colourStyle = (name: string): string => (name === 'text-primary' ? 'text-primary-text' : tints[tintOf(name)].text)

export function SectionFields({ section, onClose }: { section: GameSection | null; onClose: () => void }) {
  const form = useRecordForm(useQuery(sectionsQuery), section, (record) => (record ? withoutId(record) : newSection))
  const { values, change } = form
  const saving = useApiAction(
    async () => {
      const latest = await form.latest()
      const body = { ...latest, sortOrder: Number(latest.sortOrder) }
      return section ? askApi('PATCH', apiPath`/api/admin/game-sections/${section.id}`, body) : askOnce('POST', SECTIONS, body)
    },
    {
      refreshes: sectionKeys,
      done: section ? 'Section updated successfully' : 'Section created successfully',
      failed: { title: section ? 'Failed to update section' : 'Failed to create section' },
      then: onClose,
    },
  )
  return (
    <Form
      className="flex flex-col gap-4"
      onSubmit={() => {
        const error = sectionError(values)
        if (error === undefined) saving.run()
        else saving.refuse('', error)
      }}
    >
      <TextFormRow
        id="section-key"
        label="Key (unique identifier)"
        placeholder="e.g., crash, slots, dice"
        disabled={section !== null}
        value={values.key}
        onValueChange={(key) => change({ key })}
        data-testid="input-section-key"
      />
      <div className="grid gap-4 sm:grid-cols-2">
        <TextFormRow
          id="section-name-en"
          label="Name (English)"
          placeholder="Crash Games"
          value={values.nameEn}
          onValueChange={(nameEn) => change({ nameEn })}
          data-testid="input-section-name-en"
        />
        <TextFormRow
          id="section-name-ar"
          label="Name (Arabic)"
          dir="rtl"
          placeholder="ألعاب الانهيار"
          value={values.nameAr}
          onValueChange={(nameAr) => change({ nameAr })}
          data-testid="input-section-name-ar"
        />
        <FormRow label="Icon" htmlFor="section-icon">
          <Select
            id="section-icon"
            value={values.icon}
            onValueChange={(icon) => change({ icon })}
            options={Object.entries(sectionIcons).map(([value, { label, icon }]) => ({
              value,
              label: (
                <span className="flex items-center gap-2 [&_svg]:size-4">
                  <IconSlot icon={icon} /> {label}
                </span>
              ),
            }))}
            triggerTestId="select-section-icon"
          />
        </FormRow>
        <FormRow label="Icon Color" htmlFor="section-colour">
          <Select
            id="section-colour"
            value={values.iconColor}
            onValueChange={(iconColor) => change({ iconColor })}
            options={sectionColours.map(({ value, label }) => ({
              value,
              label: (
                <span className="flex items-center gap-2">
                  <span className={cn('size-3 rounded-full bg-current', colourStyle(value))} aria-hidden /> {label}
                </span>
              ),
            }))}
            triggerTestId="select-section-color"
          />
        </FormRow>
      </div>
      <NumberFormRow
        id="section-sort"
        label="Sort Order"
        isWhole
        value={values.sortOrder}
        onValueChange={(sortOrder) => change({ sortOrder })}
        data-testid="input-section-sort"
      />
      <SwitchRow
        label="Active"
        checked={values.isActive}
        onChange={(isActive) => change({ isActive })}
        testId="switch-section-active"
      />
      <Button type="submit" className="w-full" loading={saving.isSending} data-testid="button-save-section">
        {section ? 'Update Section' : 'Create Section'}
      </Button>
    </Form>
  )
}
