import { failureText, RequestFailure } from '@/core/api/request-failure'

/** The toast of a failed press on pages that are Arabic in every language of the console. */
export const arabicFailure = (error: unknown) => ({
  variant: 'destructive' as const,
  title: 'خطأ',
  description: failureText(error, error instanceof RequestFailure ? '' : 'لم يصل رد. تحقق من اتصالك.'),
})
