/*
 * Shows the app's sidebar in a sheet that the parent opens and closes. It enters from the side
 * where reading starts, right for right-to-left languages, and following a link in the sidebar
 * asks the parent to close it.
 */
import { AppSidebar } from '@/core/shell/app-sidebar'
import { useI18n } from '@/core/translation/i18n-provider'
import { Sheet, SheetContent, SheetTitle } from '@/kit/sheet'

interface NavigationSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
}

/** The side navigation as phones have it. */
export default function NavigationSheet({ open, onOpenChange }: NavigationSheetProps) {
  const { t, dir } = useI18n()
  return (
    <Sheet open={open} onOpenChange={onOpenChange}>
      <SheetContent side={dir === 'rtl' ? 'right' : 'left'} className="p-0">
        <SheetTitle className="sr-only">{t('nav.navigation')}</SheetTitle>
        <AppSidebar onFollow={() => onOpenChange(false)} />
      </SheetContent>
    </Sheet>
  )
}
