import { onSessionUserChange } from '@/core/access/session-events'
import { requestTranslation } from '@/core/translation/request-translation'

type Translate = typeof requestTranslation

const AT_ONCE = 4

/**
 * Asks for a few translations at a time, the newest wish first, and remembers what it has got:
 * a long conversation would otherwise ask for hundreds of messages at once, and again at each opening.
 */
export function createTranslationQueue(request: Translate): { translate: Translate; forget: () => void } {
  const known = new Map<string, string>()
  const waiting: (() => void)[] = []
  let underWay = 0

  const turn = (): Promise<void> | undefined => {
    if (underWay === AT_ONCE) return new Promise((begin) => waiting.push(begin))
    underWay += 1
    return undefined
  }
  /** Hands the place on to the newest of those who wait. */
  const leave = () => {
    const next = waiting.pop()
    if (next === undefined) underWay -= 1
    else next()
  }

  return {
    async translate(text, targetLanguage, signal) {
      const key = `${targetLanguage} ${text}`
      const remembered = known.get(key)
      if (remembered !== undefined) return remembered
      await turn()
      try {
        signal.throwIfAborted()
        const translated = await request(text, targetLanguage, signal)
        known.set(key, translated)
        return translated
      } finally {
        leave()
      }
    },
    forget: () => known.clear(),
  }
}

export const translationQueue = createTranslationQueue(requestTranslation)
onSessionUserChange(translationQueue.forget)
