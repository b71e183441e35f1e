import { Check, Download, Star } from 'lucide-react'
import { useState } from 'react'
import { ANDROID, PWA_SIZE } from '@/account/install/app-release'
import { useRounds } from '@/account/install/use-rounds'
import { site } from '@/core/site'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button, buttonVariants } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { Notice } from '@/kit/notice'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'

interface MethodChooserProps {
  isInstalling: boolean
  onInstall: () => void
  /** Whether the web app is on offer and not there yet. */
  canInstall: boolean
  startsWithPackage: boolean
}

export function MethodChooser({ startsWithPackage, canInstall, ...action }: MethodChooserProps) {
  const { t } = useI18n()
  const [method, setMethod] = useState(startsWithPackage ? 'apk' : 'pwa')
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('install.chooseMethod')}</CardTitle>
        <CardDescription>{t('install.chooseMethodDesc')}</CardDescription>
      </CardHeader>
      <CardContent>
        <Tabs value={method} onValueChange={setMethod}>
          <TabsList className="sm:self-stretch" aria-label={t('install.chooseMethod')}>
            <TabsTrigger value="pwa">PWA</TabsTrigger>
            <TabsTrigger value="apk">APK</TabsTrigger>
          </TabsList>
          <TabsContent value="pwa">
            {canInstall ? <WebApp {...action} /> : <Notice tone="success">{t('install.pwaAlreadyInstalled')}</Notice>}
          </TabsContent>
          <TabsContent value="apk">
            <AndroidPackage />
          </TabsContent>
        </Tabs>
      </CardContent>
    </Card>
  )
}

interface MethodProps {
  title: string
  subtitle: string
  chips: string[]
  points: string[]
}

function Method({ title, subtitle, chips, points }: MethodProps) {
  return (
    <>
      <div className="flex flex-col gap-0.5">
        <p className="text-sm font-semibold">{title}</p>
        <p className="text-sm text-muted-foreground">{subtitle}</p>
      </div>
      <div className="flex flex-wrap gap-2">
        {chips.map((chip) => (
          <Badge key={chip} variant="secondary">
            <bdi>{chip}</bdi>
          </Badge>
        ))}
      </div>
      <ul className="flex flex-col gap-2 text-sm">
        {points.map((point) => (
          <li key={point} className="flex gap-2">
            <Check className="size-5 shrink-0 text-success" aria-hidden /> {point}
          </li>
        ))}
      </ul>
    </>
  )
}

/** A press anywhere on the card installs. */
function WebApp({ isInstalling, onInstall }: Pick<MethodChooserProps, 'isInstalling' | 'onInstall'>) {
  const { t } = useI18n()
  const [beat] = useRounds(2, 2000)
  return (
    <div
      className="relative flex flex-col gap-4 rounded-lg border border-primary/40 bg-primary/5 p-4"
      data-testid="card-install-pwa"
    >
      <Badge className="absolute end-4 -top-3 bg-primary text-primary-foreground">
        <Star aria-hidden className="fill-current" /> {t('install.recommended')}
      </Badge>
      <Method
        title={t('install.pwaTitle')}
        subtitle={t('install.pwaSubtitle')}
        chips={[PWA_SIZE, t('install.autoUpdate'), t('install.allPlatforms')]}
        points={[t('install.pwaPro1'), t('install.pwaPro2'), t('install.pwaPro3'), t('install.pwaPro4')]}
      />
      <Button
        size="lg"
        loading={isInstalling}
        onClick={onInstall}
        // Neither scaled nor filtered: either would shrink `after`, which covers the card, to the button.
        className="static after:absolute after:inset-0 hover:filter-none! active:scale-none active:opacity-85 active:filter-none!"
        data-testid="button-install-pwa"
      >
        {isInstalling ? (
          t('install.installing')
        ) : (
          <span
            className={cn(
              'inline-flex items-center gap-2 transition-[scale] duration-700 motion-reduce:scale-none motion-reduce:transition-none',
              beat === 0 && 'scale-[1.02]',
            )}
          >
            <Download aria-hidden /> {t('install.tapToInstall')}
          </span>
        )}
      </Button>
    </div>
  )
}

function AndroidPackage() {
  const { t } = useI18n()
  const { apk } = site
  return (
    <div className="flex flex-col gap-4 rounded-lg border p-4">
      <Method
        title={t('install.directApk')}
        subtitle={t('install.apkSubtitle')}
        chips={[...(apk === null ? [] : [apk.size]), ANDROID, t('install.signedCert')]}
        points={[t('install.apkPro1'), t('install.apkPro2'), t('install.apkPro3')]}
      />
      {apk === null ? (
        <p className="rounded-md border border-dashed px-4 py-3 text-center text-sm text-muted-foreground">
          {t('install.comingSoon')}
        </p>
      ) : (
        <>
          <a href={apk.address} download className={buttonVariants({ size: 'lg' })}>
            <Download aria-hidden /> {t('install.downloadApk')}
          </a>
          <p className="text-xs text-muted-foreground">{t('install.apkNote')}</p>
        </>
      )}
    </div>
  )
}
