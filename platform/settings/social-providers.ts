import type { World } from '../world'
import { worldPart } from '../world-part'
import type { SocialPlatform } from './seeds'

export const secretFields = ['clientSecret', 'apiKey', 'apiSecret', 'botToken', 'accessToken', 'refreshToken'] as const
export const plainFields = ['clientId', 'webhookUrl', 'callbackUrl', 'phoneNumberId', 'businessAccountId'] as const
const credentialFields = [...plainFields, ...secretFields]

type CredentialField = (typeof credentialFields)[number]

interface ProviderSettings {
  credentials: Record<CredentialField, string>
  otpEnabled: boolean
  otpTemplate: string
  /** In seconds. */
  otpExpiry: number
  oauthResolutionMode: 'env-first' | 'admin-first'
}

const nothing = Object.fromEntries(credentialFields.map((name) => [name, ''])) as Record<CredentialField, string>

const seeds: Record<string, Partial<Record<CredentialField, string>>> = {
  google: { clientId: 'jebo-web', clientSecret: 'google-demo-secret', callbackUrl: '/api/auth/social/google/callback' },
  facebook: { clientId: '4711', clientSecret: 'facebook-demo-secret', callbackUrl: '/api/auth/social/facebook/callback' },
  telegram: { botToken: 'telegram-demo-token', webhookUrl: '/api/auth/social/telegram/callback' },
  twitter: {
    apiKey: 'twitter-demo-key',
    apiSecret: 'twitter-demo-secret',
    callbackUrl: '/api/auth/social/twitter/callback',
  },
}

const settingsOf = worldPart(() => new Map<string, ProviderSettings>())

/** The live record: change its fields in place. */
export function providerSettings(world: World, { id, name }: SocialPlatform): ProviderSettings {
  const known = settingsOf(world).get(id)
  if (known !== undefined) return known
  const settings: ProviderSettings = {
    credentials: { ...nothing, ...seeds[name] },
    otpEnabled: false,
    otpTemplate: '',
    otpExpiry: 300,
    oauthResolutionMode: 'env-first',
  }
  settingsOf(world).set(id, settings)
  return settings
}

const needs: Record<string, CredentialField[]> = { telegram: ['botToken'], twitter: ['apiKey', 'apiSecret', 'callbackUrl'] }

/** What a provider lacks before players can sign in with it, and before it can send codes. */
export function missingIn(world: World, provider: SocialPlatform): { oauth: string[]; otp: string[] } {
  const { credentials, otpTemplate } = providerSettings(world, provider)
  const fields = needs[provider.name] ?? ['clientId', 'clientSecret', 'callbackUrl']
  return {
    oauth: provider.type === 'otp' ? [] : fields.filter((name) => credentials[name] === ''),
    otp: provider.type === 'oauth' || otpTemplate !== '' ? [] : ['otpTemplate'],
  }
}

/** Whether players can sign in with that provider, on the web and in the app. */
export function isOffered(world: World, name: string): boolean {
  const provider = world.settings.socialPlatforms.find((one) => one.name === name)
  return provider?.isEnabled === true && provider.type !== 'otp' && missingIn(world, provider).oauth.length === 0
}

/** A server may have nothing to say of a provider; here it is the one for text messages. */
export function runtimeOf(world: World, provider: SocialPlatform) {
  if (provider.name === 'sms') return undefined
  const { otpEnabled, oauthResolutionMode } = providerSettings(world, provider)
  const missing = missingIn(world, provider)
  const told = (fields: string[]) => fields.map((name) => `${name} is missing.`)
  return {
    capability: { oauth: true, otp: !['google', 'facebook', 'twitter'].includes(provider.name) },
    oauth: {
      enabled: provider.type !== 'otp',
      ready: missing.oauth.length === 0,
      issues: told(missing.oauth),
      credentials: {
        resolutionMode: oauthResolutionMode,
        selectedReason: 'The environment names no credentials, so those of this page hold.',
        conflicts: [],
      },
    },
    otp: {
      enabled: otpEnabled && provider.type !== 'oauth',
      ready: missing.otp.length === 0,
      issues: told(missing.otp),
      requiredFields: ['otpTemplate'],
    },
    warnings: [],
    conflicts: [],
    configSource: missing.oauth.length === 0 ? 'admin' : 'missing',
    envFallback: { fields: [`${provider.name.toUpperCase()}_CLIENT_ID`, `${provider.name.toUpperCase()}_CLIENT_SECRET`] },
  }
}
