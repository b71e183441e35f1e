/*
 * Serves a form that lists players and event names, and runs the chosen event on the chosen
 * player. The buttons carry the keys of liveEvents, and the POST handler looks the same keys up
 * again.
 */
import express, { type Router } from 'express'
import type { PlatformContext } from '../context'
import { escapeHtml, plainPage } from '../html'
import { liveEvents } from './live-events'
import { bodyText } from '../request-fields'

/** A page that makes things happen to a player who has the client open beside it. */
export function live(router: Router, context: PlatformContext): void {
  router.get('/live', (_request, response) => {
    const players = [...context.world.credentials.keys()].map((id) => {
      const name = context.world.users.get(id)?.username ?? id
      return `<option value="${escapeHtml(id)}">${escapeHtml(name)}</option>`
    })
    const buttons = Object.keys(liveEvents).map((name) => `<button name="event" value="${escapeHtml(name)}">${escapeHtml(name)}</button>`)
    const form = `<form method="post"><select name="user" aria-label="Player">${players.join('')}</select>${buttons.join('')}</form>`
    response.send(plainPage('Make it happen', form))
  })

  router.post('/live', express.urlencoded(), (request, response) => {
    const name = bodyText(request, 'event')
    // Asks for own keys only, so a name such as "toString" doesn't reach an inherited function; an
    // unknown name does nothing.
    if (Object.hasOwn(liveEvents, name)) liveEvents[name]?.(context, bodyText(request, 'user'))
    // On 204 the browser stays on the page, with the chosen player still selected.
    response.status(204).end()
  })
}
