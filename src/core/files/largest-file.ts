/** What the platform takes, in bytes. */
export const LARGEST_FILE = 10_485_760
