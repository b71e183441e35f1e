import { useEffect, useEffectEvent } from 'react'
import type { SupportMessage } from '@/core/support/support-records'
import type { MessageTranslation } from '@/core/translation/use-message-translation'

/** Translates what others wrote whenever the messages or the reader's wishes change, and not at every equal answer. */
export function useAutomaticTranslation(messages: SupportMessage[], translation: MessageTranslation): void {
  const { autoTranslate, targetLanguage, isShowingOriginal, isTranslating, translateMessage } = translation
  const translateAll = useEffectEvent(() => {
    for (const { id, senderType, content } of messages) {
      const key = String(id)
      if (senderType === 'user' || !content || !isShowingOriginal(key) || isTranslating(key)) continue
      void translateMessage(key, content)
    }
  })
  useEffect(() => {
    if (autoTranslate) translateAll()
  }, [messages, autoTranslate, targetLanguage])
}
