/*
 * Rewords the texts of the match room for somebody who only watches, starting from the player's
 * texts and replacing just those that differ.
 */
import type { I18n } from '@/core/translation/i18n-provider'
import { type AbsenceNotice, type AbsenceTexts, absenceTexts } from '@/matches/room/absence'
import { type FailureTexts, playFailureTexts } from '@/matches/table/challenge-failure'

/**
 * During the grace time the shared texts serve as they are. In other modes only the Arabic
 * sentence is replaced; the English one and the remaining fields come from `absenceTexts`.
 */
export function watchAbsenceTexts(notice: AbsenceNotice, now: number, localized: I18n['localized']): AbsenceTexts {
  const texts = absenceTexts(notice, now, localized)
  if (notice.mode === 'grace') return texts
  // Without a username the Arabic sentence speaks of "one of the players".
  const name = notice.username ?? 'أحد اللاعبين'
  const arabic = `${name} أصبح غائبًا، وسيكمل النظام اللعب تلقائيًا كل ${notice.seconds} ثانية حتى تنتهي المباراة.`
  return { ...texts, text: localized(texts.text, arabic) }
}

/**
 * The spread has to come first, so that the entries for 401, 403 and 404 replace the player's.
 * Other failures keep the player's wording.
 */
export const watchFailureTexts: FailureTexts = {
  ...playFailureTexts,
  401: {
    title: ['Login required', 'تسجيل الدخول مطلوب'],
    text: ['Your session is missing or expired.', 'انتهت الجلسة أو لم يتم تسجيل الدخول.'],
  },
  403: {
    title: ['You are not authorized to view this challenge', 'غير مصرح لك بمشاهدة هذا التحدي'],
    text: ['This challenge is private for your account.', 'هذا التحدي خاص ولا يمكن الوصول إليه بهذا الحساب.'],
  },
  404: {
    title: ['Challenge not found', 'التحدي غير موجود'],
    text: [
      'The challenge may have been cancelled or no longer available.',
      'قد يكون التحدي أُلغي أو لم يعد متاحًا.',
    ],
  },
}
