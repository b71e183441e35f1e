/*
 * A one-line chat field with a send button. The parent owns the text; the key and the button share
 * one `send`, which hands over the trimmed message and then empties the field.
 */
import { SendHorizontal } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { isSendKey } from '@/core/helpers/keyboard'
import { Button } from '@/kit/button'
import { Input } from '@/kit/input'

interface ChatInputProps {
  text: string
  onTextChange: (text: string) => void
  /** False: the text hasn't gone out and stays. */
  onSend: (text: string) => boolean | void
  placeholder: string
  sendLabel: string
  inputTestId: string
  sendTestId: string
  disabled?: boolean
  maxLength?: number
  /** Takes the focus when it appears. */
  takesFocus?: boolean
}

export function ChatInput(props: ChatInputProps) {
  const { text, onTextChange, onSend, placeholder, sendLabel, disabled = false, takesFocus = false } = props
  const input = useRef<HTMLInputElement>(null)
  const message = text.trim()
  // Spaces alone count as empty.
  const cannotSend = disabled || message === ''

  useEffect(() => {
    if (takesFocus) input.current?.focus()
  }, [takesFocus])

  const send = () => {
    // The button is disabled by then, but the send key still gets here.
    if (cannotSend) return
    // Only an explicit false keeps the text; a handler that returns nothing counts as sent.
    if (onSend(message) !== false) onTextChange('')
    // A click has moved the focus to the button, so it goes back for the next message.
    input.current?.focus()
  }
  return (
    <div className="flex gap-2">
      <Input
        ref={input}
        data-testid={props.inputTestId}
        value={text}
        onChange={(event) => onTextChange(event.target.value)}
        onKeyDown={(event) => isSendKey(event) && send()}
        placeholder={placeholder}
        aria-label={placeholder}
        maxLength={props.maxLength}
        disabled={disabled}
        enterKeyHint="send"
        autoComplete="off"
      />
      <Button size="icon" data-testid={props.sendTestId} aria-label={sendLabel} disabled={cannotSend} onClick={send}>
        <SendHorizontal aria-hidden className="rtl:-scale-x-100" />
      </Button>
    </div>
  )
}
