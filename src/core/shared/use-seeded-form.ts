import { useState } from 'react'

/**
 * A form's values: filled once from the first successful read, kept as typed on later reads.
 * Before that read there is nothing to show and nothing to save.
 */
export function useSeededForm<Values extends object>(read: Values | undefined) {
  const [values, setValues] = useState(read)
  if (values === undefined && read !== undefined) setValues(read)
  return {
    values,
    change: (part: Partial<Values>) => setValues((held) => held && { ...held, ...part }),
  }
}
