/*
 * Keeps the chosen theme, puts it on the root element as a class and stores it for the next visit.
 * Components below the provider read and change it through useTheme.
 */
import { createContext, type ReactNode, useContext, useLayoutEffect, useState } from 'react'
import { safeStorage } from '@/core/storage/safe-storage'

const THEME_KEY = 'theme'

interface ThemeContextValue {
  theme: string
  setTheme: (theme: string) => void
  toggleTheme: () => void
}

const ThemeContext = createContext<ThemeContextValue | null>(null)

function initialTheme(): string {
  const preferred = matchMedia('(prefers-color-scheme: dark)').matches ? 'dark' : 'light'
  // An empty stored text counts as no choice, too.
  return safeStorage.local.get(THEME_KEY) || preferred
}

export function ThemeProvider({ children }: { children: ReactNode }) {
  const [theme, setTheme] = useState(initialTheme)

  useLayoutEffect(() => {
    const { classList } = document.documentElement
    classList.remove('light', 'dark')
    // A stored text may be no class name at all.
    if (/^\S+$/.test(theme)) classList.add(theme)
    // Runs after the first render as well, so the system's preference is stored like a choice.
    safeStorage.local.set(THEME_KEY, theme)
  }, [theme])

  // Any theme other than dark turns dark.
  const toggleTheme = () => setTheme(theme === 'dark' ? 'light' : 'dark')
  return <ThemeContext value={{ theme, setTheme, toggleTheme }}>{children}</ThemeContext>
}

export function useTheme(): ThemeContextValue {
  const value = useContext(ThemeContext)
  if (value === null) throw new Error('useTheme must be used within a ThemeProvider')
  return value
}
