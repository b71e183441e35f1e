const withoutSign = (value: string) => value.replace('@', '')

const services: Readonly<Record<string, (value: string) => string>> = {
  telegram: (value) => `https://t.me/${withoutSign(value)}`,
  facebook: (value) => `https://facebook.com/${value}`,
  instagram: (value) => `https://instagram.com/${withoutSign(value)}`,
  twitter: (value) => `https://x.com/${withoutSign(value)}`,
  discord: (value) => `https://discord.gg/${value}`,
}

/** Where a contact of the support page leads. The contacts panel of the sign-in pages reads values by a rule of its own. */
export function contactAddress(type: string, value: string): string {
  if (type === 'whatsapp') return `https://wa.me/${value.replace(/[^0-9]/g, '')}`
  if (type === 'email') return `mailto:${value}`
  if (type === 'phone') return `tel:${value}`
  if (value.startsWith('http')) return value
  const service = Object.hasOwn(services, type) ? services[type] : undefined
  return service?.(value) ?? `https://${value}`
}
