/*
 * Builds the page that offers the app for installation and explains how to get it. usePwaInstall
 * tells what the device is and whether a prompt is available, and the store links decide whether
 * the web app is offered. The install buttons share one action, which either opens the browser's
 * prompt or leads to the written steps. The same facts decide which cards appear, so an installed
 * app gets a confirmation in place of the guide.
 */
import { useQuery } from '@tanstack/react-query'
import { CircleCheck, Download, MonitorSmartphone, Smartphone } from 'lucide-react'
import { type ReactNode, useRef, useState } from 'react'
import { Comparison, FeatureTiles, Questions, WhatsNew } from '@/account/install/app-facts'
import { AppPreview } from '@/account/install/app-preview'
import { InstallGuide } from '@/account/install/install-guide'
import { InstallHero } from '@/account/install/install-hero'
import { MethodChooser } from '@/account/install/method-chooser'
import { StoreCard } from '@/account/install/store-card'
import { isShown, type StoreLinks, storeLinksQuery } from '@/account/install/store-links'
import { copyText, shareText } from '@/core/links/copy-text'
import { usePwaInstall } from '@/core/shell/install-offer'
import { site } from '@/core/site'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { IconTile } from '@/kit/icon-tile'
import { Page } from '@/kit/page'
import { toast } from '@/kit/toast-manager'

/**
 * Stands in while the query has no data. Being one constant, it stays the same object from render
 * to render, which a literal in the component would not.
 */
const noLinks: StoreLinks = {}

/**
 * Returns a function that shares the current address by the system's sheet where the browser has
 * one, and by the clipboard elsewhere.
 */
function useShare() {
  const { t } = useI18n()
  return async () => {
    // Once the sheet exists the clipboard is not tried, even if sharing is cancelled. A rejected
    // share ends quietly as undefined.
    if ('share' in navigator) {
      // Closing the sheet is no failure to tell of.
      return shareText({ title: 'JEBO Gaming', text: t('install.shareText'), url: location.href }).catch(() => undefined)
    }
    // The toast depends on the outcome of the copy, so nobody is told of a link that was not
    // copied.
    if (await copyText(location.href)) toast({ title: t('install.linkCopied') })
  }
}

export default function InstallAppPage() {
  const { t } = useI18n()
  const { data: links = noLinks } = useQuery(storeLinksQuery)
  const { isInstallable, isInstalled, isIOS, isAndroid, promptInstall } = usePwaInstall()
  const [isInstalling, setInstalling] = useState(false)
  // Marks the place to scroll to. It sits on an empty element outside the guide's condition, so
  // install finds a target even when the guide itself is not drawn.
  const guide = useRef<HTMLDivElement>(null)
  const share = useShare()
  // Covers the web app alone. The package is judged separately by site.apk.
  const isOffered = isShown(links, 'pwa')

  // Passed to the buttons through action, so a click does the same wherever it happens.
  const install = async () => {
    // Without a prompt the click still has a visible effect: the page scrolls to the steps and a
    // toast points to them.
    if (!isInstallable) {
      guide.current?.scrollIntoView({ behavior: 'smooth' })
      toast({ title: t('install.followSteps'), description: t('install.followStepsDesc') })
      return
    }
    // Disables the InstallButtons until the prompt is answered, which keeps a second click from
    // asking again.
    setInstalling(true)
    await promptInstall()
    setInstalling(false)
  }
  // The wrapper drops the promise, as onInstall is declared to return nothing.
  const action = { isInstalling, onInstall: () => void install() }

  // The method chooser starts with the package only on Android that does not also claim to be iOS,
  // and only if there is a package. The button near the end shows whenever the app is not
  // installed and may lead to the guide. The floating one also needs isInstallable, so its click
  // goes straight to the prompt. Its wrapper ignores the pointer, which leaves the content beside
  // the button clickable.
  return (
    <Page className="max-w-2xl">
      <InstallHero onShare={() => void share()} />
      {isInstalled ? <InstalledCard onShare={() => void share()} /> : <DeviceBanner isIOS={isIOS} isAndroid={isAndroid} />}
      <StoreCard links={links} />
      <AppPreview />
      <MethodChooser {...action} canInstall={isOffered && !isInstalled} startsWithPackage={isAndroid && !isIOS && site.apk !== null} />
      <Comparison />
      <WhatsNew />
      <FeatureTiles />
      {/* On phones the toast that leads here lies above it. */}
      <div ref={guide} className="-my-3 scroll-mt-20 max-sm:scroll-mt-48" />
      {isOffered && !isInstalled && <InstallGuide isIOS={isIOS} isAndroid={isAndroid} />}
      <Questions />
      <Card>
        <CardHeader>
          <CardTitle>{t('install.autoUpdateHow')}</CardTitle>
          <CardDescription>{t('install.autoUpdateDesc')}</CardDescription>
        </CardHeader>
      </Card>
      {!isInstalled && (
        <div className="flex flex-col items-center gap-4 py-4 text-center">
          <p className="text-base font-semibold">{t('install.readyToPlay')}</p>
          <InstallButton {...action}>{t('install.downloadNowFree')}</InstallButton>
        </div>
      )}
      {isOffered && isInstallable && (
        <div className="pointer-events-none sticky bottom-20 z-20 mx-auto w-full max-w-sm max-md:ps-13 md:bottom-6 sideways:bottom-20">
          <InstallButton {...action} className="pointer-events-auto w-full shadow-lg shadow-black/25" testId="button-install-floating">
            {t('install.downloadApp')}
          </InstallButton>
        </div>
      )}
    </Page>
  )
}

interface InstallButtonProps {
  isInstalling: boolean
  onInstall: () => void
  className?: string
  testId?: string
  children: ReactNode
}

/**
 * Gives the button near the end and the floating one the same look and the same lock during an
 * installation. Only the text, the classes and the test id differ.
 */
function InstallButton({ isInstalling, onInstall, className, testId, children }: InstallButtonProps) {
  return (
    <Button size="lg" disabled={isInstalling} onClick={onInstall} className={className} data-testid={testId}>
      <Download aria-hidden /> {children}
    </Button>
  )
}

/**
 * Names the detected kind of device and the way of installing that suits it. It takes the place of
 * InstalledCard while the app is not installed.
 */
function DeviceBanner({ isIOS, isAndroid }: { isIOS: boolean; isAndroid: boolean }) {
  const { t } = useI18n()
  const Icon = isIOS || isAndroid ? Smartphone : MonitorSmartphone
  // iOS is asked first, so a device that claims both systems gets the iOS text. This agrees with
  // the method chooser, which does not start with the package there either.
  const best = () => {
    if (isIOS) return t('install.bestForIos')
    if (!isAndroid) return t('install.bestForDesktop')
    // Without a package there is only the web app to speak for.
    return t(site.apk === null ? 'install.pwaSubtitle' : 'install.bestForAndroid')
  }
  return (
    <Card>
      <CardContent className="flex items-center gap-3">
        <IconTile>
          <Icon className="size-5" aria-hidden />
        </IconTile>
        <div className="flex min-w-0 flex-col gap-0.5">
          <p className="text-sm font-medium">{t('install.detectedDevice')}</p>
          <p className="text-sm text-muted-foreground">{best()}</p>
        </div>
      </CardContent>
    </Card>
  )
}

/**
 * Offers sharing in place of an installation, with the same handler as the hero.
 */
function InstalledCard({ onShare }: { onShare: () => void }) {
  const { t } = useI18n()
  return (
    <Card className="border-success/25 bg-success/10">
      <CardContent className="flex flex-col items-center gap-3 text-center">
        <CircleCheck className="size-14 text-success" aria-hidden />
        <div className="flex flex-col gap-1">
          <p className="text-base font-semibold">{t('install.installed')}</p>
          <p className="text-sm text-muted-foreground">{t('install.installedDesc')}</p>
        </div>
        <Button variant="outline" size="sm" onClick={onShare}>
          {t('install.shareWithFriends')}
        </Button>
      </CardContent>
    </Card>
  )
}
