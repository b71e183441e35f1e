import { expect, test } from 'vitest'
import { contactAddress } from '@/messaging/contacts/contact-address'

test.each([
  ['whatsapp', '+1 (555) 010-0142', 'https://wa.me/15550100142'],
  ['whatsapp', 'https://wa.me/15550100142', 'https://wa.me/15550100142'],
  ['telegram', '@desk@home', 'https://t.me/desk@home'],
  ['telegram', 'https://t.me/desk', 'https://t.me/desk'],
  ['email', 'http@example.com', 'mailto:http@example.com'],
  ['phone', '+1 555 010 0143', 'tel:+1 555 010 0143'],
  ['facebook', '@desk', 'https://facebook.com/@desk'],
  ['instagram', '@desk', 'https://instagram.com/desk'],
  ['twitter', '@desk', 'https://x.com/desk'],
  ['discord', 'jebo-desk', 'https://discord.gg/jebo-desk'],
  ['other', 'help.example.com', 'https://help.example.com'],
  ['toString', 'help.example.com', 'https://help.example.com'],
])('a %s contact of %s', (type, value, address) => {
  expect(contactAddress(type, value)).toBe(address)
})
