import { recordOf } from '@/core/records/read-values'

/** The answer's JSON object; an unreadable body or any other value counts as an empty one. */
export async function readJsonRecord(response: Response): Promise<Record<string, unknown>> {
  const body: unknown = await response.json().catch(() => null)
  return recordOf(body)
}
