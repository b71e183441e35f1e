import '@/core/translation/all-english'
import { laterPart } from '@/core/loading/later-part'
import { AppLayout } from '@/core/shell/app-layout'
import { NotFoundPage } from '@/core/shell/not-found-page'
import { type PageModules, PageModulesContext } from '@/core/shell/page-modules'
import { Pages } from '@/pages'
import { playerRoutes } from '@/routes'

const pageModules: PageModules = {
  tables: playerRoutes.filter(({ isTable }) => isTable).map(({ path }) => path),
  chat: playerRoutes.find(({ path }) => path === '/chat')?.page ?? null,
  ahead: new Map(playerRoutes.filter(({ ahead }) => ahead).map(({ path, page }) => [path, page])),
}

const WayBack = laterPart(() => import('@/competition/way-back/way-back'))

/** Everything that a signed-in player sees. */
export default function PlayerApp() {
  return (
    <PageModulesContext value={pageModules}>
      <AppLayout inHeader={<WayBack />}>
        <Pages routes={playerRoutes} otherwise={<NotFoundPage />} />
      </AppLayout>
    </PageModulesContext>
  )
}
