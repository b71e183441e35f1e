/*
 * Fetches translations and keeps the state of each message under its key. `translate` marks the
 * entry as under way, waits for the request and stores its outcome; `toggle` flips between the two
 * texts or starts a translation where there is none. Each change goes through `keep`, which
 * replaces the map at once and tells listeners a little later.
 */
import { translationQueue } from '@/core/translation/translation-queue'
import { createSignal } from '@/kit/create-signal'

/**
 * In milliseconds, counted from the first change: changes at 0, 10 and 25 raise one signal at
 * about 30.
 */
const DRAWN_TOGETHER = 30

interface TranslatedMessage {
  translatedText: string | null
  isTranslating: boolean
  error: string | null
  showOriginal: boolean
}

type MessageTranslations = ReadonlyMap<string, TranslatedMessage>

/** The translations of one screen's messages into one language, each under its message's id. */
export class MessageTranslator {
  private translations: MessageTranslations = new Map()
  private readonly requests = new Map<string, AbortController>()
  private readonly changed = createSignal()
  private isDrawing = false

  constructor(
    readonly targetLanguage: string,
    private readonly request = translationQueue.translate,
  ) {}

  readonly read = (): MessageTranslations => this.translations
  readonly subscribe = this.changed.listen

  /** Answers the translation, or null when it failed or a later request took its place. */
  async translate(key: string, text: string): Promise<string | null> {
    this.requests.get(key)?.abort()
    const request = new AbortController()
    this.requests.set(key, request)
    const translatedText = this.translations.get(key)?.translatedText ?? null
    this.keep(key, { translatedText, isTranslating: true, error: null, showOriginal: false })
    const answer = await this.request(text, this.targetLanguage, request.signal).catch(() => null)
    // A later request has its own controller under this key by now. Going on would delete that one
    // and overwrite its state.
    if (request.signal.aborted) return null
    this.requests.delete(key)
    this.keep(key, {
      translatedText: answer,
      isTranslating: false,
      error: answer === null ? 'Translation failed' : null,
      showOriginal: answer === null,
    })
    return answer
  }

  async toggle(key: string, text: string): Promise<void> {
    const translation = this.translations.get(key)
    // After a failure there is neither a text nor a request under way, so the toggle asks again.
    if (translation?.translatedText || translation?.isTranslating) {
      this.keep(key, { ...translation, showOriginal: !translation.showOriginal })
    } else {
      await this.translate(key, text)
    }
  }

  cancel(): void {
    for (const request of this.requests.values()) request.abort()
    this.requests.clear()
  }

  private keep(key: string, translation: TranslatedMessage): void {
    // A new map for each change, so that readers can tell by its identity that something is
    // different.
    this.translations = new Map(this.translations).set(key, translation)
    // Answers that come close together are drawn together.
    if (this.isDrawing) return
    this.isDrawing = true
    setTimeout(() => {
      this.isDrawing = false
      this.changed.raise()
    }, DRAWN_TOGETHER)
  }
}
