// Read by the build too, which doesn't know the client's short import paths.
import { englishCatalogue } from './english.ts'

const NEEDED = /^(app|auth|common|language|notFound|permissions|support)\.|^settings\.(otp|twoFactor|verif|resend)|^chat\.(translate|searchLanguage)|^referral\.copy/

/**
 * The English texts that can be read before a frame is there. The build puts their values here,
 * so that the other ones come with the frames instead of with the entry.
 */
export const startTexts: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(englishCatalogue).filter(([key]) => NEEDED.test(key)),
)
