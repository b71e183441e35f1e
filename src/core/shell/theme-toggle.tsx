/*
 * Switches between light and dark by a press. Icon and label name the theme the press leads to: a
 * sun while it is dark.
 */
import { Moon, Sun } from 'lucide-react'
import { useTheme } from '@/core/shell/theme-provider'
import { Button } from '@/kit/button'

export function ThemeToggle() {
  const { theme, toggleTheme } = useTheme()
  const isDark = theme === 'dark'
  return (
    <Button
      variant="ghost"
      size="icon"
      onClick={toggleTheme}
      aria-label={isDark ? 'Switch to light mode' : 'Switch to dark mode'}
      data-testid="button-theme-toggle"
    >
      {isDark ? <Sun /> : <Moon />}
    </Button>
  )
}
