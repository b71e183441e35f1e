import { failureText, RequestFailure } from '@/core/api/request-failure'

const NO_ANSWER = 'لم يصل رد. تحقق من اتصالك.'

/** What a failed press says on pages that are Arabic in every language of the console. */
export const arabicWords = { failed: { title: 'خطأ' }, lost: NO_ANSWER }

/** The same with words of the page where the server refused without any. */
export const arabicWordsOr = (otherwise: string) => ({
  ...arabicWords,
  failed: (error: unknown) => ({ ...arabicWords.failed, description: failureText(error, otherwise) }),
})

/** The same words for what stands beside a field. */
export const arabicFailure = (error: unknown): string => failureText(error, error instanceof RequestFailure ? '' : NO_ANSWER)
