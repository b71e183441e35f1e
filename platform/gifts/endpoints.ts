/*
 * Serves the gift shop to the client: the catalogue, what the user owns and the purchase. The
 * routes check the request, while gifts.ts holds the stock and takes the coins.
 */
import type { Router } from 'express'
import { readSession, type PlatformContext } from '../context'
import { bodyField, bodyText } from '../request-fields'
import { buyGifts, findGift, giftsOf } from './gifts'

const MOST = 99

export function gifts(router: Router, { world, requireUser, refuse }: PlatformContext): void {
  router.get('/api/gifts', (_request, response) => {
    response.json(giftsOf(world).catalogue)
  })

  // The challenges page reads it for visitors too, who own nothing.
  router.get('/api/gifts/inventory', (request, response) => {
    const { catalogue, owned } = giftsOf(world)
    const own = owned.get(readSession(world, request, true)?.userId ?? '')
    response.json(
      catalogue.flatMap(({ id, name, nameAr, iconUrl }) => {
        const quantity = own?.get(id) ?? 0
        // Gifts at 0 are left out, which matters because spendGifts leaves a 0 behind when the
        // last one is sent.
        return quantity > 0 ? [{ id: `own-${id}`, giftId: id, giftName: name, giftNameAr: nameAr, iconUrl, quantity }] : []
      }),
    )
  })

  router.post('/api/gifts/purchase', (request, response) => {
    const user = requireUser(request)
    // A missing quantity means one gift; text such as "3" is converted.
    const quantity = Number(bodyField(request, 'quantity') ?? 1)
    if (!Number.isInteger(quantity) || quantity < 1 || quantity > MOST) refuse(400, 'This number of gifts is not valid.')
    // findGift refuses an unknown or inactive id before coins are moved.
    buyGifts(world, user.id, findGift(world, bodyText(request, 'giftId')), quantity)
    response.json({ success: true })
  })
}
