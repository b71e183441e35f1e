/** What is left of a draft once its text has gone out: what was typed meanwhile stays. */
export function withoutSent(draft: string, sent: string): string {
  return draft.startsWith(sent) ? draft.slice(sent.length).trimStart() : draft
}
