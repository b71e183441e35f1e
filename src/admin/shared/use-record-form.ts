import type { UseQueryResult } from '@tanstack/react-query'
import { readAgain, useSeededForm } from '@/core/actions/use-seeded-form'

/** The form of one record of a list; null is a new one. A save sends what nobody typed as the server has it by then. */
export function useRecordForm<Item extends { id: string }, Open extends { id: string } | null, Values extends object>(
  list: UseQueryResult<Item[]>,
  record: Open,
  formOf: (record: Item | Open) => Values,
) {
  const start = formOf(record)
  const form = useSeededForm<Values>(start, async () => {
    if (record === null) return start
    const newest = (await readAgain(list))?.find(({ id }) => id === record.id)
    return newest && formOf(newest)
  })
  return { ...form, values: form.values ?? start }
}

/** The form of a record whose fields are edited as they are. */
export function withoutId<Item extends { id: string }>(record: Item): Omit<Item, 'id'> {
  const { id: _, ...form } = record
  return form
}
