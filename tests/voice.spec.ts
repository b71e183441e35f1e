import type { Page } from '@playwright/test'
import { expect, test as base } from './fixtures'

interface VoiceFixtures {
  /** A window of its own at a challenge, with a microphone that beeps. */
  enter: (user: string, path: string) => Promise<Page>
}

const microphone = [
  '--use-fake-device-for-media-stream',
  '--use-fake-ui-for-media-stream',
  '--autoplay-policy=no-user-gesture-required',
  // Both devices are this machine.
  '--allow-loopback-in-peer-connection',
  '--disable-features=WebRtcHideLocalIpsWithMdns',
]

const test = base.extend<VoiceFixtures>({
  launchOptions: [
    async ({ launchOptions }, use) => use({ ...launchOptions, args: [...(launchOptions.args ?? []), ...microphone] }),
    { scope: 'worker' },
  ],
  enter: async ({ browser, platform }, use) => {
    const windows: Page[] = []
    await use(async (user, path) => {
      const page = await browser.newPage({ baseURL: platform.url, serviceWorkers: 'block' })
      windows.push(page)
      const token = platform.world.sessions.start(user)
      await page.addInitScript((value) => {
        localStorage.setItem('qtm_token', value)
        // Switched on in an earlier match.
        if (location.search !== '?first') localStorage.setItem('jebo_match_mic_muted', 'false')
        const capture = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
        const requests = { microphoneRequests: 0 }
        Object.assign(window, { requests })
        navigator.mediaDevices.getUserMedia = async (constraints) => {
          requests.microphoneRequests += 1
          if (location.search === '?refuses') throw new DOMException('Refused', 'NotAllowedError')
          if (location.search === '?busy' && requests.microphoneRequests <= 2) throw new DOMException('Busy', 'NotReadableError')
          return capture(constraints)
        }
      }, token)
      await page.goto(path)
      return page
    })
    for (const page of windows) await page.close()
  },
})

const microphoneRequests = (page: Page) =>
  page.evaluate(() => (window as unknown as { requests: { microphoneRequests: number } }).requests.microphoneRequests)

/** How many of the others are heard: a voice is a sound that arrives within two seconds. */
async function voicesHeard(page: Page): Promise<number> {
  return page.evaluate(async () => {
    const context = new AudioContext()
    const players = [...document.querySelectorAll('audio')].filter(({ muted, paused }) => !muted && !paused)
    const meters = players.flatMap(({ srcObject }) => {
      if (!(srcObject instanceof MediaStream) || srcObject.getAudioTracks().length === 0) return []
      const meter = context.createAnalyser()
      context.createMediaStreamSource(srcObject).connect(meter)
      return [meter]
    })
    const heard = new Set<AnalyserNode>()
    const samples = new Float32Array(2048)
    for (let look = 0; look < 80; look += 1) {
      for (const meter of meters) {
        meter.getFloatTimeDomainData(samples)
        if (samples.some((sample) => Math.abs(sample) > 0.01)) heard.add(meter)
      }
      await new Promise((done) => setTimeout(done, 25))
    }
    await context.close()
    return heard.size
  })
}

test('two players and a spectator who come at once hear each other, also after a lost connection', async ({
  platform,
  enter,
}) => {
  test.setTimeout(120_000)
  const id = platform.challenges.start()
  const [omar, yasmine, sara] = await Promise.all([
    enter('u-101', `/challenge/${id}/play`),
    enter('u-102', `/challenge/${id}/play`),
    enter('u-103', `/challenge/${id}/watch`),
  ])
  const everybodyIsHeard = async () => {
    for (const [page, voices] of [
      [omar, 1],
      [yasmine, 1],
      [sara, 2],
    ] as const) {
      await expect.poll(() => voicesHeard(page), { timeout: 20_000 }).toBe(voices)
    }
  }
  await everybodyIsHeard()
  platform.sockets.dropAll('u-102')
  await expect.poll(() => platform.challenges.received('voice_join').length).toBe(4)
  await everybodyIsHeard()
  expect(await Promise.all([omar, yasmine, sara].map(microphoneRequests))).toEqual([1, 1, 0])

  await yasmine.getByTestId('play-self-avatar-mic-toggle').click()
  await expect.poll(() => voicesHeard(sara)).toBe(1)
  await sara.getByTestId('watch-player1-avatar-voice-toggle').click()
  await expect.poll(() => voicesHeard(sara)).toBe(0)
  expect(await voicesHeard(yasmine)).toBe(1)
  await omar.goto('/challenges')
  await expect(sara.getByTestId('watch-player1-avatar-voice-toggle')).toBeDisabled()
})

const ownButton = (page: Page) => page.getByTestId('play-self-avatar-mic-toggle')

test('nobody is heard, or asked for a microphone, before they switch it on', async ({ platform, enter }) => {
  const id = platform.challenges.start()
  const [omar, sara] = [await enter('u-101', `/challenge/${id}/play?first`), await enter('u-103', `/challenge/${id}/watch`)]
  await expect(sara.getByTestId('watch-player1-avatar-voice-toggle')).toBeEnabled()
  expect(await microphoneRequests(omar)).toBe(0)
  await ownButton(omar).click()
  await expect.poll(() => voicesHeard(sara), { timeout: 20_000 }).toBe(1)
  expect(await microphoneRequests(omar)).toBe(1)
})

test('a microphone that is missing is a mark on its button, with words behind a press', async ({ platform, enter }) => {
  const id = platform.challenges.start()
  const page = await enter('u-101', `/challenge/${id}/play?refuses`)
  await expect(ownButton(page)).toHaveAccessibleName('Voice error - tap to retry')
  // The others are heard all the same.
  await expect.poll(() => platform.challenges.received('voice_join').length).toBe(1)
  await expect(page.getByText('Microphone permission is required')).toHaveCount(0)
  await ownButton(page).click()
  await expect(page.getByRole('alertdialog')).toContainText('Microphone permission is required')
  expect(await microphoneRequests(page)).toBe(2)
})

test('a press on the mark tries again', async ({ platform, enter }) => {
  const id = platform.challenges.start()
  const page = await enter('u-101', `/challenge/${id}/play?busy`)
  await expect(ownButton(page)).toHaveAccessibleName('Voice error - tap to retry')
  await ownButton(page).click()
  await expect(ownButton(page)).toHaveAttribute('aria-pressed', 'true')
  await expect(ownButton(page)).toHaveAccessibleName('Toggle microphone')
  expect(await microphoneRequests(page)).toBe(3)
})
