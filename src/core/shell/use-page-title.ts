import { useEffect } from 'react'

const SITE = 'JEBO'

/** The tab is named after the page's heading, also once that is read or translated. Where it is the site's own name, the entry title stands. */
export function usePageTitle(): void {
  useEffect(() => {
    const entryTitle = document.title
    const nameTab = () => {
      const heading = document.querySelector('#root h1')?.textContent.replace(/\s+/g, ' ').trim()
      // While a page loads, the tab keeps its name.
      if (!heading) return
      const title = heading === SITE ? entryTitle : `${heading} | ${SITE}`
      if (document.title !== title) document.title = title
    }
    const observer = new MutationObserver(nameTab)
    observer.observe(document.body, { childList: true, characterData: true, subtree: true })
    nameTab()
    return () => {
      observer.disconnect()
      document.title = entryTitle
    }
  }, [])
}
