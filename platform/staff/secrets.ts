const MASK = '••••••••'

/** A secret as staff see it: that there is one, and how it ends. */
export const maskSecret = (secret: string): string => (secret === '' ? '' : MASK + (secret.length > 8 ? secret.slice(-4) : ''))

/** What a form sends back: a mask, also that of an earlier secret, leaves the stored one as it is. */
export const keepSecret = (sent: string, stored: string): string => (sent.startsWith(MASK) ? stored : sent)
