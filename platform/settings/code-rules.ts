import type { Channel } from '../outbox'
import type { World } from '../world'
import { worldPart } from '../world-part'

export const methods = ['phone', 'email', 'google', 'facebook', 'telegram', 'twitter'] as const
type Method = (typeof methods)[number]

/** Whether players may sign in and register that way. What staff have no switch for is always open. */
export function isOpenWay(world: World, name: string): boolean {
  const method = methods.find((one) => one === name)
  return method === undefined || world.settings.signIn[`${method}LoginEnabled`]
}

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
    ) as Record<Method, CodeRules>,
)

/** The channels over which codes go out at present. */
export const withCodes = (world: World, channels: readonly Channel[]): Channel[] =>
  channels.filter((channel) => codeRulesOf(world)[channel].otpEnabled)

/** Whether a provider's word is followed by a code. */
export const needsCodeAfter = (world: World, provider: string): boolean => {
  const method = methods.find((one) => one === provider)
  return method !== undefined && codeRulesOf(world)[method].otpEnabled
}
