import { failureText, RequestFailure } from '@/core/api/request-failure'

export type ChatActionResult = { success: true } | { success: false; error: string }

/** Awaits a change whose failure stands in its dialog: `refused` is for a refusal without words, `unreachable` for no answer. */
export async function chatAction(
  send: () => Promise<unknown>,
  { refused, unreachable }: { refused: string; unreachable: string },
): Promise<ChatActionResult> {
  try {
    await send()
    return { success: true }
  } catch (error) {
    return { success: false, error: error instanceof RequestFailure ? failureText(error, refused) : unreachable }
  }
}
