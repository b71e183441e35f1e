/**
 * Builds the settings a new world starts with, from sign-in switches and social platforms to store
 * links and currencies. seedSettings makes new objects on each call, so worlds do not share what
 * staff change later. Other code finds a platform by its name, which has to equal the name of the
 * sign-in method for its switch to be found.
 */
export interface SocialPlatform {
  id: string
  name: string
  displayName: string
  displayNameAr: string
  type: 'oauth' | 'otp' | 'both'
  icon: string
  isEnabled: boolean
}

interface ReleaseRecord {
  webVersion: string
  releasedAt: string
  nativeLatestVersion: string | null
  nativeUpdateUrlAndroid: string | null
  nativeUpdateUrlIos: string | null
  forceNativeUpdate: boolean
}

/**
 * The rate turns dollars into this currency by multiplying: at 3.6725, 10 dollars are 36.725
 * dirhams.
 */
interface Currency {
  code: string
  name: string
  /** Whether deposits are taken in it. */
  isActive: boolean
  symbol: string
  /** Units for one US dollar. */
  rate: number
}

interface IceServer {
  urls: string | string[]
  username?: string
  credential?: string
}

/**
 * A template shared by the whole module; seedSettings hands out a deep copy, so changing a rate in
 * one world leaves this list alone.
 */
const currencies: Currency[] = [
  { code: 'USD', name: 'US Dollar', isActive: true, symbol: '$', rate: 1 },
  { code: 'EUR', name: 'Euro', isActive: true, symbol: '€', rate: 0.92 },
  { code: 'GBP', name: 'British Pound', isActive: true, symbol: '£', rate: 0.79 },
  { code: 'AED', name: 'UAE Dirham', isActive: true, symbol: 'AED', rate: 3.6725 },
  { code: 'SAR', name: 'Saudi Riyal', isActive: true, symbol: 'SAR', rate: 3.75 },
  { code: 'EGP', name: 'Egyptian Pound', isActive: true, symbol: 'E£', rate: 48.6 },
  { code: 'USDT', name: 'Tether', isActive: true, symbol: 'USDT', rate: 1 },
]

/**
 * The id is derived from the name, "google" giving "platform-google", so names must be unique for
 * ids to be.
 */
function socialPlatform(name: string, displayName: string, displayNameAr: string, icon: string): SocialPlatform {
  return { id: `platform-${name}`, name, displayName, displayNameAr, type: 'oauth', icon, isEnabled: true }
}

/** What staff can change and every client reads. */
export function seedSettings(now: number) {
  const sections: Record<string, boolean> = {}
  const iceServers: IceServer[] = []
  // The entry for text messages spreads the usual platform first and then overrides its type and
  // switch; in the other order the defaults would win.
  const socialPlatforms: SocialPlatform[] = [
    socialPlatform('google', 'Google', 'جوجل', 'SiGoogle'),
    socialPlatform('facebook', 'Facebook', 'فيسبوك', 'SiFacebook'),
    socialPlatform('telegram', 'Telegram', 'تيليجرام', 'SiTelegram'),
    socialPlatform('twitter', 'X', 'إكس', 'SiX'),
    { ...socialPlatform('sms', 'Text messages', 'رسائل نصية', 'Phone'), type: 'otp', isEnabled: false },
  ]
  const release: ReleaseRecord = {
    webVersion: '1.0.0',
    releasedAt: new Date(now).toISOString(),
    nativeLatestVersion: null,
    nativeUpdateUrlAndroid: null,
    nativeUpdateUrlIos: null,
    forceNativeUpdate: false,
  }
  // The switches among these are text, so "false" would still be truthy; compare them with "true".
  const storeLinks: Record<string, string> = {
    store_google_play_url: '',
    store_apple_url: '',
    store_show_pwa: 'true',
    store_show_google_play: 'true',
    store_show_apple: 'true',
  }
  return {
    sections,
    rtc: { iceServers, iceTransportPolicy: 'all' },
    signIn: {
      oneClickEnabled: true,
      phoneLoginEnabled: true,
      emailLoginEnabled: true,
    },
    socialPlatforms,
    release,
    storeLinks,
    currencies: structuredClone(currencies),
    isBalanceCurrencyLocked: false,
  }
}
