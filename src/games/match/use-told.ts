import { useState } from 'react'

type News = readonly (string | false | null | undefined)[]

/**
 * What each change of a table means for those who listen, as `TableStatus` says it. Everything that is told stands in
 * the facts; the first ones have none before them.
 */
export function useTold<Facts>(facts: Facts, newsOf: (before: Facts | null, now: Facts) => News): { news: News; event: number } {
  const key = JSON.stringify(facts)
  const [told, setTold] = useState(() => ({ key, facts, news: newsOf(null, facts), event: 0 }))
  if (told.key !== key) {
    const news = newsOf(told.facts, facts)
    const isNews = news.some(Boolean)
    setTold({ key, facts, news: isNews ? news : told.news, event: told.event + (isNews ? 1 : 0) })
  }
  return { news: told.news, event: told.event }
}
