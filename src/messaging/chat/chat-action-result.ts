import { failureText, isRefusal, NotSent } from '@/core/api/request-failure'

export type ChatActionResult = { success: true } | { success: false; error: string }

/**
 * Awaits a change whose failure stands in its dialog: `refused` is for a refusal without words,
 * `unreachable` for everything that leaves open whether it happened.
 */
export async function chatAction(
  send: () => Promise<unknown>,
  { refused, unreachable }: { refused: string; unreachable: string },
): Promise<ChatActionResult> {
  try {
    await send()
    return { success: true }
  } catch (error) {
    if (error instanceof NotSent) return { success: false, error: error.message }
    return { success: false, error: failureText(error, isRefusal(error) ? refused : unreachable) }
  }
}
