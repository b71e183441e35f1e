/*
 * Shows the messages in the world's outbox as a page, read anew on each request, so that codes and
 * links can be picked up there.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { escapeHtml, plainPage } from '../html'
import type { OutboxMessage } from '../outbox'

/**
 * Texts are escaped because they go straight into markup. Code and link are left out only when
 * undefined.
 */
function entry({ to, subject, text, code, link, at }: OutboxMessage): string {
  return `<article>
<small>${new Date(at).toLocaleTimeString('en-GB')} · ${escapeHtml(to)}</small>
<h2>${escapeHtml(subject)}</h2>
<p>${escapeHtml(text)}</p>
${code === undefined ? '' : `<strong>${escapeHtml(code)}</strong>`}
${link === undefined ? '' : `<p><a href="${escapeHtml(link)}">${escapeHtml(link)}</a></p>`}
</article>`
}

export function outboxPage(router: Router, { world }: PlatformContext): void {
  router.get('/outbox', (_request, response) => {
    const entries = world.outbox.messages.map(entry).join('\n')
    // No messages join to an empty string, which is falsy and brings up the hint.
    response.send(plainPage('Outbox', entries || '<p>No codes and no mails yet. Reload after asking for one.</p>'))
  })
}
