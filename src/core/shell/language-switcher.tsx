/*
 * Shows the plain language button until the menu's module is there, then the menu, which brings
 * the same button along.
 */
import { LanguageButton } from '@/core/shell/language-button'
import { usePartOnDemand } from '@/core/loading/use-part-on-demand'

const loadMenu = () => import('@/core/shell/language-menu')

export function LanguageSwitcher() {
  const { Part: Menu, loadPart, loadAhead } = usePartOnDemand(loadMenu)
  return Menu === null ? <LanguageButton onClick={() => loadPart()} onPointerEnter={loadAhead} /> : <Menu />
}
