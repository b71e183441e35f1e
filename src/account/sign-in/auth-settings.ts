import { isRecord } from '@/core/records/read-values'

type MethodSwitch =
  | 'oneClickEnabled'
  | 'phoneLoginEnabled'
  | 'emailLoginEnabled'
  | 'googleLoginEnabled'
  | 'facebookLoginEnabled'
  | 'telegramLoginEnabled'
  | 'twitterLoginEnabled'

/** Which ways of signing in the operator offers. */
export type AuthSettings = Partial<Record<MethodSwitch, unknown>>

export interface SocialPlatform {
  id: string
  name: string
  displayName: string
  type: string
  icon: string
  runtime?: { oauthLoginEnabled?: unknown }
}

/** Only a plain false switches a method off; before the first answer nothing is off. */
export function isOffered(settings: AuthSettings | null, method: MethodSwitch): boolean {
  return settings?.[method] !== false
}

export function readSocialPlatforms(answer: unknown): SocialPlatform[] {
  if (!Array.isArray(answer)) return []
  return answer.filter(isRecord).map(({ id, name, displayName, type, icon, runtime }) => ({
    id: String(id ?? name),
    name: String(name ?? ''),
    displayName: String(displayName ?? name ?? ''),
    type: String(type ?? ''),
    icon: String(icon ?? ''),
    runtime: isRecord(runtime) ? runtime : undefined,
  }))
}
