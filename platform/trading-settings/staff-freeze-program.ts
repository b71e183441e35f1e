import type { Request, Router } from 'express'
import { readList, readNumber, readText } from '../../src/core/records/read-values'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { notify } from '../notifications/notifications'
import { bodyField, bodyText, queryText } from '../request-fields'
import { audit } from '../staff/audit'
import { paymentMethodsOf } from '../wallet/payment-methods'
import { decideFreezeRequest, type FreezeProgram, freezeProgramsOf, type FreezeRequest, freezeRequestsOf } from './freeze-program'

const PATH = '/api/admin/p2p/freeze-program'

export function staffFreezeProgram(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff, refuse } = context

  router.get(PATH, (request, response) => {
    requireStaff(request)
    response.json({
      configs: freezeProgramsOf(world).map(({ methodIds, ...program }) => ({
        ...program,
        methods: methodIds.map((countryPaymentMethodId) => ({ countryPaymentMethodId })),
      })),
      paymentMethods: paymentMethodsOf(world).map(({ id, name, countryCode, type, isActive }) => ({
        id,
        name,
        countryCode,
        type,
        isActive,
        isAvailable: true,
      })),
    })
  })

  const readProgram = (request: Request, currencyCode: string): FreezeProgram => {
    const number = (name: string, most = Infinity): number => {
      const value = readNumber(bodyField(request, name))
      return value !== undefined && value >= 0 && value <= most ? value : refuse(400, `The field ${name} is not valid.`)
    }
    const program = {
      currencyCode,
      isEnabled: bodyField(request, 'isEnabled') === true,
      benefitRatePercent: number('benefitRatePercent', 100),
      baseReductionPercent: number('baseReductionPercent', 100),
      maxReductionPercent: number('maxReductionPercent', 100),
      minAmount: number('minAmount'),
      maxAmount: bodyField(request, 'maxAmount') === null ? null : number('maxAmount'),
      methodIds: readList(bodyField(request, 'allowedPaymentMethodIds'), readText),
    }
    if (program.baseReductionPercent > program.maxReductionPercent) refuse(400, 'The base reduction is above the largest one.')
    if (program.maxAmount !== null && program.minAmount > program.maxAmount)
      refuse(400, 'The smallest amount is above the largest one.')
    return program
  }

  router.put(`${PATH}/configs/:code`, (request, response) => {
    requireStaff(request)
    const { code } = request.params
    if (!/^[A-Z0-9]{2,10}$/.test(code)) refuse(400, 'There is no such currency.')
    const program = readProgram(request, code)
    const programs = freezeProgramsOf(world)
    const known = programs.find(({ currencyCode }) => currencyCode === code)
    if (known) Object.assign(known, program)
    else programs.push(program)
    audit(context, request, 'freeze_program_update', { entityType: 'p2p', entityId: code })
    announceChange(hub, 'p2p_settings_changed')
    response.json({ success: true })
  })

  const view = ({ userId, amount, remaining, ...request }: FreezeRequest) => ({
    ...request,
    username: world.users.get(userId)?.username ?? '',
    amount: centsText(amount),
    approvedAmount: centsText(request.status === 'approved' || request.status === 'exhausted' ? amount : 0),
    remainingAmount: centsText(remaining),
  })

  router.get(`${PATH}/requests`, (request, response) => {
    requireStaff(request)
    const wanted = queryText(request, 'status')
    response.json(
      freezeRequestsOf(world)
        .filter(({ status }) => wanted === '' || wanted === 'all' || status === wanted)
        .map(view),
    )
  })

  router.post(`${PATH}/requests/:id/decision`, (request, response) => {
    requireStaff(request)
    const decision = bodyText(request, 'decision')
    if (decision !== 'approve' && decision !== 'reject') return refuse(400, 'Approve or reject this request.')
    const reason = bodyText(request, 'rejectionReason').trim()
    const isApproved = decision === 'approve'
    const { id, userId, amount, currencyCode } = decideFreezeRequest(world, request.params.id, isApproved, reason)
    audit(context, request, `freeze_${decision}`, { entityType: 'freeze_request', entityId: id, reason })
    notify(context, userId, {
      type: 'p2p',
      title: isApproved ? 'Your freeze request is approved' : 'Your freeze request was refused',
      titleAr: isApproved ? 'تمت الموافقة على طلب التجميد' : 'رُفض طلب التجميد',
      message: `${centsText(amount)} ${currencyCode}${reason && `: ${reason}`}`,
      link: '/p2p/settings',
    })
    response.json({ success: true })
  })
}
