/*
 * Holds what a screen needs to translate messages: the target language, the automatic switch and a
 * translator whose results are read as an external store. Both preferences are read from local
 * storage when the hook mounts and written at each change. The automatic switch is only kept and
 * reported here; translating starts when the caller asks for it.
 */
import { useEffect, useState, useSyncExternalStore } from 'react'
import { safeStorage } from '@/core/storage/safe-storage'
import { useI18n } from '@/core/translation/i18n-provider'
import { MessageTranslator } from '@/core/translation/message-translator'
import { translationLanguages } from '@/core/translation/translation-languages'
import { toast } from '@/kit/toast-manager'

const AUTOMATIC_KEY = 'jebo_auto_translate'
const TARGET_KEY = 'jebo_translate_target'

/** A new language starts with a new translator: nothing in the old one can show up as its translation. */
function useTranslator(targetLanguage: string): MessageTranslator {
  const [translator, setTranslator] = useState(() => new MessageTranslator(targetLanguage))
  // Setting state while rendering makes React render again before anything reaches the screen. The
  // comparison ends that loop, since the new translator carries the new language.
  if (translator.targetLanguage !== targetLanguage) setTranslator(new MessageTranslator(targetLanguage))
  // Runs for the old translator when a new one takes its place, and for the last one at
  // unmounting.
  useEffect(() => () => translator.cancel(), [translator])
  return translator
}

/** Other people's messages in the reader's language. Screens keep one of these each and share the two preferences. */
export function useMessageTranslation() {
  const { language, t } = useI18n()
  const [autoTranslate, switchAutomatic] = useState(() => safeStorage.local.get(AUTOMATIC_KEY) === 'true')
  const [chosenLanguage, chooseLanguage] = useState(() => safeStorage.local.get(TARGET_KEY))
  const targetLanguage = chosenLanguage || language || 'en'
  const translator = useTranslator(targetLanguage)
  // Both are handed over as bare functions, so they have to work without their object as "this".
  const translations = useSyncExternalStore(translator.subscribe, translator.read)

  const getTranslatedText = (key: string) => translations.get(key)?.translatedText ?? null
  const hasTranslation = (key: string) => Boolean(getTranslatedText(key))
  // A message without a translation counts as showing its original.
  const isShowingOriginal = (key: string) => !hasTranslation(key) || translations.get(key)?.showOriginal === true

  return {
    translateMessage: (key: string, text: string) => translator.translate(key, text),
    /** For a press, which hears of a failure. */
    toggleTranslation: async (key: string, text: string) => {
      await translator.toggle(key, text)
      // Asks the translator itself: translations is still the snapshot of the render that made
      // this function, from before the toggle.
      if (translator.read().get(key)?.error) toast({ variant: 'destructive', title: t('chat.translationFailed') })
    },
    getDisplayText: (key: string, original: string) =>
      isShowingOriginal(key) ? original : (getTranslatedText(key) ?? original),
    getTranslatedText,
    hasTranslation,
    isTranslating: (key: string) => translations.get(key)?.isTranslating === true,
    isShowingOriginal,
    autoTranslate,
    setAutoTranslate: (isOn: boolean) => {
      switchAutomatic(isOn)
      safeStorage.local.set(AUTOMATIC_KEY, String(isOn))
    },
    targetLanguage,
    setTargetLanguage: (code: string) => {
      chooseLanguage(code)
      safeStorage.local.set(TARGET_KEY, code)
    },
    languages: translationLanguages,
    currentLanguageInfo: translationLanguages.find(({ code }) => code === targetLanguage),
  }
}

export type MessageTranslation = ReturnType<typeof useMessageTranslation>
