import { useEffect, useEffectEvent } from 'react'
import type { MessageTranslation } from '@/core/translation/use-message-translation'

/** Translates a message of somebody else as soon as it is drawn and the reader wishes it, and not at every redraw. */
export function useAutomaticTranslation(key: string, text: string, isForeign: boolean, translation: MessageTranslation): void {
  const { autoTranslate, targetLanguage, isShowingOriginal, isTranslating, translateMessage } = translation
  const translate = useEffectEvent(() => {
    if (isShowingOriginal(key) && !isTranslating(key)) void translateMessage(key, text)
  })
  const isWanted = autoTranslate && isForeign && text !== ''
  useEffect(() => {
    if (isWanted) translate()
  }, [isWanted, key, text, targetLanguage])
}
