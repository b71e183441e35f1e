/*
 * Draws the SEO settings form from a description of tabs, cards and fields that is imported, so
 * the page itself knows no single field except through its name. All tabs edit one shared set of
 * values, seeded from the query. Saving takes the tab whose button was pressed, gathers the names
 * of its fields and sends just those. Each field's row picks its control from the type of the
 * value and the field's options.
 */
import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { SEO_SETTINGS, seoQuery, type SeoSettings } from '@/admin/platform/seo/seo-settings'
import { type SeoField, type SeoTab, seoTabs, type Words } from '@/admin/platform/seo/seo-tabs'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { readAgain, useSeededForm } from '@/core/actions/use-seeded-form'
import { useI18n } from '@/core/translation/i18n-provider'
import { supportedLanguages } from '@/core/translation/supported-languages'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { FormRow } from '@/kit/form-row'
import { Notice } from '@/kit/notice'
import { Page, PageHeader } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { Textarea } from '@/kit/textarea'

/**
 * Returns a function that turns a Words value into text. A plain string is the same in both
 * languages; otherwise the first entry is passed as the English text and the second as the Arabic.
 */
function useWords() {
  const { localized } = useI18n()
  return (words: Words) => (typeof words === 'string' ? words : localized(words[0], words[1]))
}

/** What search engines and social sites are to see. Each tab saves its own fields; what is typed on the others stays. */
export default function SeoManagementPage() {
  const { localized } = useI18n()
  const say = useWords()
  const settings = useQuery(seoQuery)
  // values is empty until the settings have arrived, which is why the tabs below wait for it and
  // not for settings.data. The callback lets the form read the settings again when it needs newer
  // ones.
  const { values, change, latest, reset } = useSeededForm<SeoSettings>(settings.data, () => readAgain(settings))
  // Has to equal the id of one of the tabs, or no panel would be open at first.
  const [open, setOpen] = useState('meta')
  const saving = useApiAction(
    async ({ cards }: SeoTab) => {
      // Flattens cards into field names: a card with two fields and another with one give a list
      // of three. A field added to the tab's description is saved without a change here.
      const names = cards.flatMap(({ fields }) => fields.map(({ name }) => name))
      // Awaited before the body is built, so the request carries what latest gives for these names
      // rather than the values of this render.
      const newest = await latest(names)
      // Keeps unsaved edits on other tabs out of the request. Object.fromEntries loses the exact
      // value types, hence the annotation as a partial.
      const sent: Partial<SeoSettings> = Object.fromEntries(names.map((name) => [name, newest[name]]))
      await askApi('PUT', SEO_SETTINGS, sent)
      // Returning the sent fields instead of the server's answer makes the action's result say
      // exactly what this tab saved.
      return sent
    },
    {
      refreshes: [[SEO_SETTINGS]],
      done: {
        title: localized('Saved', 'تم الحفظ'),
        description: localized('SEO settings saved successfully', 'تم حفظ إعدادات SEO بنجاح'),
      },
      failed: {
        variant: 'destructive',
        title: localized('Error', 'خطأ'),
        description: localized('Failed to save settings', 'فشل حفظ الإعدادات'),
      },
      refreshed: reset,
    },
  )
  // Used on both sides of the slash, so the notice follows the list of supported languages: with 5
  // of them it reads 5/5.
  const count = supportedLanguages.length
  // A tab's preview is given values, not the stored settings, so it changes while somebody types
  // and before anything is saved.
  return (
    <Page width="wide">
      <PageHeader
        title={localized('SEO Management', 'إدارة SEO')}
        description={localized(
          'Manage search engine optimization and metadata settings',
          'إدارة إعدادات محركات البحث والبيانات الوصفية',
        )}
      />
      <Notice>
        {localized('Language coverage: ', 'تغطية اللغات: ')}
        <bdi>{`${count}/${count}`}</bdi>
        {localized(' (automatic fallback enabled for all languages)', ' (Fallback تلقائي مفعل لكل اللغات)')}
      </Notice>
      {settings.isPending && <CardSkeleton rows={3} className="h-24" />}
      {settings.data === undefined && settings.error && (
        <QueryErrorState error={settings.error} onRetry={() => void settings.refetch()} />
      )}
      {values && (
        <Tabs value={open} onValueChange={setOpen}>
          <TabsList>
            {seoTabs.map(({ id, title, icon: TabIcon }) => (
              <TabsTrigger key={id} value={id} aria-label={say(title)} data-testid={`tab-${id}`}>
                <TabIcon className="size-4" aria-hidden /> <span className="max-md:hidden">{say(title)}</span>
              </TabsTrigger>
            ))}
          </TabsList>
          {seoTabs.map((tab) => (
            <TabsContent key={tab.id} value={tab.id} className="flex flex-col gap-4">
              {tab.cards.map(({ title, description, fields, Note }) => (
                <TitledCard key={say(title)} title={say(title)} description={say(description)}>
                  {fields.map((field) => (
                    <SeoFieldRow
                      key={field.id}
                      field={field}
                      value={values[field.name]}
                      onChange={(value) => change({ [field.name]: value })}
                    />
                  ))}
                  {Note && <Note />}
                </TitledCard>
              ))}
              {tab.Preview && <tab.Preview settings={values} />}
              <Button
                className="self-start"
                loading={saving.isSending}
                onClick={() => saving.run(tab)}
                data-testid={`button-save-${tab.id}`}
              >
                {say(tab.save)}
              </Button>
            </TabsContent>
          ))}
        </Tabs>
      )}
    </Page>
  )
}

interface SeoFieldRowProps {
  field: SeoField
  /**
   * A boolean makes the row a switch, a string makes it a text input; the value decides this, not
   * the field's description.
   */
  value: string | boolean
  onChange: (value: string | boolean) => void
}

/**
 * Pulls out the options that steer the control and leaves the label, hint and placeholder together
 * in words, since those still have to go through say.
 */
function SeoFieldRow({ field: { id, rows, isCode, bestLength, ...words }, value, onChange }: SeoFieldRowProps) {
  const say = useWords()
  const label = say(words.label)
  const told = words.hint && say(words.hint)
  // Comes first because it also narrows value to a string, which the length count below relies on.
  if (typeof value === 'boolean') {
    return <SwitchRow label={label} description={told} checked={value} onChange={onChange} testId={`switch-${id}`} />
  }
  // Adds a live count to the hint: 12 typed characters with a bestLength of 60 end it with
  // (12/60). It informs and doesn't limit, so longer text is still accepted.
  const hint = bestLength === undefined ? told : `${told}(${value.length}/${bestLength})`
  // Shared by the single-line and the multi-line control, so both get the same id and test id.
  // With dir set to auto, the browser picks the direction from the text itself, as a field may
  // hold either language.
  const field = { id, dir: 'auto', placeholder: words.placeholder && say(words.placeholder), value, 'data-testid': `input-${id}` }
  // Leaving out rows is what asks for a single line; with a number, the field becomes a text area
  // of that height.
  if (rows === undefined) return <TextFormRow {...field} label={label} hint={hint} onValueChange={onChange} />
  return (
    <FormRow label={label} htmlFor={id} hint={hint}>
      <Textarea
        {...field}
        rows={rows}
        className={isCode ? 'font-mono' : undefined}
        onChange={({ target }) => onChange(target.value)}
      />
    </FormRow>
  )
}
