import type { Router } from 'express'
import { recordOf } from '../../src/core/records/read-values'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { audit } from '../staff/audit'
import { codeRulesOf, isOpenWay, methods, openWay } from './code-rules'

export function staffSignInMethods(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff, refuse } = context
  const configOf = (method: (typeof methods)[number]) => ({
    method,
    isEnabled: isOpenWay(world, method),
    ...codeRulesOf(world)[method],
  })

  router.get('/api/admin/login-configs', (request, response) => {
    requireStaff(request)
    response.json(methods.map(configOf))
  })

  router.put('/api/admin/login-configs/:method', (request, response) => {
    requireStaff(request)
    const method = methods.find((one) => one === request.params.method) ?? refuse(404, 'There is no such way to sign in.')
    const [[name, value] = ['', undefined], ...more] = Object.entries(recordOf(request.body))
    if (more.length > 0) refuse(400, 'Save one setting at a time.')
    const rules = codeRulesOf(world)[method]
    if (name === 'isEnabled' && typeof value === 'boolean') openWay(world, method, value)
    else if (name === 'otpEnabled' && typeof value === 'boolean') rules.otpEnabled = value
    else if (name === 'otpLength' && [4, 5, 6, 8].includes(Number(value))) rules.otpLength = Number(value)
    else if (name === 'otpExpiryMinutes' && [2, 5, 10, 15].includes(Number(value))) rules.otpExpiryMinutes = Number(value)
    else return refuse(400, 'This value is not valid.')
    audit(context, request, 'settings_update', { entityType: 'sign_in', entityId: method, metadata: { [name]: value } })
    announceChange(hub, 'config_updated')
    response.json(configOf(method))
  })
}
