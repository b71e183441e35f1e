/*
 * Creates a multiplayer game or edits a game of either list, in one form. The row fixes the kind,
 * the kind picks the list query, and useRecordForm supplies the current values and the change
 * function that the inputs share. Errors are worked out from those values on each render but stay
 * mostly hidden until the first submit. A submit without errors builds a body with gameBody and
 * sends it as a POST for a new game or a PATCH to the row's own path.
 */
import { useQuery } from '@tanstack/react-query'
import { Coins } from 'lucide-react'
import { useState } from 'react'
import { StatusName } from '@/admin/games-promotions/games/game-cells'
import {
  displayLocations,
  freePlayPeriods,
  gameCategories,
  locationKeys,
  statusKeys,
} from '@/admin/games-promotions/games/game-looks'
import {
  adminMultiplayerQuery,
  adminSingleQuery,
  type GameFields,
  gameKeys,
  gamePath,
  gamePaths,
  newGame,
  type UnifiedGameRow,
} from '@/admin/games-promotions/games/game-rows'
import { gameBody, gameErrors } from '@/admin/games-promotions/games/game-rules'
import { showFault } from '@/admin/games-promotions/show-fault'
import { askOnce } from '@/admin/shared/ask-once'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SettingsGroup, SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Chip } from '@/kit/filter-bar'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { IconSlot } from '@/kit/icon-slot'
import { Select } from '@/kit/select'

interface GameFormProps {
  /** Null for a new game. */
  row: UnifiedGameRow | null
  /**
   * Used by the Cancel button and also handed to the save action as its follow-up step.
   */
  onClose: () => void
}

/** A game of either list. */
export function GameForm({ row, onClose }: GameFormProps) {
  const { localized } = useI18n()
  // A new game is a multiplayer one. This default belongs together with the POST path in save,
  // which names the multiplayer list outright; change both or neither.
  const kind = row?.kind ?? 'multiplayer'
  // Both queries are called on every render because hooks must not depend on a condition;
  // lists[kind] then picks the one that matters.
  const lists = { multiplayer: useQuery(adminMultiplayerQuery), single: useQuery(adminSingleQuery) }
  // Turned on by the first submit and never off again, so an untouched form does not open full of
  // messages.
  const [areErrorsShown, showErrors] = useState(false)
  // The last argument maps a record to form values: the fields of an existing row, or newGame when
  // there is none.
  const form = useRecordForm(lists[kind], row, (record) => record?.fields ?? newGame)
  const { values, change } = form
  // Recalculated from the current values on each render, so a message goes away as soon as its
  // field is put right.
  const errors = gameErrors(kind, values)
  // Until the first submit only the error about places gets through. If nameEn and
  // displayLocations are both at fault, the user sees just the second at first.
  const shown = areErrorsShown ? errors : { displayLocations: errors.displayLocations }
  const save = useApiAction(
    async () => {
      // The body is built from what form.latest() resolves to, not from the values captured by
      // this render. The kind goes along because the lists name their fields differently: minStake
      // in one is minBet in the other.
      const body = gameBody(kind, await form.latest())
      // An edit must use gamePath, which takes the address from the row's kind; a single game sent
      // to the multiplayer path would reach the wrong list.
      return row === null ? askOnce('POST', gamePaths.multiplayer, body) : askApi('PATCH', gamePath(row), body)
    },
    {
      refreshes: gameKeys,
      done: row
        ? localized('Game updated successfully', 'تم تحديث اللعبة بنجاح')
        : localized('Game created successfully', 'تم إنشاء اللعبة بنجاح'),
      failed: {
        title: row ? localized('Failed to update game', 'فشل تحديث اللعبة') : localized('Failed to create game', 'فشل إنشاء اللعبة'),
      },
      then: onClose,
    },
  )
  // Locks inputs that have no field of their own in the single list. rowFromSingleGame copies
  // nameAr from the name, computes houseFee from the house edge, derives isActive from the status
  // and leaves the period blank.
  const isSingle = kind === 'single'
  // Leaves the fields whose value is a string. A new list or boolean field in newGame has to be
  // excluded here too, because text hands its value to a text input.
  type TextField = Exclude<keyof GameFields, 'displayLocations' | 'isActive' | 'isFeatured'>
  // Builds the props shared by the text and number rows. The error is read from shown, so each row
  // follows the rule about hidden errors without checking it. Rows spread the result first and
  // then add or replace props, as the JEBO price does with its label.
  const text = (name: TextField, label: string, labelAr: string, testId: string) => ({
    id: `game-${name}`,
    label: localized(label, labelAr),
    value: values[name],
    error: shown[name],
    // The number rows store text too, since GameFields keeps sums as strings.
    onValueChange: (typed: string) => change({ [name]: typed }),
    'data-testid': testId,
  })
  // Held in a variable because its row wraps the plain label in a coin icon and so needs the label
  // a second time.
  const priceJebo = text('priceJebo', 'Price in JEBO', 'السعر بـ JEBO', 'input-price-jebo')
  // Turns a table of looks into select options in the table's own order. The entry daily becomes
  // value 'daily' with the label 'Daily' or its Arabic name.
  const options = (entries: Record<string, { text: string; textAr: string }>) =>
    Object.entries(entries).map(([value, look]) => ({ value, label: localized(look.text, look.textAr) }))
  // Builds a new array instead of changing the one in the form values. Added keys go to the end,
  // so the order is that of the clicks: from ['games'], pressing home gives ['games', 'home'], and
  // pressing games then leaves ['home'].
  const toggleLocation = (key: string) =>
    change({
      displayLocations: values.displayLocations.includes(key)
        ? values.displayLocations.filter((one) => one !== key)
        : [...values.displayLocations, key],
    })
  // The browser's own checks are switched off with noValidate so that gameErrors alone decides.
  // The key can be typed only for a new game. A blank freePlayPeriod is displayed as 'daily', but
  // that fallback is not written into the values.
  return (
    <Form
      noValidate
      className="-mx-1 flex max-h-[70dvh] flex-col gap-5 overflow-y-auto px-1"
      onSubmit={(element) => {
        // Comes before the check so that a refused submit also reveals the messages. The new state
        // arrives with the next render.
        showErrors(true)
        // Tests errors and not shown, which may still be hiding most of them. gameErrors must
        // leave out the fields that are fine, because a key with an undefined value would count
        // here and block the save.
        if (Object.keys(errors).length === 0) save.run()
        else showFault(element)
      }}
    >
      <div className="grid gap-4 sm:grid-cols-2">
        <TextFormRow
          {...text('key', 'Game Key', 'مفتاح اللعبة', 'input-game-key')}
          dir="ltr"
          placeholder="chess"
          disabled={row !== null}
        />
        <FormRow label={localized('Category', 'الفئة')} htmlFor="game-category" error={shown.category}>
          <Select
            id="game-category"
            value={values.category}
            onValueChange={(category) => change({ category })}
            options={options(gameCategories)}
            placeholder={localized('Select category', 'اختر الفئة')}
            triggerTestId="select-category"
          />
        </FormRow>
        <TextFormRow {...text('nameEn', 'Name (English)', 'الاسم (إنجليزي)', 'input-name-en')} dir="ltr" placeholder="Chess" />
        <TextFormRow
          {...text('nameAr', 'Name (Arabic)', 'الاسم (عربي)', 'input-name-ar')}
          dir="rtl"
          placeholder="شطرنج"
          disabled={isSingle}
        />
      </div>
      <FormRow label={localized('Status', 'الحالة')} htmlFor="game-status" error={shown.status}>
        <Select
          id="game-status"
          value={values.status}
          onValueChange={(status) => change({ status })}
          options={statusKeys.map((value) => ({ value, label: <StatusName status={value} /> }))}
          placeholder={localized('Select status', 'اختر الحالة')}
          triggerTestId="select-status"
        />
      </FormRow>
      <SettingsGroup title={localized('Pricing', 'التسعير')}>
        <div className="grid gap-4 sm:grid-cols-3">
          <NumberFormRow {...text('minStake', 'Min Entry (USD)', 'الحد الأدنى (USD)', 'input-min-stake')} />
          <NumberFormRow {...text('maxStake', 'Max Entry (USD)', 'الحد الأقصى (USD)', 'input-max-stake')} />
          <NumberFormRow
            {...text('houseFee', 'House Fee', 'عمولة المنصة', 'input-house-fee')}
            placeholder="0.05"
            hint="5% = 0.05"
            disabled={isSingle}
          />
        </div>
        <NumberFormRow
          {...priceJebo}
          label={
            <span className="inline-flex items-center gap-1.5">
              <Coins className="size-4 text-coin" aria-hidden /> {priceJebo.label}
            </span>
          }
          placeholder="0"
          hint={localized('Price in app currency (JEBO Coins)', 'السعر بعملة التطبيق (JEBO Coins)')}
        />
      </SettingsGroup>
      <SettingsGroup title={localized('Free Play', 'اللعب المجاني')}>
        <div className="grid gap-4 sm:grid-cols-2">
          <NumberFormRow
            {...text('freePlayLimit', 'Free Play Limit', 'عدد المرات المجانية', 'input-free-play-limit')}
            isWhole
            hint={localized('0 means no free plays', '0 يعني بدون لعب مجاني')}
          />
          <FormRow label={localized('Reset Period', 'فترة التجديد')} htmlFor="game-period" error={shown.freePlayPeriod}>
            <Select
              id="game-period"
              disabled={isSingle}
              value={values.freePlayPeriod || 'daily'}
              onValueChange={(freePlayPeriod) => change({ freePlayPeriod })}
              options={options(freePlayPeriods)}
              triggerTestId="select-free-play-period"
            />
          </FormRow>
        </div>
      </SettingsGroup>
      <SettingsGroup title={localized('Display Locations', 'أماكن العرض')}>
        <div className="flex flex-wrap gap-2">
          {locationKeys.map((key) => {
            // Renamed to label because text is already the helper that builds row props.
            const { text: label, textAr, icon } = displayLocations[key]
            return (
              <Chip
                key={key}
                selected={values.displayLocations.includes(key)}
                onClick={() => toggleLocation(key)}
                data-testid={`toggle-location-${key}`}
              >
                <IconSlot icon={icon} /> {localized(label, textAr)}
              </Chip>
            )
          })}
        </div>
        {shown.displayLocations && (
          <p role="alert" className="text-sm text-destructive-text">
            {shown.displayLocations}
          </p>
        )}
      </SettingsGroup>
      <div className="grid gap-4 sm:grid-cols-2">
        <NumberFormRow {...text('minPlayers', 'Min Players', 'الحد الأدنى للاعبين', 'input-min-players')} isWhole />
        <NumberFormRow {...text('maxPlayers', 'Max Players', 'الحد الأقصى للاعبين', 'input-max-players')} isWhole />
      </div>
      <SwitchRow
        label={localized('Active', 'مفعّلة')}
        checked={values.isActive}
        disabled={isSingle}
        onChange={(isActive) => change({ isActive })}
        testId="switch-is-active"
      />
      <SwitchRow
        label={localized('Featured', 'مميزة')}
        checked={values.isFeatured}
        onChange={(isFeatured) => change({ isFeatured })}
        testId="switch-is-featured"
      />
      <DialogFooter className="sticky bottom-0 border-t bg-popover pt-4 pb-1">
        <Button type="button" variant="outline" disabled={save.isSending} onClick={onClose} data-testid="button-cancel">
          {localized('Cancel', 'إلغاء')}
        </Button>
        <Button type="submit" loading={save.isSending} data-testid="button-submit">
          {save.isSending
            ? localized('Saving...', 'جاري الحفظ...')
            : row
              ? localized('Update', 'تحديث')
              : localized('Create', 'إنشاء')}
        </Button>
      </DialogFooter>
    </Form>
  )
}
