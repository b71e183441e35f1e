/*
 * Sends the requests that block and unblock an address, then refreshes whatever a block affects.
 */
import { blockKeys, SECURITY_PATH } from '@/admin/access-finance/payment-security/security-reads'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'

/**
 * Sent as the request body as it stands, so the field names are part of the API.
 */
interface BlockWish {
  ipAddress: string
  reason: string
}

/**
 * onBlocked runs as the action's follow-up; the manual form clears its address there.
 */
export const useBlock = (onBlocked?: () => void) =>
  useApiAction((wish: BlockWish) => askApi('POST', `${SECURITY_PATH}/blocked-ips/block`, wish), {
    refreshes: blockKeys,
    done: { title: 'IP blocked', description: 'The IP is now blocked for payment operations.' },
    then: onBlocked,
  })

/**
 * The address is fixed when the hook is called, so `run` takes no argument.
 */
export const useUnblock = (ipAddress: string) =>
  useApiAction(
    () =>
      askApi('POST', apiPath`/api/admin/payment-security/blocked-ips/${ipAddress}/unblock`, {
        reason: 'Manual unblock from admin panel',
      }),
    {
      refreshes: blockKeys,
      done: { title: 'IP unblocked', description: 'Payment operations are re-enabled for this IP.' },
    },
  )
