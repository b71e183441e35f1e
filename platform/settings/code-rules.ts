import { worldPart } from '../world-part'

export const methods = ['phone', 'email', 'google', 'facebook', 'telegram', 'twitter'] as const

interface CodeRules {
  otpEnabled: boolean
  otpLength: number
  otpExpiryMinutes: number
}

/** How the codes of each way to sign in look, and how long they hold. */
export const codeRulesOf = worldPart(
  () =>
    Object.fromEntries(
      methods.map((method) => [
        method,
        { otpEnabled: method === 'phone' || method === 'email', otpLength: 6, otpExpiryMinutes: 10 },
      ]),
    ) as Record<(typeof methods)[number], CodeRules>,
)
