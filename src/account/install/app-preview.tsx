/*
 * Shows the screenshots of the app one at a time, with a button for each and a caption below. One
 * index from useRounds decides which image is visible, which button is marked and which caption is
 * read, so the three cannot drift apart.
 */
import { useRounds } from '@/account/install/use-rounds'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'

/**
 * The name serves as React key in both lists and as part of the image's alternative text, so it
 * has to be unique. The caption key also labels the button.
 */
const screenshots = [
  { name: 'Mobile', src: '/screenshots/jebo-gaming-mobile-screenshot.png', caption: 'install.screenshotMobile' },
  { name: 'Desktop', src: '/screenshots/jebo-gaming-desktop-screenshot.png', caption: 'install.screenshotDesktop' },
] as const

export function AppPreview() {
  const { t } = useI18n()
  // The count comes from the list itself, so another screenshot needs no change here. A click
  // passes its position to show.
  const [shown, show] = useRounds(screenshots.length, 4000)
  // The images all stay mounted on top of each other and only their opacity changes, which makes
  // the cross-fade possible. Those not shown are hidden from screen readers too, as opacity alone
  // would leave them readable.
  return (
    <Card>
      <CardHeader className="flex-row items-center justify-between">
        <CardTitle>{t('install.appPreview')}</CardTitle>
        <div className="-me-3 flex">
          {screenshots.map(({ name, caption }, index) => (
            <button
              key={name}
              type="button"
              aria-label={t(caption)}
              aria-current={index === shown}
              onClick={() => show(index)}
              className="flex size-11 items-center justify-center rounded-full"
            >
              <span className={cn('h-2 rounded-full transition-[width]', index === shown ? 'w-5 bg-primary' : 'w-2 bg-muted-foreground')} />
            </button>
          ))}
        </div>
      </CardHeader>
      <CardContent className="flex flex-col gap-3">
        <div className="relative aspect-video overflow-hidden rounded-md bg-muted">
          {screenshots.map(({ name, src }, index) => (
            <img
              key={name}
              src={src}
              alt={`JEBO App ${name}`}
              loading="lazy"
              aria-hidden={index !== shown}
              className={cn(
                'absolute inset-0 size-full object-contain transition-opacity duration-500 motion-reduce:transition-none',
                index !== shown && 'opacity-0',
              )}
            />
          ))}
        </div>
        <p className="text-center text-sm text-muted-foreground">{t(screenshots[shown]?.caption ?? 'install.appPreview')}</p>
      </CardContent>
    </Card>
  )
}
