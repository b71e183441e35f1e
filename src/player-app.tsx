import { AppLayout } from '@/core/shell/app-layout'
import { NotFoundPage } from '@/core/shell/not-found-page'
import { type PageModules, PageModulesContext } from '@/core/shell/page-modules'
import { Pages } from '@/pages'
import { TooltipProvider } from '@/kit/tooltip'
import { playerRoutes } from '@/routes'

const LOADED_AHEAD = [
  '/',
  '/wallet',
  '/challenges',
  '/games',
  '/p2p',
  '/friends',
  '/chat',
  '/multiplayer',
  '/free',
  '/transactions',
  '/complaints',
  '/support',
  '/settings',
]

const pageModules: PageModules = {
  chat: playerRoutes.find(({ path }) => path === '/chat')?.page ?? null,
  ahead: new Map(playerRoutes.filter(({ path }) => LOADED_AHEAD.includes(path)).map(({ path, page }) => [path, page])),
}

/** Everything that a signed-in player sees. */
export default function PlayerApp() {
  return (
    <PageModulesContext value={pageModules}>
      <TooltipProvider>
        <AppLayout>
          <Pages routes={playerRoutes} otherwise={<NotFoundPage />} />
        </AppLayout>
      </TooltipProvider>
    </PageModulesContext>
  )
}
