import { useRef } from 'react'
import { type ApiActionOptions, useApiAction } from '@/core/actions/use-api-action'
import type { Draft } from '@/core/actions/drafts'

/** What somebody writes next in a conversation, with its attachment. */
export interface Line<Attachment = never> {
  text: string
  file: Attachment | null
}
export const emptyLine: Line = { text: '', file: null }

/**
 * A line of a conversation leaves its field at the press, and they go out in order. One that doesn't arrive comes back
 * in front of what was typed since, with those that waited behind it.
 */
export function useNextLine<Attachment, Answer>(
  [line, write]: Draft<Line<Attachment>>,
  deliver: (line: Line<Attachment>) => Promise<Answer>,
  options: Pick<ApiActionOptions<void, Answer | undefined>, 'refreshes' | 'done' | 'failed' | 'lost'>,
) {
  const waiting = useRef<Line<Attachment>[]>([])
  const deliverAll = async () => {
    let answer: Answer | undefined
    for (let next = waiting.current[0]; next; next = waiting.current[0]) {
      answer = await deliver(next)
      waiting.current.shift()
    }
    return answer
  }
  const comeBack = () => {
    const back = waiting.current.splice(0)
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
      waiting.current.push(line)
      write(emptyLine)
      sending.run()
    },
  }
}
