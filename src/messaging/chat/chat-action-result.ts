import { failureText, isRefusal, NotSent } from '@/core/api/request-failure'

export type ChatActionResult = { success: true } | { success: false; error: string }

/** For a dialog that shows its own failure: `refused` where the platform gave no reason, `unreachable` where no answer came. */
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
