import { queryOptions } from '@tanstack/react-query'
import { apiPath } from '@/core/api/api-path'
import { failureRecord, readErrorBody, RequestFailure } from '@/core/api/request-failure'
import { isRecord, type Read, readList, readText, recordOf, textOf } from '@/core/records/read-values'

export const PLATFORMS = '/api/admin/social-platforms'

export const platformPath = ({ id }: { id: string }) => apiPath`/api/admin/social-platforms/${id}`

/** A refusal with the details that the server gives of it; `lost` stands where no answer came. */
export function describeError(error: unknown, lost: string): string {
  if (error instanceof TypeError) return lost
  if (!(error instanceof RequestFailure)) return error instanceof Error && error.message !== '' ? error.message : 'Unknown error'
  const body = failureRecord(error)
  // Neither JSON nor the page of a server in between is for people.
  const plain = /^\s*[{<]/.test(error.body) ? '' : error.body.trim()
  const main = readErrorBody(error, plain).error || `Request failed (${error.status})`
  const messages = readList(body.details, (entry) => (isRecord(entry) ? readText(entry.message) : undefined))
  const issues = readList(body.issues, (issue) => (typeof issue === 'string' ? issue : undefined))
  const details = Array.isArray(body.details) ? messages : issues
  return details.length > 0 ? `${main}: ${details.join('; ')}` : main
}

export const credentialLabels: Readonly<Record<string, { text: string; textAr: string }>> = {
  clientId: { text: 'Client ID', textAr: 'معرف العميل' },
  clientSecret: { text: 'Client Secret', textAr: 'سر العميل' },
  apiKey: { text: 'API Key', textAr: 'مفتاح API' },
  apiSecret: { text: 'API Secret', textAr: 'سر API' },
  webhookUrl: { text: 'Webhook URL', textAr: 'رابط Webhook' },
  callbackUrl: { text: 'Callback URL', textAr: 'رابط الاستدعاء' },
  botToken: { text: 'Bot Token', textAr: 'توكن البوت' },
  phoneNumberId: { text: 'Phone Number ID', textAr: 'معرف رقم الهاتف' },
  businessAccountId: { text: 'Business Account ID', textAr: 'معرف حساب الأعمال' },
  accessToken: { text: 'Access Token', textAr: 'توكن الوصول' },
  refreshToken: { text: 'Refresh Token', textAr: 'توكن التجديد' },
  otpTemplate: { text: 'OTP Message Template', textAr: 'قالب رسالة OTP' },
}

const oauthFields = ['clientId', 'clientSecret', 'callbackUrl']
const catalogue: Readonly<Record<string, string[]>> = {
  google: oauthFields,
  facebook: oauthFields,
  telegram: ['botToken', 'webhookUrl'],
  whatsapp: ['phoneNumberId', 'businessAccountId', 'accessToken', 'otpTemplate'],
  twitter: ['apiKey', 'apiSecret', 'callbackUrl'],
  apple: oauthFields,
  discord: oauthFields,
  linkedin: oauthFields,
  github: oauthFields,
  tiktok: oauthFields,
  instagram: ['clientId', 'clientSecret', 'accessToken', 'callbackUrl'],
  sms: ['apiKey', 'apiSecret', 'phoneNumberId', 'otpTemplate'],
  email: ['otpTemplate'],
  phone: ['otpTemplate'],
}
const otpFields = [
  'webhookUrl',
  'apiKey',
  'apiSecret',
  'accessToken',
  'botToken',
  'phoneNumberId',
  'businessAccountId',
  'otpTemplate',
]

const flag = (value: unknown): boolean | undefined => (typeof value === 'boolean' ? value : undefined)
const reasons = (value: unknown): string[] => readList(value, (entry) => (isRecord(entry) ? readText(entry.reason) : undefined))
const readiness = (value: unknown) => {
  const { enabled, ready, issues } = recordOf(value)
  return { isEnabled: enabled === true, isReady: ready === true, issues: readList(issues, readText) }
}

function readPlatform(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  const runtime = recordOf(value.runtime)
  const capability = recordOf(runtime.capability)
  const resolution = recordOf(recordOf(runtime.oauth).credentials)
  return {
    id: textOf(value.id),
    name: textOf(value.name),
    displayName: textOf(value.displayName),
    displayNameAr: textOf(value.displayNameAr),
    type: textOf(value.type),
    icon: textOf(value.icon),
    isEnabled: value.isEnabled === true,
    /** By field; a secret comes as its mask. */
    credentials: Object.fromEntries(Object.keys(credentialLabels).map((name) => [name, textOf(value[name])])),
    otpEnabled: value.otpEnabled === true,
    /** In seconds; empty where none is stored. */
    otpExpiry: textOf(value.otpExpiry),
    /** Undefined where the server reports nothing. */
    canSignIn: flag(capability.oauth),
    canSendCodes: flag(capability.otp),
    oauth: readiness(runtime.oauth),
    otp: readiness(runtime.otp),
    requiredFields: readList(recordOf(runtime.otp).requiredFields, readText),
    resolutionMode: textOf(resolution.resolutionMode) || 'env-first',
    selectedReason: textOf(resolution.selectedReason),
    configSource: textOf(runtime.configSource),
    envFields: readList(recordOf(runtime.envFallback).fields, readText),
    warnings: readList(runtime.warnings, readText),
    credentialConflicts: reasons(resolution.conflicts),
    conflicts: reasons(runtime.conflicts),
  }
}

export type SocialPlatform = Read<typeof readPlatform>
export type Readiness = SocialPlatform['oauth']

export const platformsQuery = queryOptions({
  queryKey: [PLATFORMS],
  select: (answer: unknown) => readList(answer, readPlatform),
})

/** The credentials of a provider: by its name, or by its stored usage. */
export function fieldsForPlatform({ name, type }: Pick<SocialPlatform, 'name' | 'type'>): string[] {
  const known = Object.hasOwn(catalogue, name) ? catalogue[name] : undefined
  if (known) return known
  return [...(type === 'oauth' || type === 'both' ? oauthFields : []), ...(type === 'otp' || type === 'both' ? otpFields : [])]
}

export const isMasked = (field: string): boolean => /secret|token|key/i.test(field)

type Said = [text: string, textAr: string]

export const configSourceLabel = (source: string): Said =>
  source === 'env' ? ['ENV Files', 'ملفات ENV'] : source === 'missing' ? ['Missing', 'غير مكتمل'] : ['Admin Panel', 'لوحة الأدمن']

export const resolutionModeLabel = (mode: string): Said =>
  mode === 'admin-first'
    ? ['Admin First -> ENV Fallback', 'الأدمن أولاً ثم ENV']
    : ['ENV First -> Admin Fallback', 'ENV أولاً ثم الأدمن']

export function readVerification(answer: unknown) {
  const { status, checks, issues } = recordOf(answer)
  return {
    isReady: status === 'ready',
    checks: readList(checks, (check) =>
      isRecord(check)
        ? { name: textOf(check.name), status: textOf(check.status), detail: textOf(check.detail) || '-' }
        : undefined,
    ),
    issues: readList(issues, readText),
  }
}

export type Verification = ReturnType<typeof readVerification>
