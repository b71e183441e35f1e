/*
 * Explains the installation by hand for the detected system. InstallGuide chooses which
 * instructions appear, and Steps draws a numbered card from a list of translation keys. A desktop
 * gets a single hint instead of a list.
 */
import { Download, EllipsisVertical, type LucideIcon, Share, SquarePlus } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { TranslationKey } from '@/core/translation/english'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { Notice } from '@/kit/notice'

/**
 * Holds keys and not finished texts, because the lists are built once on loading, before a
 * component can ask for the language.
 */
interface Step {
  title: TranslationKey
  text: TranslationKey
  icon?: LucideIcon
}

/**
 * The position in the list gives the printed number, so the order here is the order in which the
 * visitor has to act. The last step has no icon, as the field is optional.
 */
const iosSteps: Step[] = [
  { title: 'install.tapShare', text: 'install.safariBottom', icon: Share },
  { title: 'install.tapAddHome', text: 'install.scrollDown', icon: SquarePlus },
  { title: 'install.tapAdd', text: 'install.appOnHome' },
]
/**
 * Titles serve as React keys inside a list, so no two steps of one list may share a title.
 */
const androidSteps: Step[] = [
  { title: 'install.tapMenu', text: 'install.threeDots', icon: EllipsisVertical },
  { title: 'install.tapInstallApp', text: 'install.autoStart', icon: Download },
  { title: 'install.openTheApp', text: 'install.findOnHome' },
]

/** The steps by hand, where the browser offers no installation. One that claims to be both systems gets both. */
export function InstallGuide({ isIOS, isAndroid }: { isIOS: boolean; isAndroid: boolean }) {
  const { t } = useI18n()
  // The two systems are tested independently, which is how both cards can appear. The desktop card
  // needs both flags to be false, so there is some instruction for each combination.
  return (
    <>
      {isIOS && <Steps title="install.iosInstall" steps={iosSteps} />}
      {isAndroid && <Steps title="install.androidInstall" steps={androidSteps} />}
      {!isIOS && !isAndroid && (
        <Card>
          <CardHeader>
            <CardTitle>{t('install.desktopInstall')}</CardTitle>
            <CardDescription>{t('install.desktopBrowser')}</CardDescription>
          </CardHeader>
          <CardContent>
            <Notice icon={Download}>{t('install.lookForIcon')}</Notice>
          </CardContent>
        </Card>
      )}
    </>
  )
}

/**
 * The number shown is the index plus one, so the first step reads 1. It is hidden from screen
 * readers because the ordered list already conveys the position. A step without an icon leaves no
 * gap, since its text fills the remaining width.
 */
function Steps({ title, steps }: { title: TranslationKey; steps: Step[] }) {
  const { t } = useI18n()
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t(title)}</CardTitle>
      </CardHeader>
      <CardContent>
        <ol className="flex flex-col gap-4">
          {steps.map((step, index) => (
            <li key={step.title} className="flex items-center gap-3">
              <span className="flex size-8 shrink-0 items-center justify-center rounded-full bg-primary/12 text-sm font-semibold text-primary-text" aria-hidden>
                {index + 1}
              </span>
              <span className="flex min-w-0 flex-1 flex-col gap-0.5">
                <span className="text-sm font-medium">{t(step.title)}</span>
                <span className="text-sm text-muted-foreground">{t(step.text)}</span>
              </span>
              {step.icon && <step.icon className="size-5 shrink-0 text-muted-foreground" aria-hidden />}
            </li>
          ))}
        </ol>
      </CardContent>
    </Card>
  )
}
