/*
 * Tries MessageTranslator with a request function whose promises the tests settle by hand, so they
 * choose the order of the answers and need no network. `shown` reads the translator's current
 * state directly, without waiting for the delayed signal to listeners.
 */
import { describe, expect, it } from 'vitest'
import { MessageTranslator } from '@/core/translation/message-translator'

/** A translator whose answers the test gives, one by one. */
function setUp() {
  // In the order of the calls. An entry is there as soon as `translate` has been called, because
  // the method runs up to its first await at once.
  const requests: { text: string; signal: AbortSignal; answer: (text: string) => void; fail: () => void }[] = []
  const translator = new MessageTranslator('de', (text, _language, signal) => {
    return new Promise((answer, reject) => {
      requests.push({ text, signal, answer, fail: () => reject(new Error('503')) })
    })
  })
  return { translator, requests, shown: () => translator.read().get('m1') }
}

describe('MessageTranslator', () => {
  it('lets only the last request for a message answer', async () => {
    const { translator, requests, shown } = setUp()
    const first = translator.translate('m1', 'Hello')
    const second = translator.translate('m1', 'Hello')
    const third = translator.translate('m1', 'Hello')
    expect(requests.map(({ signal }) => signal.aborted)).toEqual([true, true, false])
    // The newest request is answered first and the replaced ones settle afterwards, one with a
    // text and one with a failure. Both must give null and leave 'Hallo' alone.
    requests[2]?.answer('Hallo')
    requests[0]?.answer('Bonjour')
    requests[1]?.fail()
    expect(await Promise.all([first, second, third])).toEqual([null, null, 'Hallo'])
    expect(shown()).toEqual({ translatedText: 'Hallo', isTranslating: false, error: null, showOriginal: false })
  })

  it('keeps a translation on screen while a new one is fetched, and goes back to the original when that fails', async () => {
    const { translator, requests, shown } = setUp()
    const first = translator.translate('m1', 'Hello')
    requests[0]?.answer('Hallo')
    await first
    const second = translator.translate('m1', 'Hello')
    expect(shown()).toMatchObject({ translatedText: 'Hallo', isTranslating: true, showOriginal: false })
    requests[1]?.fail()
    expect(await second).toBeNull()
    expect(shown()).toEqual({ translatedText: null, isTranslating: false, error: 'Translation failed', showOriginal: true })
  })

  it('toggles a translated message without a request and asks again after a failure', async () => {
    const { translator, requests, shown } = setUp()
    translator.toggle('m1', 'Hello')
    requests[0]?.fail()
    // `toggle` isn't awaited here, so the test polls until the failure has been kept.
    await expect.poll(() => shown()?.error).toBe('Translation failed')
    translator.toggle('m1', 'Hello')
    requests[1]?.answer('Hallo')
    await expect.poll(() => shown()?.translatedText).toBe('Hallo')
    translator.toggle('m1', 'Hello')
    expect(shown()?.showOriginal).toBe(true)
    translator.toggle('m1', 'Hello')
    expect(shown()?.showOriginal).toBe(false)
    // The two requests are the failed one and its repetition; the last two toggles only flip
    // `showOriginal`.
    expect(requests).toHaveLength(2)
  })
})
