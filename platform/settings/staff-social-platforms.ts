import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { readNumber, recordOf } from '../../src/core/records/read-values'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { keepSecret, maskSecret } from '../staff/secrets'
import type { SocialPlatform } from './seeds'
import { missingIn, plainFields, providerSettings, runtimeOf, secretFields } from './social-providers'

const PATH = '/api/admin/social-platforms'

export function staffSocialPlatforms(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff, refuse } = context
  const { socialPlatforms } = world.settings
  const found = (id: string | undefined) => socialPlatforms.find((one) => one.id === id) ?? refuse(404, 'This provider is gone.')
  const changed = (request: Request, action: string, id: string) => {
    audit(context, request, action, { entityType: 'social_platform', entityId: id })
    announceChange(hub, 'config_updated')
  }
  const readType = (value: string): SocialPlatform['type'] =>
    value === 'oauth' || value === 'otp' || value === 'both' ? value : refuse(400, 'There is no such usage.')

  const view = (provider: SocialPlatform) => {
    const { credentials, oauthResolutionMode: _, ...settings } = providerSettings(world, provider)
    const masked = Object.fromEntries(secretFields.map((name) => [name, maskSecret(credentials[name])]))
    return { ...provider, ...credentials, ...masked, ...settings, runtime: runtimeOf(world, provider) }
  }

  router.get(PATH, (request, response) => {
    requireStaff(request)
    response.json(socialPlatforms.map(view))
  })

  router.post(PATH, (request, response) => {
    requireStaff(request)
    const [name, displayName] = [bodyText(request, 'name'), bodyText(request, 'displayName').trim()]
    if (!/^[a-z0-9_.-]+$/.test(name)) refuse(400, 'The name has lowercase letters, digits, dots, hyphens and underscores only.')
    if (displayName === '') refuse(400, 'The provider needs a name to show.')
    if (socialPlatforms.some((provider) => provider.name === name)) refuse(409, 'There is a provider of this name already.')
    const provider: SocialPlatform = {
      id: `platform-${randomUUID()}`,
      name,
      displayName,
      displayNameAr: bodyText(request, 'displayNameAr'),
      type: readType(bodyText(request, 'type')),
      icon: bodyText(request, 'icon'),
      isEnabled: false,
    }
    socialPlatforms.push(provider)
    changed(request, 'provider_create', provider.id)
    response.json(view(provider))
  })

  router.patch(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    const provider = found(request.params.id)
    const body = recordOf(request.body)
    const settings = providerSettings(world, provider)
    const type = readType(bodyText(request, 'type') || provider.type)
    const otpExpiry = body.otpExpiry === undefined ? settings.otpExpiry : (readNumber(body.otpExpiry) ?? 0)
    if (type !== 'oauth' && (otpExpiry < 60 || otpExpiry > 600)) refuse(400, 'Codes hold between 60 and 600 seconds.')
    for (const name of plainFields) if (body[name] !== undefined) settings.credentials[name] = bodyText(request, name)
    for (const name of secretFields) {
      if (body[name] !== undefined) settings.credentials[name] = keepSecret(bodyText(request, name), settings.credentials[name])
    }
    settings.otpExpiry = otpExpiry
    if (typeof body.otpEnabled === 'boolean') settings.otpEnabled = body.otpEnabled
    if (typeof body.otpTemplate === 'string') settings.otpTemplate = body.otpTemplate
    if (body.oauthResolutionMode !== undefined)
      settings.oauthResolutionMode = body.oauthResolutionMode === 'admin-first' ? 'admin-first' : 'env-first'
    provider.type = type
    changed(request, 'provider_update', provider.id)
    response.json(view(provider))
  })

  router.post(`${PATH}/:id/toggle`, (request, response) => {
    requireStaff(request)
    const provider = found(request.params.id)
    provider.isEnabled = !provider.isEnabled
    changed(request, 'provider_toggle', provider.id)
    response.json(view(provider))
  })

  router.post(`${PATH}/:id/test`, (request, response) => {
    requireStaff(request)
    const provider = found(request.params.id)
    const { oauth, otp } = missingIn(world, provider)
    const check = (name: string, missing: string[]) => ({
      name,
      status: missing.length === 0 ? 'pass' : 'fail',
      detail: missing.length === 0 ? 'Complete' : `Missing: ${missing.join(', ')}`,
    })
    const missing = [...oauth, ...otp]
    response.json({
      status: missing.length === 0 ? 'ready' : 'needs_fixes',
      checks: [check('Sign-in credentials', oauth), check('Codes', otp)],
      issues: missing.map((name) => `${name} is missing.`),
    })
  })

  router.delete(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    const provider = found(request.params.id)
    socialPlatforms.splice(socialPlatforms.indexOf(provider), 1)
    changed(request, 'provider_delete', provider.id)
    response.json({ success: true })
  })
}
