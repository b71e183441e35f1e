import '@/core/links/can-parse'
import { startTransition } from 'react'
import { createRoot } from 'react-dom/client'
import { App } from '@/app'
import { startNativeBridge } from '@/core/native/native-bridge'
import { canonicalAddress } from '@/core/shell/canonical-host'
import { importAgain } from '@/core/loading/import-again'
import { keepInstallOffer } from '@/core/shell/install-offer'
import { wait } from '@/core/shared/wait'
import { site } from '@/core/site'
import { cn } from '@/kit/cn'
import '@/fonts.css'
import '@/styles.css'

async function start(): Promise<void> {
  await startNativeBridge()
  // In tasks of their own, between which a slow phone answers: the first call of `cn` sorts all classes into their groups.
  await wait(0)
  cn()
  await wait(0)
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
