/*
 * Builds the frame of a signed-in player around the page of the address. What the routes say about
 * tables, chat and `ahead` is gathered once and passed down by context, while `Pages` picks the
 * page itself. An address that no route fits goes to the menu's map, and from there to a redirect
 * or the not-found page.
 */
import { Redirect, useLocation } from 'wouter'
import { laterPart } from '@/core/loading/later-part'
import { useAuth } from '@/core/session/auth-provider'
import { AppLayout } from '@/core/shell/app-layout'
import { NotFoundPage } from '@/core/shell/not-found-page'
import { type PageModules, PageModulesContext } from '@/core/shell/page-modules'
import { Pages } from '@/pages'
import { playerRoutes } from '@/routes'

/**
 * Made once at module level, so the context value keeps its identity and a new render of
 * `PlayerApp` doesn't disturb its readers.
 */
const pageModules: PageModules = {
  tables: playerRoutes.filter(({ isTable }) => isTable).map(({ path }) => path),
  chat: playerRoutes.find(({ path }) => path === '/chat')?.page ?? null,
  ahead: new Map(playerRoutes.filter(({ ahead }) => ahead).map(({ path, page }) => [path, page])),
}

const WayBack = laterPart(() => import('@/competition/way-back/way-back'), 500)

const NicknameWindow = laterPart(() => import('@/account/sign-in/nickname-window'))

/** Addresses from outside that lead to a page: those of the installed app's menu, and an invitation. */
const appMenu = new Map([
  ['/play', '/games'],
  ['/share', '/'],
  ['/notes', '/'],
  ['/register', '/'],
])

function OtherAddress() {
  const [path] = useLocation()
  const page = appMenu.get(path)
  // `replace` keeps '/play' out of the history; otherwise Back from '/games' would land on it and
  // be redirected again.
  return page === undefined ? <NotFoundPage /> : <Redirect to={page} replace />
}

/** Everything that a signed-in player sees. */
export default function PlayerApp() {
  const { user } = useAuth()
  return (
    <PageModulesContext value={pageModules}>
      <AppLayout inHeader={<WayBack />}>
        <Pages routes={playerRoutes} otherwise={<OtherAddress />} />
      </AppLayout>
      {user !== null && !user.nickname && <NicknameWindow user={user} />}
    </PageModulesContext>
  )
}
