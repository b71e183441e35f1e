import type { Channel } from '../outbox'
import { refuse } from '../refusal'
import type { World } from '../world'
import { worldPart } from '../world-part'

export const methods = ['phone', 'email', 'google', 'facebook', 'telegram', 'twitter'] as const
type Method = (typeof methods)[number]

/** Where the switch of a way to sign in lies: a provider's has two pages, and stands with the provider. */
function switchOf(world: World, method: Method): { isOn: boolean; set: (isOn: boolean) => void } | undefined {
  const { signIn, socialPlatforms } = world.settings
  if (method === 'phone' || method === 'email') {
    const flag = `${method}LoginEnabled` as const
    return { isOn: signIn[flag], set: (isOn) => (signIn[flag] = isOn) }
  }
  const provider = socialPlatforms.find(({ name }) => name === method)
  return provider && { isOn: provider.isEnabled, set: (isOn) => (provider.isEnabled = isOn) }
}

/** Whether players may sign in and register that way. What staff have no switch for is always open. */
export function isOpenWay(world: World, name: string): boolean {
  const method = methods.find((one) => one === name)
  return method === undefined || switchOf(world, method)?.isOn === true
}

export function openWay(world: World, method: Method, isOn: boolean): void {
  const found = switchOf(world, method) ?? refuse(409, 'Add this provider on "Social Platforms" first.')
  found.set(isOn)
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
