/*
 * Connects the socket frames of the hub to the chat's operations. Handlers take the user from the
 * connection, turn the loose fields of a frame into typed values and call the shared functions,
 * which tell the people concerned. Sending takes the longest path: check, store, confirm to the
 * sender, notify the receiver, then let a seeded person answer.
 */
import { numberOf, readNumber, readText, textOf } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { Refusal, refuse } from '../refusal'
import type { Frame } from '../sockets/hub'
import {
  type ChatDraft,
  chatOf,
  deleteChatMessage,
  editChatMessage,
  markRead,
  markThreadRead,
  pageOf,
  reactTo,
  sendChatMessage,
  sentMessage,
  threadOf,
} from './chat'
import { announceMessage, answerLater, refuseSomeWords } from './company'
import { announcePresence } from './presence'

/**
 * 'deleted' isn't among them, so a client can't send a message that looks removed.
 */
const MESSAGE_TYPES = ['text', 'image', 'video', 'voice']
const LARGEST_PAGE = 100

/**
 * Picks known fields by name, so a frame can't set an id, a time or a read mark. The sender is
 * handed in from the connection and not read from the frame.
 */
function readDraft(senderId: string, frame: Frame): ChatDraft {
  const messageType = readText(frame.messageType) ?? 'text'
  return {
    clientMessageId: readText(frame.clientMessageId),
    senderId,
    receiverId: textOf(frame.receiverId),
    content: textOf(frame.content),
    messageType: MESSAGE_TYPES.includes(messageType) ? messageType : refuse(400, 'This cannot be sent.'),
    attachmentUrl: readText(frame.attachmentUrl),
    isDisappearing: frame.isDisappearing === true,
    disappearAfterRead: frame.disappearAfterRead === true,
    replyToId: readText(frame.replyToId) ?? null,
  }
}

/** What the chat's own connection of a player sends. */
export function chatFrames(context: PlatformContext): void {
  const { world, hub } = context
  hub.onPresence((userId, isHere) => announcePresence(context, userId, isHere))

  hub.on('chat_message', (connection, frame) => {
    const { clientMessageId } = frame
    try {
      if (!chatOf(world).isEnabled) refuse(403, 'The chat is switched off.', 'chat_disabled')
      const draft = readDraft(connection.userId, frame)
      // Comes before storing, so a filtered message leaves no trace in the thread.
      refuseSomeWords(draft)
      const { message, isNew } = sendChatMessage(context, draft)
      // The sender's other windows show it too.
      hub.send(connection.userId, { type: 'chat_message_sent', clientMessageId, data: sentMessage(message) })
      // A repeated message has been confirmed above, but is neither announced nor answered a
      // second time.
      if (!isNew) return
      announceMessage(context, message)
      answerLater(context, message)
    } catch (error) {
      // A refusal goes back only to the connection that sent the frame, with clientMessageId to
      // show which message it concerns. Other errors are passed on.
      if (!(error instanceof Refusal)) throw error
      connection.send({ type: 'chat_error', clientMessageId, code: error.errorCode ?? 'refused', message: error.message })
    }
  })

  hub.on('get_chat_history', (connection, { otherUserId, limit: wanted, offset, append }) => {
    // Keeps the page within 1 to 100: 500 becomes 100, 0 becomes 1 and a missing value 50. The
    // reply names the limit that was used.
    const limit = Math.min(Math.max(readNumber(wanted) ?? 50, 1), LARGEST_PAGE)
    const other = textOf(otherUserId)
    const messages = pageOf(threadOf(world, connection.userId, other), limit, numberOf(offset))
    connection.send({ type: 'chat_history', data: { messages: messages.map(sentMessage), append, limit } })
  })

  hub.on('typing', ({ userId }, { receiverId, isTyping }) => {
    hub.send(textOf(receiverId), { type: 'typing_indicator', data: { senderId: userId, isTyping: isTyping === true } })
  })
  hub.on('message_read', ({ userId }, { messageId }) => markRead(context, userId, messageId))
  hub.on('mark_chat_read', ({ userId }, { otherUserId }) => markThreadRead(context, userId, textOf(otherUserId)))
  // Only a literal true deletes for both; other values hide the message for this user.
  hub.on('delete_message', ({ userId }, { messageId, forEveryone }) =>
    deleteChatMessage(context, userId, messageId, forEveryone === true),
  )
  // Trimmed first, so a text of blanks becomes empty and editChatMessage refuses it.
  hub.on('edit_message', ({ userId }, { messageId, newContent }) =>
    editChatMessage(context, userId, messageId, textOf(newContent).trim()),
  )
  hub.on('react_to_message', ({ userId }, { messageId, emoji }) => reactTo(context, userId, messageId, textOf(emoji)))

  hub.on('search_messages', (connection, { query, otherUserId }) => {
    const wanted = textOf(query).trim().toLowerCase()
    // Searches the whole thread and not just one page. An empty query matches every text, which is
    // why the reply below sends no results for it.
    const found = threadOf(world, connection.userId, textOf(otherUserId)).filter(({ content }) => content.toLowerCase().includes(wanted))
    connection.send({ type: 'search_results', data: { messages: wanted === '' ? [] : found.map(sentMessage) } })
  })
}
