/*
 * Gives staff the chat statistics, the three chat settings and the list of banned words. The rules
 * object is taken once at setup and changed in place, so whatever else reads the same object sees
 * a new limit or word at once. Whether chat is on lives apart from it, in the chat state, which
 * the handlers fetch at each request. Changes are checked, applied, audited and then answered, in
 * that order.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { matchesOf } from '../games/matches'
import { challengesOf } from '../challenges/challenges'
import { bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { chatOf } from './chat'
import { chatRulesOf } from './chat-rules'

const DAY = 86_400_000

export function staffChatRules(router: Router, context: PlatformContext): void {
  const { world, clock, requireStaff, refuse } = context
  const rules = chatRulesOf(world)
  // Each setting's field in the rules and its highest value: max_message_length is written to
  // longest, up to 10000.
  const bounds = { max_message_length: ['longest', 10_000], chat_rate_limit: ['rate', 100] } as const

  router.get('/api/admin/chat/stats', (request, response) => {
    requireStaff(request)
    const { messages } = chatOf(world)
    // Today is the day in UTC, cut from the ISO text, while recent goes back 24 hours from now: at
    // 01:00 UTC a message from 23:00 counts as recent but not as today's.
    const day = new Date(clock.now()).toISOString().slice(0, 10)
    const recent = messages.filter(({ createdAt }) => clock.now() - Date.parse(createdAt) < DAY)
    // A challenge without a match adds no lines.
    const lines = [...challengesOf(world).all.keys()].flatMap((id) => matchesOf(world).find(id)?.chat ?? [])
    response.json({
      totalPrivateMessages: messages.length,
      totalGameMessages: lines.length,
      todayPrivateMessages: messages.filter(({ createdAt }) => createdAt.startsWith(day)).length,
      todayGameMessages: lines.filter(({ timestamp }) => new Date(timestamp).toISOString().startsWith(day)).length,
      activeChattersLast24h: new Set(recent.map(({ senderId }) => senderId)).size,
      bannedWordsCount: rules.bannedWords.length,
    })
  })

  router.get('/api/admin/chat-settings', (request, response) => {
    requireStaff(request)
    response.json([
      { key: 'chat_enabled', value: String(chatOf(world).isEnabled) },
      { key: 'max_message_length', value: String(rules.longest) },
      { key: 'chat_rate_limit', value: String(rules.rate) },
    ])
  })

  router.put('/api/admin/chat-settings/:key', (request, response) => {
    requireStaff(request)
    const { key } = request.params
    const value = bodyText(request, 'value')
    // Set on the state object itself; a destructured isEnabled would change only a local copy. Any
    // value but 'false' turns chat on.
    if (key === 'chat_enabled') chatOf(world).isEnabled = value !== 'false'
    else if (key === 'max_message_length' || key === 'chat_rate_limit') {
      const [name, most] = bounds[key]
      const number = Number(value)
      // Text such as 'abc' becomes NaN and '2.5' is no integer, so both are refused along with 0.
      if (!Number.isInteger(number) || number < 1 || number > most) refuse(400, `This is a whole number from 1 to ${most}.`)
      rules[name] = number
    } else return refuse(404, 'There is no such setting.')
    audit(context, request, 'settings_update', { entityType: 'chat', entityId: key, metadata: { value } })
    response.json({ success: true })
  })

  router.get('/api/admin/chat/banned-words', (request, response) => {
    requireStaff(request)
    response.json({ words: rules.bannedWords })
  })

  router.post('/api/admin/chat/banned-words', (request, response) => {
    requireStaff(request)
    const word = bodyText(request, 'word').trim()
    // A word is deleted by its address, and none can end in "..": such a word would stay for ever.
    if (!/[\p{L}\p{N}]/u.test(word)) refuse(400, 'Enter a word with a letter or a digit.')
    if (rules.bannedWords.some((known) => known.toLowerCase() === word.toLowerCase())) refuse(409, 'This word is banned already.')
    rules.bannedWords.push(word)
    audit(context, request, 'banned_word_add', { entityType: 'chat', metadata: { word } })
    response.json({ success: true })
  })

  router.delete('/api/admin/chat/banned-words/:word', (request, response) => {
    requireStaff(request)
    // Removal wants the exact spelling, though adding ignores case: with 'Spam' listed, 'spam' can
    // be neither added nor removed.
    const index = rules.bannedWords.indexOf(request.params.word)
    if (index < 0) refuse(404, 'This word is not banned.')
    rules.bannedWords.splice(index, 1)
    audit(context, request, 'banned_word_remove', { entityType: 'chat', metadata: { word: request.params.word } })
    response.json({ success: true })
  })
}
