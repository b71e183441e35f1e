import { expect, it } from 'vitest'
import { buildContactLink } from '@/core/support/support-contacts'

it.each([
  ['whatsapp', '+1 (555) 010-0142', 'https://wa.me/15550100142'],
  ['telegram', '@desk@night', 'https://t.me/desk@night'],
  ['email', 'http@example.com', 'mailto:http@example.com'],
  ['phone', '+1 555 010 0143', 'tel:+1 555 010 0143'],
  ['instagram', 'https://example.com/desk', 'https://example.com/desk'],
  ['discord', 'HTTPS://example.com', 'https://discord.gg/HTTPS://example.com'],
  ['other', 'javascript:alert(1)', 'https://javascript:alert(1)'],
  ['constructor', 'help.example.com', 'https://help.example.com'],
])('links the %s contact %s', (type, value, link) => {
  expect(buildContactLink(type, value)).toBe(link)
})
