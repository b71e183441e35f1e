import '@/core/links/can-parse'
import { keepInstallOffer } from '@/core/shell/install-offer'
import { canonicalAddress } from '@/core/shell/canonical-host'
import { startNativeBridge } from '@/core/native/native-bridge'
import { importAgain } from '@/core/releases/import-again'
import { meetPlayer } from '@/core/session/meet-player'
import { wait } from '@/core/helpers/wait'
import { site } from '@/core/site'
import { loadCatalogue, storedLanguage } from '@/core/translation/load-catalogue'
import { loadFirstPage } from '@/first-page'

/** On a line that stands still, a part of the page is better than the loading screen. */
const COMES_WITHIN = 4000

/**
 * The start, from the first file to the first page:
 * 1. index.html draws the loading screen and names this file and the client's, which come side by side.
 * 2. This one, small and without React's drawing part, asks for all that the first page needs: its files, the player's
 *    texts, and what the platform knows.
 * 3. When everything is there, the client draws the page, once and whole.
 * 4. What runs beside the pages follows: the service worker, the search for new releases, links into the app.
 */
async function start(): Promise<void> {
  // Not by `importAgain`: the pages build on this file, and a second copy of it would be another React.
  const loadClient = () => import('@/client')
  const client = loadClient().catch(loadClient)
  const firstView = Promise.allSettled([loadFirstPage(), meetPlayer(), loadCatalogue(storedLanguage())])
  await startNativeBridge()
  const { drawClient } = await client
  await Promise.race([firstView, wait(COMES_WITHIN)])
  drawClient()
  const { startBackground } = await importAgain(() => import('@/core/shell/background'))
  startBackground()
}

keepInstallOffer()
const canonical = canonicalAddress(location.href, site.host)
if (canonical === null) void start()
else location.replace(canonical)
