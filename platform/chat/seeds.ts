/*
 * Builds the chats a world starts with, as drafts that chat.ts completes with ids and defaults.
 * Times count back from the world's clock, so the chats look equally recent whenever it starts.
 * The drafts enter the list without passing through sendChatMessage, so no masking, frames or
 * timers apply, and fields it would derive, such as mediaUrl, are written out here.
 */
import type { World } from '../world'
import type { ChatDraft } from './chat'
import { sampleFile } from './sample-files'

type Seed = ChatDraft & { createdAt: string }

const MINUTE = 60_000
const PLAYER = 'u-101'

/** What two friends say again and again about their games; the other one begins. */
const gameTalk = [
  'Good game yesterday!',
  'Thanks, you had me until the last roll 😅',
  'That double six was a gift.',
  'I still have to learn when to leave a blot open.',
  'Early, when your home board is stronger than mine.',
  'Makes sense. Another one tonight?',
  'After nine, I am at the gym before.',
  'Nine it is. Two dollars?',
  'Make it five, I feel lucky.',
  'Deal. I open the table.',
]

const arabicTalk = [
  'مساء الخير، هل وصلك التحويل؟',
  'نعم وصل، شكرًا لك',
  'ممتاز. لعبة تارنيب الليلة؟',
  'أكيد، نحتاج لاعبًا رابعًا',
  'سأسأل ريم، هي تلعب جيدًا',
]

const shortLines = ['Hey!', 'Are you there?', 'The tournament starts soon', 'They need one more player', '🎲🎲', 'Last call!']

/**
 * The last line lies minutesAgo back, the others before it at steps of `every` minutes. With 114
 * lines, 60 and 45, the first is 60 + 113 * 45 = 5145 minutes old.
 */
function talk(world: World, other: string, lines: readonly string[], count: number, minutesAgo: number, every: number): Seed[] {
  const start = world.clock.now() - minutesAgo * MINUTE - (count - 1) * every * MINUTE
  return Array.from({ length: count }, (_, index) => {
    // The other person has the even indexes. A list that repeats needs an even number of lines,
    // like the ten of gameTalk, or the speakers would swap texts on each round.
    const isOwn = index % 2 === 1
    return {
      senderId: isOwn ? PLAYER : other,
      receiverId: isOwn ? other : PLAYER,
      content: lines[index % lines.length] ?? '',
      isRead: true,
      createdAt: new Date(start + index * every * MINUTE).toISOString(),
    }
  })
}

/** The player's chats: a long one, one full of unread messages, one in Arabic, and some that have just begun. */
export function chatSeeds(world: World): Seed[] {
  const time = (minutesAgo: number) => new Date(world.clock.now() - minutesAgo * MINUTE).toISOString()
  // Unread unless `more` says otherwise, since completeMessage sets isRead to false. `more` comes
  // last and so wins over the fields above it.
  const from = (senderId: string, content: string, minutesAgo: number, more: Partial<ChatDraft> = {}): Seed => ({
    senderId,
    receiverId: PLAYER,
    content,
    createdAt: time(minutesAgo),
    ...more,
  })
  // receiverId has to stand after the spread, because `from` has set it to the player.
  const to = (receiverId: string, content: string, minutesAgo: number, more: Partial<ChatDraft> = {}): Seed => ({
    ...from(PLAYER, content, minutesAgo, { isRead: true, ...more }),
    receiverId,
  })

  const long = talk(world, 'u-201', gameTalk, 114, 60, 45)
  // Ten minutes apart, from 1700 down to 210 minutes ago, and all unread.
  const unread = Array.from({ length: 150 }, (_, index) =>
    from('u-202', shortLines[index % shortLines.length] ?? '', 1700 - index * 10),
  )
  // Sorted at the end because these blocks overlap in time, while conversationsOf and pageOf take
  // the last entries as the newest. The ISO times are all in UTC and one format, so comparing them
  // as text gives their order. The fixed id m-beach is there for the next message to reply to.
  return [
    ...long,
    from('u-201', 'Look where I am playing today', 42, { isRead: true, messageType: 'image', attachmentUrl: sampleFile(world, 'image'), mediaUrl: sampleFile(world, 'image'), mediaMimeType: 'image/png', mediaOriginalName: 'sunset.png', reactions: { '❤️': [PLAYER], '🔥': [PLAYER, 'u-201'] } }),
    to('u-201', 'Beautiful! Which beach is that?', 40, { id: 'm-beach', isEncrypted: true }),
    from('u-201', 'Aqaba. You should come too.', 38, { isRead: true, replyToId: 'm-beach', isEncrypted: true }),
    from('u-201', '', 36, { isRead: true, messageType: 'voice', attachmentUrl: sampleFile(world, 'voice') }),
    to('u-201', '', 30, { messageType: 'deleted', deletedAt: time(29) }),
    to('u-201', 'See you at nine then', 24, { isEdited: true, editedAt: time(23), isRead: false }),
    ...unread,
    ...talk(world, 'u-102', arabicTalk, 5, 190, 3),
    from('u-203', 'السلام عليكم، رأيت عرضك على USDT. هل ما زال متاحًا؟', 300),
    from('u-203', 'أستطيع الدفع الآن', 298),
    to('u-204', 'Rematch tomorrow?', 1500),
    from('u-206', 'gg 👏', 2900, { isRead: true }),
    from('u-208', 'https://example.com/a-very-long-address-without-any-place-to-break-it/that-goes-on-and-on', 4400, { isRead: true }),
    to('u-210', 'شكرًا على اللعبة!', 7300),
  ].toSorted((one, other) => one.createdAt.localeCompare(other.createdAt))
}
