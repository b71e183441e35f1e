import { localDate } from '@/core/translation/format-date'

/** Date and time of something that concerns the account's safety, written alike in every language. */
export function Moment({ value }: { value: string }) {
  return (
    <bdi dir="ltr" className="tabular">
      {localDate(value, 'en', { dateStyle: 'medium', timeStyle: 'short' })}
    </bdi>
  )
}
