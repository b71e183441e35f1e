import settings from '../../site.json' with { type: 'json' }

interface AppPackage {
  address: string
  size: string
}

/** The operator's settings of the build. An empty text or null means "not set": what depends on it isn't shown. */
interface Site {
  origin: string
  host: string
  storeListing: string
  applicationId: string
  /** The signing certificate's 32 bytes as upper-case hexadecimal pairs joined by colons. */
  certificateSha256: string
  apk: AppPackage | null
  aab: AppPackage | null
  ageRatingId: string
  verificationToken: string
  rating: { value: number; count: number } | null
  /** How often the app was installed so far. */
  downloads: number | null
  /** Hosts besides the page's own from which the files in messages load by themselves. */
  attachmentHosts: string[]
  notificationHelp: string
  microphoneHelp: string
}

export const site: Site = { ...settings, host: new URL(settings.origin).hostname }
