/*
 * Holds the informational cards of the install page: a comparison of the web app with the package,
 * the news of the version, the feature tiles and the questions. Each card maps a constant list of
 * translation keys to markup, so its content changes in the list and not in the component. The
 * texts are looked up during rendering, which lets them follow the current language.
 */
import { Bell, Check, ShieldCheck, Sparkles, WifiOff, X, Zap } from 'lucide-react'
import { PWA_SIZE, VERSION } from '@/account/install/app-release'
import { site } from '@/core/site'
import { useI18n } from '@/core/translation/i18n-provider'
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from '@/kit/accordion'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'

/**
 * Each row holds the text key, then the value for the PWA, then the one for the APK. This order
 * must match the table headings. A string is printed as it stands and a boolean becomes an icon.
 * Without a known package size the APK cell shows a dash.
 */
const comparison = [
  ['install.compSize', PWA_SIZE, site.apk?.size ?? '–'],
  ['install.compUpdate', true, false],
  ['install.compOffline', true, true],
  ['install.compNotif', true, true],
  ['install.compStore', false, false],
  ['install.compNoInstall', true, false],
  ['install.compNative', false, true],
] as const

/**
 * The rest pattern splits a row into its key and its values, so ['install.compUpdate', true,
 * false] gives one row heading, a check under PWA and a cross under APK. A third value would need
 * a third heading. The table takes its accessible name from the card title through the id, which
 * therefore has to be unique on the page.
 */
export function Comparison() {
  const { t } = useI18n()
  return (
    <Card className="pb-2 sm:pb-2">
      <CardHeader>
        <CardTitle id="install-comparison">{t('install.comparison')}</CardTitle>
      </CardHeader>
      <CardContent>
        <table aria-labelledby="install-comparison" className="w-full text-sm">
          <thead className="text-muted-foreground">
            <tr className="border-b">
              <th className="py-2 text-start font-medium">{t('install.feature')}</th>
              <th className="w-20 py-2 font-medium">PWA</th>
              <th className="w-20 py-2 font-medium">APK</th>
            </tr>
          </thead>
          <tbody>
            {comparison.map(([key, ...values]) => (
              <tr key={key} className="border-b last:border-b-0">
                <th scope="row" className="py-3 text-start font-normal">
                  {t(key)}
                </th>
                {values.map((value, column) => (
                  <td key={column} className="py-3 text-center">
                    <Answer value={value} />
                  </td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </CardContent>
    </Card>
  )
}

/**
 * Draws one cell of the comparison. The icons carry a translated yes or no as their label, because
 * a screen reader would otherwise find nothing in the cell.
 */
function Answer({ value }: { value: string | boolean }) {
  const { t } = useI18n()
  // The fixed direction keeps a value such as "< 1 MB" in order on a right-to-left page, where the
  // sign could otherwise move to the other end.
  if (typeof value === 'string') return <bdi dir="ltr">{value}</bdi>
  return value ? (
    <Check role="img" aria-label={t('common.yes')} className="mx-auto size-5 text-success" />
  ) : (
    <X role="img" aria-label={t('common.no')} className="mx-auto size-5 text-destructive-text opacity-60" />
  )
}

/**
 * The keys are written out in full instead of being built from a number, so the compiler can check
 * each against the translations.
 */
const changes = ['install.changelog1', 'install.changelog2', 'install.changelog3', 'install.changelog4'] as const

/**
 * Lists the changes in the order of the array, under a badge with the VERSION that the hero shows
 * too. The texts and the version are kept apart, so a release has to update both.
 */
export function WhatsNew() {
  const { t } = useI18n()
  return (
    <Card>
      <CardHeader>
        <CardTitle className="flex items-center gap-2">
          {t('install.whatsNew')} <Badge>{VERSION}</Badge>
        </CardTitle>
      </CardHeader>
      <CardContent>
        <ul className="flex flex-col gap-2 text-sm">
          {changes.map((change) => (
            <li key={change} className="flex gap-2">
              <Sparkles className="size-5 shrink-0 text-primary-text" aria-hidden /> {t(change)}
            </li>
          ))}
        </ul>
      </CardContent>
    </Card>
  )
}

/**
 * The icon is stored as a component and not as an element, so that FeatureTiles can give it size
 * and colour.
 */
const features = [
  { icon: Zap, title: 'install.lightningFast', text: 'install.lightningFastDesc' },
  { icon: WifiOff, title: 'install.worksOffline', text: 'install.worksOfflineDesc' },
  { icon: Bell, title: 'install.pushNotif', text: 'install.pushNotifDesc' },
  { icon: ShieldCheck, title: 'install.safeSecure', text: 'install.safeSecureDesc' },
] as const

/**
 * Renames icon to Icon while unpacking, since JSX takes a lowercase tag for a plain HTML element.
 * The title key also serves as the React key and must not repeat.
 */
export function FeatureTiles() {
  const { t } = useI18n()
  return (
    <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
      {features.map(({ icon: Icon, title, text }) => (
        <div key={title} className="flex flex-col gap-1 rounded-lg border bg-card p-4">
          <Icon className="mb-1 size-5 text-primary-text" aria-hidden />
          <p className="text-sm font-medium wrap-anywhere hyphens-auto">{t(title)}</p>
          <p className="text-xs text-muted-foreground">{t(text)}</p>
        </div>
      ))}
    </div>
  )
}

/**
 * Pairs of question and answer. Their order is the order on the page.
 */
const questions = [
  ['install.faq1q', 'install.faq1a'],
  ['install.faq2q', 'install.faq2a'],
  ['install.faq3q', 'install.faq3a'],
  ['install.faq4q', 'install.faq4a'],
] as const

/**
 * The value of an item comes from its position, so the first question is "faq-0" and moving a
 * question changes its value.
 */
export function Questions() {
  const { t } = useI18n()
  return (
    <Card className="pb-1 sm:pb-1">
      <CardHeader>
        <CardTitle>{t('install.faqTitle')}</CardTitle>
      </CardHeader>
      <CardContent>
        <Accordion>
          {questions.map(([question, answer], index) => (
            <AccordionItem key={question} value={`faq-${index}`}>
              <AccordionTrigger>{t(question)}</AccordionTrigger>
              <AccordionContent>{t(answer)}</AccordionContent>
            </AccordionItem>
          ))}
        </Accordion>
      </CardContent>
    </Card>
  )
}
