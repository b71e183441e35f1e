import { useState } from 'react'

type News = readonly (string | false | null | undefined)[]

/** The words for each change of a table's facts, as `TableStatus` says them; `before` is null at first. */
export function useTableNews<Facts>(facts: Facts, newsOf: (before: Facts | null, now: Facts) => News): { news: News; event: number } {
  const key = JSON.stringify(facts)
  const [told, setTold] = useState(() => ({ key, facts, news: newsOf(null, facts), event: 0 }))
  if (told.key !== key) {
    const news = newsOf(told.facts, facts)
    const isNews = news.some(Boolean)
    setTold({ key, facts, news: isNews ? news : told.news, event: told.event + (isNews ? 1 : 0) })
  }
  return { news: told.news, event: told.event }
}
