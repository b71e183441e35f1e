const MASK = '••••••••'

/** A secret as staff see it: that there is one, and how it ends. */
export const maskSecret = (secret: string): string => (secret === '' ? '' : MASK + (secret.length > 8 ? secret.slice(-4) : ''))

/** What a form sends back: its own mask leaves the secret as it was. */
export const keepSecret = (sent: string, stored: string): string => (sent !== '' && sent === maskSecret(stored) ? stored : sent)
