import { useQuery } from '@tanstack/react-query'

/** A way to reach support outside the client. */
export interface SupportContact {
  id: string | number
  type: string
  label: string
  value: string
  isActive: boolean
}

const linksByService: Readonly<Record<string, (value: string) => string>> = {
  whatsapp: (value) => `https://wa.me/${value.replace(/[^0-9]/g, '')}`,
  telegram: (value) => `https://t.me/${value.replace('@', '')}`,
  facebook: (value) => `https://facebook.com/${value}`,
  instagram: (value) => `https://instagram.com/${value}`,
  twitter: (value) => `https://x.com/${value}`,
  discord: (value) => `https://discord.gg/${value}`,
}

export function buildContactLink(type: string, value: string): string {
  if (type === 'email') return `mailto:${value}`
  if (type === 'phone') return `tel:${value}`
  if (value.startsWith('http')) return value
  const linkFor = Object.hasOwn(linksByService, type) ? linksByService[type] : undefined
  return linkFor?.(value) ?? `https://${value}`
}

export function useSupportContacts() {
  const { data, isLoading } = useQuery<SupportContact[]>({ queryKey: ['/api/support/contacts'], staleTime: 60_000 })
  return { isLoading, contacts: Array.isArray(data) ? data.filter(({ isActive }) => isActive) : [] }
}
