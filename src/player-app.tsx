import { Redirect, useLocation } from 'wouter'
import { matchRuns } from '@/competition/way-back/match-runs'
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

const WayBack = laterPart(() => import('@/competition/way-back/way-back'), 500)

/** Where a match runs, its place is kept from the start: the header's balance would leave it a second later, and move the rest. */
function HeaderMiddle() {
  const isMatchExpected = matchRuns.useValue()
  return (
    <>
      {isMatchExpected && <span />}
      <WayBack />
    </>
  )
}

/** What the installed app's menu opens, and where it leads. */
const appMenu = new Map([
  ['/play', '/games'],
  ['/share', '/'],
  ['/notes', '/'],
])

function OtherAddress() {
  const [path] = useLocation()
  const page = appMenu.get(path)
  return page === undefined ? <NotFoundPage /> : <Redirect to={page} replace />
}

/** Everything that a signed-in player sees. */
export default function PlayerApp() {
  return (
    <PageModulesContext value={pageModules}>
      <AppLayout inHeader={<HeaderMiddle />}>
        <Pages routes={playerRoutes} otherwise={<OtherAddress />} />
      </AppLayout>
    </PageModulesContext>
  )
}
