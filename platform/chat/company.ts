/*
 * Plays the seeded people as chat partners and makes the notification for a received message. Once
 * a player's message is stored, clock timers bring the person online, mark the thread read, show
 * typing and send an answer chosen by the message's words or type. That answer takes the same
 * sending path as a player's message but doesn't start another answer, which keeps two seeded
 * people from writing to each other without end.
 */
import type { PlatformContext } from '../context'
import { isArabic } from '../is-arabic'
import { notify } from '../notifications/notifications'
import { people } from '../people'
import { refuse } from '../refusal'
import { type ChatDraft, type ChatMessage, markThreadRead, reactTo, sendChatMessage } from './chat'
import { shownName } from '../user-record'
import { announcePresence } from './presence'
import { sampleFile } from './sample-files'

const ids = new Set(people.map(({ id }) => id))

/** Words in a message that change what the other one does with it. */
const words = {
  refuse: /\b(refuse|reject)\b|ارفض/i,
  silence: /\b(silence|silent|ignore)\b|صمت/i,
  later: /\b(later|slow)\b|لاحقا|لاحقًا/i,
  picture: /\b(picture|photo)\b|صورة/i,
  voice: /\b(voice|sing)\b|صوت/i,
}

/**
 * Milliseconds after the player's message; the steps up to the answer have to stay in this order.
 */
const COMES_ONLINE = 900
const READS = 1800
const TYPES = 2600
const ANSWERS = 5200
const ANSWERS_LATE = 25_000
/**
 * Counted from coming online, not from the message, so the person leaves 900 + 90,000 ms after it.
 */
const LEAVES = 90_000

const answers = [
  'Sounds good! 👍',
  'Ha, I was about to write you.',
  'Give me two minutes, I am finishing a game.',
  'Sure. Who opens the table?',
]
const arabicAnswers = ['تمام 👍', 'كنت سأكتب لك الآن!', 'دقيقتان فقط، أنهي اللعبة.', 'أكيد، من يفتح الطاولة؟']

export const isSeededPerson = (userId: string) => ids.has(userId)

/** Some messages never reach anybody. */
export function refuseSomeWords({ receiverId, content }: ChatDraft): void {
  // The English words match only whole, so "refused" passes. The Arabic ones stand outside \b,
  // which knows only Latin letters, digits and the underscore, and therefore match inside longer
  // words too.
  if (ids.has(receiverId) && words.refuse.test(content)) refuse(403, 'Your message was blocked by the content filter', 'filtered')
}

/** The message, and the news of it. */
export function sendAndAnnounce(context: PlatformContext, draft: ChatDraft): void {
  const { message } = sendChatMessage(context, draft)
  announceMessage(context, message)
}

/** On every device of the receiver: each knows what it shows. */
export function announceMessage(context: PlatformContext, message: ChatMessage): void {
  const { senderId, receiverId, content, isDisappearing, disappearAfterRead } = message
  const sender = context.world.users.get(senderId)
  if (sender === undefined) return
  const name = shownName(sender) ?? ''
  // The announcement outlives a message that vanishes, so it doesn't repeat its words.
  const vanishes = isDisappearing || disappearAfterRead
  notify(context, receiverId, {
    type: 'chat',
    title: name,
    ...(vanishes ? { message: 'New message', messageAr: 'رسالة جديدة' } : { message: content || '📎' }),
    link: `/chat?user=${senderId}`,
    metadata: { event: 'chat_message', senderId },
  })
}

function answerTo(
  context: PlatformContext,
  { content, messageType }: ChatMessage,
): Pick<ChatDraft, 'content'> & Partial<ChatDraft> {
  const { world } = context
  // Words asking for something win over the type of the message, and a picture wins over a voice.
  if (words.picture.test(content)) return { content: '', messageType: 'image', attachmentUrl: sampleFile(world, 'image') }
  if (words.voice.test(content)) return { content: '', messageType: 'voice', attachmentUrl: sampleFile(world, 'voice') }
  if (messageType !== 'text') return { content: messageType === 'voice' ? '🎧 😂' : '😍' }
  const choice = isArabic(content) ? arabicAnswers : answers
  // With four answers, a draw of 0.5 picks index 2.
  return { content: choice[Math.floor(world.random() * choice.length)] ?? '' }
}

/** A seeded person comes online, reads, types, reacts and answers. */
export function answerLater(context: PlatformContext, message: ChatMessage): void {
  // content is taken now and decides silence, pace and heart. answerTo reads the message when the
  // answer is due, so an edit made until then changes the reply.
  const { senderId: player, receiverId: person, content } = message
  const user = context.world.users.get(person)
  if (user === undefined || !isSeededPerson(person) || words.silence.test(content)) return
  const { clock, hub } = context
  const answersAfter = words.later.test(content) ? ANSWERS_LATE : ANSWERS
  const typing = (isTyping: boolean) => hub.send(player, { type: 'typing_indicator', data: { senderId: person, isTyping } })

  clock.after(COMES_ONLINE, () => {
    // Somebody already online gets no timer to leave, so a second message in that time doesn't
    // queue a second departure.
    if (user.isOnline) return
    announcePresence(context, person, true)
    clock.after(LEAVES, () => announcePresence(context, person, false))
  })
  clock.after(READS, () => markThreadRead(context, person, player))
  // Repeats the sign at 2600, 3800 and 5000 ms. A late answer shifts these by 19,800 to 22,400,
  // 23,600 and 24,800, just before the answer at 25,000.
  for (let at = TYPES; at < ANSWERS; at += 1200) clock.after(answersAfter - ANSWERS + at, () => typing(true))
  clock.after(answersAfter, () => {
    typing(false)
    // A length divisible by three earns a heart: "Hey" does, and so does a message without words,
    // as 0 % 3 is 0.
    if (content.length % 3 === 0) reactTo(context, person, message.id, '❤️')
    sendAndAnnounce(context, { senderId: person, receiverId: player, ...answerTo(context, message) })
  })
}
