import { Apple, Play } from 'lucide-react'
import { type StoreLinks, storeTiles } from '@/account/install/store-links'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'

const tileLook = 'flex min-h-14 items-center gap-3 rounded-md border border-input px-4 py-2 text-start'

export function StoreCard({ links }: { links: StoreLinks }) {
  const { t } = useI18n()
  const tiles = storeTiles(links)
  if (tiles.length === 0) return null
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('install.alsoAvailable')}</CardTitle>
      </CardHeader>
      <CardContent className="grid gap-2 sm:grid-cols-2">
        {tiles.map(({ name, lead, url }) => {
          const Mark = name === 'App Store' ? Apple : Play
          const content = (
            <>
              <Mark className="size-6 shrink-0" aria-hidden />
              <span className="flex flex-col">
                <span className="text-xs text-muted-foreground">{t(url === null ? 'install.comingSoon' : lead)}</span>
                <span className="text-sm font-semibold">{name}</span>
              </span>
            </>
          )
          return url === null ? (
            <div key={name} className={`${tileLook} border-dashed [&_svg]:opacity-50`}>
              {content}
            </div>
          ) : (
            <a key={name} href={url} target="_blank" rel="noopener noreferrer" className={`${tileLook} hover:bg-muted active:bg-accent`}>
              {content}
            </a>
          )
        })}
      </CardContent>
    </Card>
  )
}
