import type { Page } from '@playwright/test'

/**
 * What the system shows after `cause`. It is asked for only once the worker has handed everything over: the browser
 * forgets a notification for good when it is asked for the shown ones while that one is on its way.
 */
export async function shownAfter(page: Page, cause: () => unknown) {
  const [worker] = page.context().serviceWorkers()
  await worker?.evaluate(`{
    const show = registration.showNotification
    self.isShown = new Promise((resolve) => {
      registration.showNotification = (...all) => {
        const shown = show.apply(registration, all)
        resolve(shown)
        return shown
      }
    })
    undefined
  }`)
  await cause()
  await worker?.evaluate('isShown')
  return page.evaluate(async () => {
    const shown = await (await navigator.serviceWorker.ready).getNotifications()
    return shown.map(({ title, body, tag, requireInteraction, data }) => ({ title, body, tag, requireInteraction, url: data.url }))
  })
}
