import { type QueryKey, useQuery, useQueryClient } from '@tanstack/react-query'
import { useRef } from 'react'
import { type ApiActionOptions, useApiAction } from '@/core/actions/use-api-action'
import type { Draft } from '@/core/actions/drafts'
import { freshKey } from '@/core/helpers/fresh-key'
import { useI18n } from '@/core/translation/i18n-provider'
import { ChatBubble, ChatText } from '@/kit/chat'

/** What somebody writes next in a conversation, with its attachment. */
export interface Line<Attachment = never> {
  text: string
  file: Attachment | null
}
export const emptyLine: Line = { text: '', file: null }

type SentLine = { id: string; text: string; arrivedAt?: number }
/** Kept beside the messages: whoever looks elsewhere and comes back still finds what is on its way. */
const sentLinesKey = (messages: QueryKey) => [...messages, 'sent']

/**
 * A line of a conversation leaves its field at the press, and they go out in order. One that doesn't arrive comes back
 * in front of what was typed since, with those that waited behind it.
 */
export function useNextLine<Attachment extends { name: string }, Answer>(
  [line, write]: Draft<Line<Attachment>>,
  messages: QueryKey,
  deliver: (line: Line<Attachment>) => Promise<Answer>,
  options: Pick<ApiActionOptions<void, Answer | undefined>, 'refreshes' | 'done' | 'failed' | 'lost'>,
) {
  const cache = useQueryClient()
  const waiting = useRef<(Line<Attachment> & { id: string })[]>([])
  const show = (change: (sent: SentLine[]) => SentLine[]) =>
    cache.setQueryData<SentLine[]>(sentLinesKey(messages), (sent = []) => change(sent))
  const deliverAll = async () => {
    let answer: Answer | undefined
    for (let next = waiting.current[0]; next; next = waiting.current[0]) {
      answer = await deliver(next)
      const arrived = waiting.current.shift()
      show((sent) => sent.map((each) => (each.id === arrived?.id ? { ...each, arrivedAt: Date.now() } : each)))
      // A read that began before this line arrived would hide it. After the last one, all are done anew anyway.
      if (waiting.current.length > 0) void cache.invalidateQueries({ queryKey: messages })
    }
    return answer
  }
  const comeBack = () => {
    const back = waiting.current.splice(0)
    show((sent) => sent.filter(({ id }) => !back.some((each) => each.id === id)))
    write((since) => {
      const lines = [...back, since]
      const text = lines.map((each) => each.text).filter((each) => each !== '').join('\n')
      return { text, file: lines.find(({ file }) => file !== null)?.file ?? null }
    })
  }
  const sending = useApiAction(() => {
    // A reload breaks off what is on its way.
    window.addEventListener('pagehide', comeBack)
    return deliverAll()
      .catch((error: unknown) => {
        comeBack()
        throw error
      })
      .finally(() => window.removeEventListener('pagehide', comeBack))
  }, options)

  return {
    ...line,
    setText: (text: string) => write((before) => ({ ...before, text })),
    setFile: (file: Attachment | null) => write((before) => ({ ...before, file })),
    isSending: sending.isSending,
    send: () => {
      if (line.text.trim() === '' && line.file === null) return
      const id = freshKey()
      waiting.current.push({ ...line, id })
      show((sent) => [...sent, { id, text: [line.file?.name, line.text].filter(Boolean).join('\n') }])
      write(emptyLine)
      sending.run()
    },
  }
}

const toEnd = (line: HTMLElement | null) => void line?.closest('[role=log]')?.scrollTo({ top: 0 })

/** For the end of the list of messages, which may have a key of its own: what has left the field and isn't among them yet. */
export function useSentLines(messages: QueryKey, list = messages) {
  const { t } = useI18n()
  const { dataUpdatedAt: readAt } = useQuery({ queryKey: list, enabled: false })
  const { data: sent = [] } = useQuery<SentLine[]>({ queryKey: sentLinesKey(messages), enabled: false })
  const onItsWay = { time: t('common.loading'), className: 'opacity-70 *:text-foreground' }
  // Its time comes with the messages. An empty one keeps the place.
  const arrived = { time: '\u00a0' }
  return sent.filter(({ arrivedAt = Infinity }) => arrivedAt >= readAt).map(({ id, text, arrivedAt }) => (
    // Read out only once it is a message.
    <ChatBubble key={id} ref={toEnd} from="own" aria-live="off" {...(arrivedAt === undefined ? onItsWay : arrived)}>
      <ChatText>{text}</ChatText>
    </ChatBubble>
  ))
}
