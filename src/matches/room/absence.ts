import type { Frame } from '@/core/realtime/create-realtime-socket'
import { plainName } from '@/core/records/person-name'
import { readNumber, recordOf } from '@/core/records/read-values'
import type { I18n } from '@/core/translation/i18n-provider'

/** Somebody dropped out: the table waits, or the system plays for them. */
export interface AbsenceNotice {
  mode: 'grace' | 'autoplay'
  username?: string
  /** Until the system takes over, or between its moves; at least 1. */
  seconds: number
  /** Milliseconds since the epoch, by this device's clock. */
  startedAtMs: number
  /** Why the system plays. */
  reason: string
}

/** The notice after a frame; most frames leave it as it was. */
export function followAbsence(notice: AbsenceNotice | null, frame: Frame, now: number): AbsenceNotice | null {
  const payload = recordOf(frame.payload)
  const username = plainName(payload.username) || undefined
  if (frame.type === 'player_returned') return notice?.username === username ? null : notice
  const isGrace = frame.type === 'player_disconnected_grace'
  if (!isGrace && frame.type !== 'player_absent_auto') return notice
  const span = readNumber(isGrace ? payload.graceMs : payload.turnTimeLimitMs) ?? 0
  return {
    mode: isGrace ? 'grace' : 'autoplay',
    username,
    seconds: span > 0 ? Math.max(1, Math.round(span / 1000)) : isGrace ? 60 : 30,
    startedAtMs: now,
    reason: typeof payload.reason === 'string' ? payload.reason : 'disconnect',
  }
}

/** Counts down to 0 while the table waits, and from the start again for each move that the system plays. */
export function absenceSecondsLeft({ mode, seconds, startedAtMs }: AbsenceNotice, now: number): number {
  const passed = Math.max(0, Math.floor((now - startedAtMs) / 1000))
  return mode === 'grace' ? Math.max(0, seconds - passed) : Math.max(1, seconds - (passed % seconds))
}

export interface AbsenceTexts {
  title: string
  badge: string
  text: string
  /** One line beside a score. */
  short: string
}

export function absenceTexts(notice: AbsenceNotice, now: number, localized: I18n['localized']): AbsenceTexts {
  const left = absenceSecondsLeft(notice, now)
  const { seconds } = notice
  const name = notice.username ?? localized('A player', 'أحد اللاعبين')
  if (notice.mode === 'autoplay') {
    return {
      title: localized('Auto Play is active', 'تم تفعيل Auto Play'),
      badge: 'Auto Play',
      text: localized(
        `${name} is absent, so the system will auto-play every ${seconds} seconds until the match ends.`,
        `${name} أصبح غائبًا، وسيقوم النظام بحركة تلقائية كل ${seconds} ثانية حتى تنتهي المباراة.`,
      ),
      short: localized(`Auto Play ${left}s · ${name}`, `اللعب التلقائي ${left}ث · ${name}`),
    }
  }
  return {
    title: localized('Waiting for reconnection', 'بانتظار عودة اللاعب'),
    badge: localized('Reconnect', 'مهلة عودة'),
    text: localized(
      `${name} disconnected from the match. If they do not return within ${left} seconds, Auto Play will take over.`,
      `${name} انقطع عن المباراة. إذا لم يعد خلال ${left} ثانية سيدخل التحدي وضع Auto Play.`,
    ),
    short: localized(`Auto Play in ${left}s · ${name}`, `اللعب التلقائي خلال ${left}ث · ${name}`),
  }
}
