import { Check, Lock, Sparkles } from 'lucide-react'
import { useState } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { BOARD_THEMES, type BoardTheme, type ThemeRarity } from '@/games/chess/board-themes'
import { storeBoardTheme } from '@/games/chess/board-theme-choice'
import { isThemeUnlocked, themeUnlockProgress } from '@/games/chess/theme-unlock'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { Dialog, DialogContent, DialogTitle } from '@/kit/dialog'

interface RarityStyle {
  rarity: ThemeRarity
  label: string
  labelAr: string
  badge: string
}

const RARITY_STYLES: readonly RarityStyle[] = [
  { rarity: 'free', label: 'Free', labelAr: 'مجاني', badge: 'bg-gray-500/20 text-muted-foreground' },
  {
    rarity: 'common',
    label: 'Common',
    labelAr: 'عادي',
    badge: 'bg-green-500/15 text-green-800 dark:text-green-300',
  },
  { rarity: 'rare', label: 'Rare', labelAr: 'نادر', badge: 'bg-blue-500/15 text-blue-800 dark:text-blue-300' },
  {
    rarity: 'epic',
    label: 'Epic',
    labelAr: 'ملحمي',
    badge: 'bg-purple-500/15 text-purple-800 dark:text-purple-300',
  },
  {
    rarity: 'legendary',
    label: 'Legendary',
    labelAr: 'أسطوري',
    badge: 'bg-amber-500/15 text-amber-800 dark:text-amber-300',
  },
]

function BoardPreview({ theme, className }: { theme: BoardTheme; className?: string }) {
  const { lightSquare, darkSquare, borderColor } = theme
  const chequer = `repeating-conic-gradient(${darkSquare} 0 25%, ${lightSquare} 0 50%) 0 0 / 50% 50%`
  return (
    <div
      className={cn('aspect-square rounded-md border-2', className)}
      style={{ borderColor, background: chequer, backgroundOrigin: 'content-box' }}
    />
  )
}

interface ThemeButtonProps {
  theme: BoardTheme
  isCurrent: boolean
  /** Per cent of the way to unlocking it; null when it is unlocked. */
  progress: number | null
  onChoose: () => void
  onPoint: (theme: BoardTheme | null) => void
}

function ThemeButton({ theme, isCurrent, progress, onChoose, onPoint }: ThemeButtonProps) {
  const { localized } = useI18n()
  const isLocked = progress !== null
  return (
    <button
      type="button"
      disabled={isLocked}
      aria-pressed={isCurrent}
      onClick={onChoose}
      onPointerEnter={() => onPoint(isLocked ? null : theme)}
      onPointerLeave={() => onPoint(null)}
      onFocus={() => onPoint(theme)}
      onBlur={() => onPoint(null)}
      className={cn(
        'flex min-w-0 flex-col gap-1.5 rounded-lg border-2 border-transparent p-1.5 text-start transition-colors enabled:hover:bg-accent',
        isCurrent && 'border-primary bg-primary/10',
        isLocked && 'opacity-80',
      )}
    >
      <div className="relative w-full">
        <BoardPreview theme={theme} />
        {isLocked && (
          <div className="absolute inset-0 flex items-center justify-center rounded-md bg-black/40 text-white">
            <Lock className="size-5" />
          </div>
        )}
        {isCurrent && (
          <div className="absolute end-1 top-1 flex size-5 items-center justify-center rounded-full bg-primary text-primary-foreground">
            <Check className="size-3.5" strokeWidth={3} />
          </div>
        )}
      </div>
      <span className="text-xs font-medium">{localized(theme.name, theme.nameAr)}</span>
      {isLocked && (
        <>
          <div className="h-1.5 w-full overflow-hidden rounded-full bg-input/50">
            <div className="h-full rounded-full" style={{ width: `${progress}%`, background: theme.preview }} />
          </div>
          <span className="text-xs text-muted-foreground">
            {localized(theme.unlock.labelEn, theme.unlock.labelAr)}
          </span>
        </>
      )}
    </button>
  )
}

interface BoardThemePickerProps {
  currentTheme: BoardTheme
  onSelectTheme: (theme: BoardTheme) => void
  onClose: () => void
}

export function BoardThemePicker({ currentTheme, onSelectTheme, onClose }: BoardThemePickerProps) {
  const { user } = useAuth()
  const { localized } = useI18n()
  const [pointed, setPointed] = useState<BoardTheme | null>(null)
  const stats = user ?? {}

  function choose(theme: BoardTheme) {
    storeBoardTheme(theme)
    onSelectTheme(theme)
  }

  return (
    <Dialog open onOpenChange={() => onClose()}>
      <DialogContent className="overflow-hidden pb-0">
        <DialogTitle className="flex items-center gap-2 pe-10">
          <Sparkles className="size-5 text-primary-text" aria-hidden />
          {localized('Board Themes', 'تصميمات الرقعة')}
        </DialogTitle>
        <div className="-mx-2 flex min-h-0 flex-col gap-4 overflow-y-auto overscroll-contain px-2 pb-4">
          {RARITY_STYLES.map(({ rarity, label, labelAr, badge }) => (
            <section key={rarity} className="flex flex-col items-start gap-2">
              <Badge className={badge}>{localized(label, labelAr)}</Badge>
              <div className="grid w-full grid-cols-3 gap-2">
                {BOARD_THEMES.filter((theme) => theme.rarity === rarity).map((theme) => (
                  <ThemeButton
                    key={theme.id}
                    theme={theme}
                    isCurrent={theme.id === currentTheme.id}
                    progress={isThemeUnlocked(theme, stats) ? null : themeUnlockProgress(theme, stats)}
                    onChoose={() => choose(theme)}
                    onPoint={setPointed}
                  />
                ))}
              </div>
            </section>
          ))}
        </div>
        {/* Its room is kept, so that the themes don't move under the pointer. */}
        <div className="-mt-4 hidden h-18 shrink-0 items-center gap-3 border-t [@media(hover:hover)]:flex">
          {pointed && (
            <>
              <BoardPreview theme={pointed} className="w-12" />
              <div>
                <p className="text-sm font-semibold">{localized(pointed.name, pointed.nameAr)}</p>
                <p className="text-xs text-muted-foreground">{localized(pointed.description, pointed.descriptionAr)}</p>
              </div>
            </>
          )}
        </div>
      </DialogContent>
    </Dialog>
  )
}
