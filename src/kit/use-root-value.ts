import { useLayoutEffect } from 'react'

/** Tells a style's value to everything on the screen, also to what lies above the page, while the part is shown. */
export function useRootValue(name: `--${string}`, value: string): void {
  useLayoutEffect(() => {
    const { style } = document.documentElement
    style.setProperty(name, value)
    return () => {
      style.removeProperty(name)
    }
  }, [name, value])
}
