import { useEffect, useEffectEvent } from 'react'
import type { MessageTranslation } from '@/core/translation/use-message-translation'

interface TranslatableMessage {
  key: string
  text: string
  /** By somebody else. */
  isForeign: boolean
  /** How many messages the conversation has: with each new one, what still shows its original is tried again. */
  count?: number
}

/** Translates a message as soon as it is drawn and the reader wishes it, and not at every redraw. */
export function useAutomaticTranslation(message: TranslatableMessage, translation: MessageTranslation): void {
  const { key, text, isForeign, count } = message
  const { autoTranslate, targetLanguage, isShowingOriginal, isTranslating, translateMessage } = translation
  const translate = useEffectEvent(() => {
    if (isShowingOriginal(key) && !isTranslating(key)) void translateMessage(key, text)
  })
  const isWanted = autoTranslate && isForeign && text !== ''
  useEffect(() => {
    if (isWanted) translate()
  }, [isWanted, key, text, targetLanguage, count])
}
