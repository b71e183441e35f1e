import '@/core/links/can-parse'
import { startTransition } from 'react'
import { createRoot } from 'react-dom/client'
import { App } from '@/app'
import { loadFirstPage } from '@/app-router'
import { readAnswersAhead } from '@/core/api/answers-ahead'
import { startNativeBridge } from '@/core/native/native-bridge'
import { canonicalAddress } from '@/core/shell/canonical-host'
import { importAgain } from '@/core/releases/import-again'
import { keepInstallOffer } from '@/core/shell/install-offer'
import { meetPlayer } from '@/core/session/meet-player'
import { wait } from '@/core/helpers/wait'
import { site } from '@/core/site'
import { startTexts } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import '@/fonts.css'
import '@/styles.css'

/** The loading screen stays until the first page can be drawn whole; on a line that stands still, a part of it is better. */
const COMES_WITHIN = 4000

async function start(): Promise<void> {
  readAnswersAhead()
  const firstView = Promise.allSettled([startTexts, meetPlayer(), loadFirstPage()])
  await startNativeBridge()
  // In tasks of their own, between which a slow phone answers: the first call of `cn` sorts all classes into their groups.
  await wait(0)
  cn()
  await Promise.race([firstView, wait(COMES_WITHIN)])
  const root = document.getElementById('root')
  if (root === null) throw new Error('The entry page has no root element')
  // Drawn in slices, between which the phone answers.
  startTransition(() => createRoot(root).render(<App />))
  const { startBackground } = await importAgain(() => import('@/core/shell/background'))
  startBackground()
}

const canonical = canonicalAddress(location.href, site.host)
keepInstallOffer()
if (canonical === null) void start()
else location.replace(canonical)
