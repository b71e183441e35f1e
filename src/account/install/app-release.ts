export const VERSION = 'v1.1.0'
export const PWA_SIZE = '< 1 MB'
/** What the package needs. */
export const ANDROID = 'Android 7.0+'
